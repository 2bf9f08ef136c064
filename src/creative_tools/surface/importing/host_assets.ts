/** Assets that a host has chosen or made, and hands over by their addresses. */

import { fieldsOf, listOf, numberOf, textOf } from '../../../basics/outside_values';
import { generateUuid } from '../../../basics/uuid';
import type { LoadAssetOptions } from '../../../canvas/view/placement/load_asset';
import { withTimeout } from '../../../services/with_timeout';
import type { AssetOptions, CanvasAssetInfo } from '../../assets/host_assets';
import type { Surface } from '../surface';
import { addVoiceLabel } from '../tools/add_objects';
import { addVideoWithoutPoster } from '../video/add_video';
import { alertUnreadableFile } from './import_alerts';
import { loadCanvasAsset, placeInList } from './place_asset';

/** How long assets that are slow to load keep their page on screen, in milliseconds. */
const PAGE_PATIENCE_MS = 10_000;

/** A host's picker or camera fails when the user backs out of it. Of real trouble it tells by itself. */
export function unlessCancelled<Answer>(asked: Promise<Answer>): Promise<Answer | undefined> {
  return asked.catch(() => undefined);
}

/**
 * They load side by side and are placed in their order. The last one ends up selected, unless
 * somebody has drawn since they asked for it.
 */
export async function placeHostAssets(
  surface: Surface,
  answer: readonly CanvasAssetInfo[] | undefined,
  askedAt = performance.now(),
): Promise<void> {
  const given = listOf(answer);
  const assets = given.filter(hasAddress);
  const placing = Promise.all(
    assets.map((asset, index) =>
      placeHostAsset(surface, asset, {
        ...placeInList(index, assets.length),
        askedAt,
        setAsActiveObject: index === assets.length - 1,
        ...readOptions(asset),
      }),
    ),
  );
  keepPageOnScreen(surface, placing);
  const wereRead = await placing;
  if (wereRead.includes(false) || assets.length < given.length) alertUnreadableFile();
}

/** The page that they were chosen for, as with files: until they are there, or are too slow. */
function keepPageOnScreen(surface: Surface, placing: Promise<unknown>): void {
  surface.setState({ pendingImports: surface.state.pendingImports + 1 });
  const placed = withTimeout(placing, PAGE_PATIENCE_MS)
    .catch(() => {})
    .then(() => surface.setState({ pendingImports: surface.state.pendingImports - 1 }));
  surface.importQueue = Promise.all([surface.importQueue, placed]);
}

function hasAddress(asset: unknown): asset is CanvasAssetInfo {
  return Boolean(textOf(fieldsOf(asset).assetUrl));
}

/** Without a size or a place that is a number, an asset would be saved where nobody can see it. */
function readOptions({ options }: CanvasAssetInfo): AssetOptions {
  const { scale, offset, ...others } = options ?? {};
  return {
    ...others,
    ...(Number(numberOf(scale)) > 0 && { scale }),
    ...(numberOf(offset) !== undefined && { offset }),
  };
}

/** False for a picture that did not load, or a file of an unknown kind. A video has an alert of its own. */
async function placeHostAsset(
  surface: Surface,
  { type, assetUrl, thumbnailUrl }: CanvasAssetInfo,
  options: LoadAssetOptions,
): Promise<boolean> {
  if (type === 'image') return Boolean(await loadCanvasAsset(surface, 'image', assetUrl, options));
  if (type === 'audio') await addVoiceLabel(surface, assetUrl, { askedAt: options.askedAt });
  if (type === 'video') {
    const metadata = { ...options.metadata, videoId: generateUuid(), videoSrc: assetUrl };
    const video =
      thumbnailUrl &&
      (await loadCanvasAsset(surface, 'orvaneVideo', thumbnailUrl, { ...options, metadata }));
    // A recording is not lost for want of its poster.
    if (!video) await addVideoWithoutPoster(surface, assetUrl, options);
  }
  return type === 'audio' || type === 'video';
}
