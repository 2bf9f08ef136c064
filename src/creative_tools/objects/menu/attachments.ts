/** What the link editor and the voice editor do to their object. */
import type { FabricObject } from 'fabric';
import type { AudioRecording } from '../../../canvas/document/drawing_page';
import {
  isObjectLinked,
  isRefusal,
  LINK_STATUS,
  type LinkCarrier,
  type LinkDetails,
  RELATIVE_LINK_TYPE,
  removeLinkFromObject,
  setAbsoluteLink,
  setExternalLink,
  setRelativeLink,
} from '../../../links/canvas_link_utils';
import type { PickAudio } from '../../assets/host_assets';
import { prepareToAttach } from '../attach';
import type { MenuTarget } from '../object_tools_owner';

/** An answer is dropped if the link was set or removed, or its address changed, after it was asked for. */
const pendingLinks = new WeakMap<FabricObject, LinkCarrier>();

/** The objects that take a voice file which the host has yet to hand over. */
const awaitingFile = new WeakSet<FabricObject>();

export async function addExternalLink(target: MenuTarget, url: string): Promise<LinkDetails> {
  const { owner } = target;
  const linked: LinkCarrier = {};
  const attach = prepareToAttach(target);
  pendingLinks.set(target.object, linked);
  const details = await owner.whileRequesting(setExternalLink(linked, url, owner.fetchLinkDetails));
  if (isRefusal(details) || pendingLinks.get(target.object) !== linked) return details;
  attach(linked);
  closeEditor(target, 'link_insert');
  if (details.url_status === LINK_STATUS.OK_URL) owner.flashLinkDetails(target.object);
  return details;
}

export function dropPendingLink({ object }: MenuTarget): void {
  pendingLinks.delete(object);
}

/** `page` is a relative link type or the id of a page. */
export function addPageLink(target: MenuTarget, page: string): void {
  const linked: LinkCarrier = {};
  if (Object.values<string>(RELATIVE_LINK_TYPE).includes(page)) setRelativeLink(linked, page);
  else setAbsoluteLink(linked, target.owner.getLinkRefIdFromPageId(page));
  if (!linked.orvaneLink) return;
  replaceLink(target, linked);
  closeEditor(target, 'link_insert');
  target.owner.flashLinkDetails(target.object);
}

export function removeLink(target: MenuTarget): void {
  // Any change would end the menus of a label that is still empty, with the address that is being corrected.
  if (!isObjectLinked(target.object)) return;
  const unlinked: LinkCarrier = {};
  removeLinkFromObject(unlinked);
  replaceLink(target, unlinked);
}

function replaceLink(target: MenuTarget, carrier: LinkCarrier): void {
  dropPendingLink(target);
  prepareToAttach(target)(carrier);
}

/** A recording without an address deletes the voice, and the editor stays open for a new one. */
export async function saveVoice(
  target: MenuTarget,
  recording: AudioRecording,
  attach = prepareToAttach(target),
): Promise<void> {
  const { audioUrl } = recording;
  if (!audioUrl) return attach({ audioSrc: null, audioSrc_S3id: null });
  if (audioUrl === target.object.audioSrc) return;
  closeEditor(target, 'audio_open');
  const audioSrc = (await target.owner.uploadAudio?.(recording)) ?? audioUrl;
  // The storage id of an earlier voice would keep this one from being uploaded.
  attach({ audioSrc, audioSrc_S3id: null });
}

export function pickVoice(target: MenuTarget, event: Parameters<PickAudio>[0]): Promise<void> {
  const attach = prepareToAttach(target);
  awaitingFile.add(target.object);
  return target.owner.onPressUploadAudio(event, (file) => {
    if (awaitingFile.has(target.object)) void saveVoice(target, file, attach);
  });
}

/** To be called when a recording begins: the file would end it, and can be had again. */
export function dropAwaitedFile({ object }: MenuTarget): void {
  awaitingFile.delete(object);
}

/** Any other editor is left open: a voice may be being recorded in it. */
function closeEditor({ view, object }: MenuTarget, editor: 'link_insert' | 'audio_open'): void {
  const { activeObject, objectContextMenuMode } = view.interaction.state;
  if (activeObject === object && objectContextMenuMode === editor) {
    view.changeObjectContextMenuMode('collapsed');
  }
}
