import type { FabricObject } from 'fabric';
import type { AssetObjectType, LoadAssetOptions } from '../../../canvas/view/placement/load_asset';
import { withTimeout } from '../../../services/with_timeout';
import type { AssetFileData } from '../../assets/canvas_upload_service';
import type { Surface } from '../surface';
import { selectHand } from '../tools/pens';

/** Assets that come together are this much smaller than the canvas, and fan out by this many page units. */
const SCALE_AMONG_OTHERS = 0.5;
const FAN_STEP = 15;

/** How long a request that gets no answer keeps the page from being handed in. */
const REQUEST_PATIENCE_MS = 20_000;

/** An asset that comes alone gets the size that the canvas view chooses. */
export function placeInList(index: number, length: number): LoadAssetOptions {
  return { offset: FAN_STEP * index, scale: length > 1 ? SCALE_AMONG_OTHERS : undefined };
}

/** The page is not complete, and can't be handed in, until `place` has settled. */
export async function whilePlacing<Result>(
  surface: Surface,
  place: () => Promise<Result>,
): Promise<Result> {
  const placing = place();
  surface.pendingPlacements.add(placing);
  try {
    return await placing;
  } finally {
    surface.pendingPlacements.delete(placing);
  }
}

/** The same for a request that may never be answered. A late answer still reaches the caller. */
export function whileRequesting<Answer>(
  surface: Surface,
  request: Promise<Answer>,
): Promise<Answer> {
  whilePlacing(surface, () => withTimeout(request, REQUEST_PATIENCE_MS)).catch(() => {});
  return request;
}

export function isFileLoading({ state, pendingPlacements }: Surface): boolean {
  return state.pendingImports > 0 || pendingPlacements.size > 0;
}

export async function whenFilesLoaded({ importQueue, pendingPlacements }: Surface): Promise<void> {
  await Promise.allSettled([importQueue, ...pendingPlacements]);
}

/** Places a picture, or a video by its poster. Returns nothing if that did not load. */
export async function loadCanvasAsset(
  surface: Surface,
  objectType: AssetObjectType,
  assetSrc: string,
  options: LoadAssetOptions,
): Promise<FabricObject | undefined> {
  const object = await whilePlacing(surface, () =>
    surface.view.loadAssetData(objectType, assetSrc, options),
  );
  if (object && object === surface.view.getActiveObject()) {
    selectHand(surface);
    surface.setState({ activeObjectIsColorable: false });
  }
  return object;
}

/** Settles when the upload has, whichever way: the service keeps its failures and tells of them. */
export async function upload({ props }: Surface, asset: AssetFileData): Promise<void> {
  await Promise.allSettled([props.canvasUploadService?.requestAssetUploadAndProceed(asset)]);
}

/** Does nothing on a page that leaves the uploading to its host. */
export async function uploadAndNotify(surface: Surface, asset: AssetFileData): Promise<void> {
  if (!surface.props.canvasUploadService) return;
  await upload(surface, asset);
  surface.props.onFilesUploaded();
}
