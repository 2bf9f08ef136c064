import { type FabricObject, Textbox } from 'fabric';
import { reviveRecord } from '../../../canvas/engine/loading/revive_record';
import { exportPrecisely } from '../../../canvas/engine/records/precise_export';
import { FontConstants } from '../../../library/style/style_constants';
import { whilePlacing } from '../importing/place_asset';
import { admitCopyOf } from '../page_limits';
import type { Surface } from '../surface';

const CANNOT_DUPLICATE_MESSAGE = "This couldn't be duplicated. Please try again.";

/** To the right and down, in page units. */
const DUPLICATE_OFFSET = 30;

/** Puts a copy beside the object, and selects it. */
export async function duplicateObject(surface: Surface, object: FabricObject): Promise<void> {
  if (!admitCopyOf(surface, object)) return;
  const copy = await whilePlacing(surface, () =>
    reviveRecord(exportPrecisely(object)).catch(() => undefined),
  );
  if (!copy) return surface.setState({ errorPill: CANNOT_DUPLICATE_MESSAGE });
  copy.set({ left: copy.left + DUPLICATE_OFFSET, top: copy.top + DUPLICATE_OFFSET, evented: true });
  if (copy instanceof Textbox && copy.fontFamily === FontConstants.classicFont) {
    copy.set({ fontWeight: FontConstants.classicFontWeight });
  }
  await surface.onShownPage(({ _canvas: canvas }) => {
    // While its picture loaded, the original's page may have been left.
    if (!canvas.contains(object)) return;
    canvas.discardActiveObject();
    canvas.add(copy);
    canvas.setActiveObject(copy);
    canvas.requestRenderAll();
  });
}
