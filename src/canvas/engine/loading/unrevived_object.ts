import { FabricObject, Pattern } from 'fabric';
import type { FillRecord, ObjectRecord } from '../base/page_record';
import { savedCoordinates } from '../base/saved_numbers';

const PLACE =
  'left top originX originY width height strokeWidth scaleX scaleY skewX skewY angle'.split(' ');
const USUAL_PLACE = { originX: 'left', originY: 'top', strokeWidth: 0 };

/**
 * Stands for an object that could not be made from its record, such as a picture that did not load.
 * It shows nothing and takes no part, but keeps the place and hands the record back when the page is saved.
 */
export class UnrevivedObject extends FabricObject {
  declare readonly savedRecord: ObjectRecord;

  static override type = 'unrevived';

  constructor(savedRecord: ObjectRecord) {
    const place = Object.entries(savedRecord).filter(([name]) => PLACE.includes(name));
    // Inverted, it cuts nothing away where it stands for a clip path.
    const idle = { selectable: false, evented: false, inverted: true };
    super({ ...USUAL_PLACE, ...Object.fromEntries(place), ...idle, savedRecord } as object);
  }

  override isNotVisible(): boolean {
    return true;
  }

  /** Only its group may have moved it. */
  override toObject(): ObjectRecord {
    const [left, top] = savedCoordinates({ x: this.left, y: this.top });
    return { ...this.savedRecord, left, top };
  }
}

/** Stands for a pattern whose picture did not load: plain white. */
export class UnrevivedPattern extends Pattern {
  constructor(private readonly savedRecord: FillRecord) {
    super({ source: document.createElement('canvas') });
  }

  /** Without an answer Fabric leaves the fill style as it is. */
  override toLive(ctx: CanvasRenderingContext2D): null {
    ctx.fillStyle = '#ffffff';
    return null;
  }

  override toObject(): FillRecord {
    return this.savedRecord;
  }
}
