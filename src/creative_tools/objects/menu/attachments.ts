/** Giving an object a link or a voice. Both wait for an answer, and the user goes on meanwhile. */
import type { FabricObject } from 'fabric';
import type { AudioRecording } from '../../../canvas/document/drawing_page';
import type { ObjectRecord } from '../../../canvas/engine/base/page_record';
import { recordOf } from '../../../canvas/engine/records/object_records';
import {
  isRefusal,
  LINK_STATUS,
  type LinkCarrier,
  type LinkDetails,
  RELATIVE_LINK_TYPE,
  setAbsoluteLink,
  setExternalLink,
  setRelativeLink,
} from '../../../links/canvas_link_utils';
import type { MenuTarget } from './menu_actions';

type Attachment = Partial<Pick<FabricObject, 'orvaneLink' | 'audioSrc' | 'audioSrc_S3id'>>;

export async function addExternalLink(target: MenuTarget, url: string): Promise<LinkDetails> {
  const linked: LinkCarrier = {};
  const attachLink = attachLater(target);
  const details = await setExternalLink(linked, url, target.host.fetchLinkDetails);
  if (isRefusal(details)) return details;
  attachLink(linked);
  closeEditor(target, 'link_insert');
  if (details.url_status === LINK_STATUS.OK_URL) target.host.flashLinkDetails(target.object);
  return details;
}

/** `page` is a relative link type or the id of a page. */
export function addPageLink(target: MenuTarget, page: string): void {
  const linked: LinkCarrier = {};
  if (Object.values<string>(RELATIVE_LINK_TYPE).includes(page)) setRelativeLink(linked, page);
  else setAbsoluteLink(linked, target.host.getLinkRefIdFromPageId(page));
  if (!linked.orvaneLink) return;
  attach(target, linked);
  closeEditor(target, 'link_insert');
  target.host.flashLinkDetails(target.object);
}

export function removeLink(target: MenuTarget): void {
  attach(target, { orvaneLink: null });
}

/** A recording without an address deletes the voice, and the editor stays open for a new one. */
export async function saveVoice(target: MenuTarget, recording: AudioRecording): Promise<void> {
  const { audioUrl } = recording;
  if (!audioUrl) return attach(target, { audioSrc: null, audioSrc_S3id: null });
  if (audioUrl === target.object.audioSrc) return;
  closeEditor(target, 'audio_open');
  const attachVoice = attachLater(target);
  const audioSrc = (await target.host.uploadAudio?.(recording)) ?? audioUrl;
  // The storage id of an earlier voice would keep this one from being uploaded.
  attachVoice({ audioSrc, audioSrc_S3id: null });
}

function attach({ view, object }: MenuTarget, attachment: Attachment): void {
  object.set(attachment);
  view._canvas.fire('object:modified', { target: object });
}

/** To be called before a wait. What it answers attaches on the object's own page, whichever is shown by then. */
function attachLater(target: MenuTarget): (attachment: Attachment) => void {
  const { view, host, object } = target;
  const { pageId, fabricData } = view.props;
  const isContent = ({ orvaneImplicitBounds }: FabricObject | ObjectRecord) =>
    !orvaneImplicitBounds;
  const index = view._canvas.getObjects().filter(isContent).indexOf(object);
  const recordBefore = fabricData.objects.filter(isContent)[index];
  return (attachment) => {
    if (view.pages.isShown && view._canvas.contains(object)) return attach(target, attachment);
    // Its page has the newer record only if a change was reported meanwhile.
    const records = [recordBefore, recordOf(object)];
    host.onLeftObjectChanged?.(pageId, (record) => records.includes(record), attachment);
  };
}

/** Any other editor is left open: a voice may be being recorded in it. */
function closeEditor({ view, object }: MenuTarget, editor: 'link_insert' | 'audio_open'): void {
  const { activeObject, objectContextMenuMode } = view.interaction.state;
  if (activeObject === object && objectContextMenuMode === editor) {
    view.changeObjectContextMenuMode('collapsed');
  }
}
