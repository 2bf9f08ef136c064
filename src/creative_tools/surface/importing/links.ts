/** Pictures that lead to a page of the web. */

import type { FabricObject } from 'fabric';
import { getBlobFromDataUrl, isDataURL } from '../../../basics/data_urls';
import { getFileFromBlob } from '../../../basics/file_contents';
import { webAddressOf } from '../../../basics/web_address';
import { LOCK_STATUS } from '../../../canvas/engine/base/saved_keys';
import type { LoadAssetOptions } from '../../../canvas/view/placement/load_asset';
import { Images } from '../../../library/pictures/images';
import {
  getURLLinkDetails,
  isRefusal,
  LINK_STATUS,
  LINK_TYPE,
  type LinkDetails,
  type ObjectLink,
  setExternalLink,
} from '../../../links/canvas_link_utils';
import type { Surface } from '../surface';
import { alertUnreadableFile } from './import_alerts';
import { loadCanvasAsset, upload, uploadAndNotify, whileRequesting } from './place_asset';

/** How long the details of a new link show, in milliseconds. */
const LINK_DETAIL_FLASH_TIME = 3000;

const FULL_SIZE = { lockStatus: LOCK_STATUS.LOCKED, scale: 1 };

/**
 * Expects a data URL, which `placeLinkPicture` checks beforehand. The name and type are fixed,
 * whatever picture the URL holds.
 */
export function pngFileOf(dataUrl: string): File {
  return getFileFromBlob(getBlobFromDataUrl(dataUrl), 'linkImage.png', { type: 'image/png' });
}

/** Places the preview picture of an address, with the link on it: one step for undo. */
export async function addLink(
  surface: Surface,
  url: string,
  isWanted: () => boolean,
): Promise<LinkDetails> {
  // Taken before the request, so that the time spent waiting for the details counts: a user who
  // has started to draw since then keeps the pen.
  const askedAt = performance.now();
  const details = await getURLLinkDetails(url, surface.props.fetchLinkDetails, true);
  // Asked after the wait, because the user may have given up meanwhile. The caller gets the
  // details either way, a refusal included.
  if (isRefusal(details) || !isWanted()) return details;
  const orvaneLink: ObjectLink = {
    type: LINK_TYPE.EXTERNAL,
    destination: url,
    externalLinkDetails: { title: details.title, url: details.url },
  };
  // `FULL_SIZE` comes last and adds the lock and the scale; when the prop is off, nothing is
  // spread.
  const options = {
    setAsActiveObject: true,
    askedAt,
    metadata: { orvaneLink },
    ...(surface.props.isAddingFullSizeLink && FULL_SIZE),
  };
  const preview = details.encoded_image;
  // A missing preview and one that fails to load both lead to the substitute picture. If that
  // fails too, the details go back marked as a network error.
  const object =
    (preview && (await placeLinkPicture(surface, preview, options))) ||
    (await placeLinkPicture(surface, Images.Graphics.no_image, options));
  if (!object) return { ...details, url_status: LINK_STATUS.NETWORK_ERROR };
  flashLinkDetails(surface, object);
  return details;
}

async function placeLinkPicture(surface: Surface, dataUrl: string, options: LoadAssetOptions) {
  const object = await loadCanvasAsset(surface, 'image', dataUrl, options);
  if (object && isDataURL(dataUrl)) {
    // Not awaited: the link is shown while its picture is still uploading. A picture given by an
    // ordinary address is not uploaded.
    void uploadAndNotify(surface, { dataUrl, file: pngFileOf(dataUrl), mimeType: 'image/png' });
  }
  return object;
}

export function flashLinkDetails(surface: Surface, object: FabricObject): void {
  surface.setState({ flashingLinkFabricObject: object });
  // Without this, the timer of an earlier link would cut the new one short: with links at 0 and
  // 2000 ms, the second would vanish at 3000 instead of 5000.
  clearTimeout(surface.linkFlashTimer);
  surface.linkFlashTimer = setTimeout(
    () => surface.setState({ flashingLinkFabricObject: null }),
    LINK_DETAIL_FLASH_TIME,
  );
}

/** The detail of the document event "canvasUpdate", which a browser extension sends. */
export interface CanvasUpdate {
  /**
   * Anything but 'add_image' is ignored.
   */
  action?: string;
  imageURL?: string;
  /** With it the picture ends up selected. */
  bounds?: unknown;
  animation?: LoadAssetOptions['animation'];
  /** The page of the web that the picture comes from. */
  siteURL?: string;
  file: File;
  mimeType: string;
}

export async function addOutsideImage(surface: Surface, update: CanvasUpdate): Promise<void> {
  const { action, imageURL, bounds, animation, file, mimeType } = update;
  if (action !== 'add_image' || !imageURL) return;
  // Empty for addresses that don't lead to the web, such as 'javascript:' ones; the picture then
  // goes without a link.
  const siteURL = webAddressOf(update.siteURL);
  // Starts before the picture is placed and runs beside it, so it doesn't depend on whether the
  // picture loads.
  void upload(surface, { dataUrl: imageURL, file, mimeType });
  const object = await loadCanvasAsset(surface, 'image', imageURL, {
    setAsActiveObject: Boolean(bounds),
    animation,
    metadata: { siteURL, originalSource: 'chrome_extension' },
  });
  if (!object) return alertUnreadableFile();
  if (!siteURL) return;
  const linking = setExternalLink(object, siteURL, surface.props.fetchLinkDetails);
  // Until the link is settled, or for 20 seconds at most, the page can't be handed in. If the
  // request fails, the picture stays as it is.
  await whileRequesting(surface, linking).catch(() => {});
  // Meanwhile the picture may have been deleted, or its page left.
  const { _canvas: canvas } = surface.view;
  // The link arrives after the picture was added, and setting a property fires no event, so
  // listeners learn of it here.
  if (object.orvaneLink && canvas.contains(object)) {
    canvas.fire('object:modified', { target: object });
  }
}
