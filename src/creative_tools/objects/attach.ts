/**
 * Puts a link, a voice or captions on an object. They often come after a wait, during which the user
 * goes on: they then land on the object's own page, and never on the page that is shown by then.
 */
import { type FabricObject, Textbox } from 'fabric';
import type { ObjectRecord } from '../../canvas/engine/base/page_record';
import { showSoftKeyboardFor } from '../../canvas/engine/labels/soft_keyboard';
import type { OrvaneVideo } from '../../canvas/engine/objects/orvane_fabric_video';
import { recordOf } from '../../canvas/engine/records/object_records';
import type { MenuTarget } from './object_tools_owner';

type Attachment = Partial<
  Pick<OrvaneVideo, 'orvaneLink' | 'audioSrc' | 'audioSrc_S3id' | 'captions'>
>;

/** A function gets the object, or its record, as it is by then. */
export type Attach = (attachment: Attachment | ((current: object) => Attachment)) => void;

/** To be called before the wait, while the object is still on the canvas. */
export function prepareToAttach({ view, owner, object }: MenuTarget): Attach {
  const { pageId, fabricData } = view.props;
  const isContent = ({ orvaneImplicitBounds }: FabricObject | ObjectRecord) =>
    !orvaneImplicitBounds;
  const index = view._canvas.getObjects().filter(isContent).indexOf(object);
  const itsRecords = new Set([fabricData.objects.filter(isContent)[index]]);

  return (attachment) => {
    const valuesFor = typeof attachment === 'function' ? attachment : () => attachment;
    if (view.pages.isShown && view._canvas.contains(object)) {
      object.set(valuesFor(object));
      view._canvas.fire('object:modified', { target: object });
      // The editor has taken the focus from a label that is being written.
      if (object instanceof Textbox) showSoftKeyboardFor(object);
      return;
    }
    // Its page has the newer record only if a change was reported meanwhile.
    itsRecords.add(recordOf(object));
    owner.onLeftObjectChanged?.(pageId, (record) => {
      if (!itsRecords.has(record)) return record;
      const changed = { ...record, ...valuesFor(record) };
      itsRecords.add(changed);
      return changed;
    });
  };
}
