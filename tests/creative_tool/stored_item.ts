/*
 * Builds sample items as plain data: storedPage makes one page with a linked picture and invisible
 * bounds, and itemOf wraps pages into an item in the order given.
 */
import type { ObjectRecord } from '../../src/canvas/engine/base/page_record';
import type { CanvasItem, CanvasItemPage } from '../../src/creative_tools/screen/canvas_item';

const CENTERED = { originX: 'center', originY: 'center' };

export const LINK = {
  type: 'external',
  destination: 'https://bees.example',
  externalLinkDetails: {},
};

/** A page with a linked picture that is 400 by 200 page units, up and to the right of the middle. */
export function storedPage(number: number, fields: Partial<CanvasItemPage> = {}): CanvasItemPage {
  // Measured from the middle of the page: 200 by 100 at scale 2, with its centre at 100, -50,
  // reaches from -100 to 300 across and from -150 to 50 down.
  const picture: ObjectRecord = {
    ...{ type: 'image', ...CENTERED, left: 100, top: -50, width: 200, height: 100 },
    ...{ scaleX: 2, scaleY: 2, src: '/media/garden_1.jpg', src_S3id: 's3.pic', orvaneLink: LINK },
  };
  const bounds: ObjectRecord = {
    ...{ type: 'rect', ...CENTERED, left: 0, top: 0, width: 1024, height: 1024, strokeWidth: 0 },
    ...{ opacity: 0, selectable: false, evented: false, orvaneImplicitBounds: true },
  };
  // The given fields are spread last and replace whole entries: a canvas_json passed in drops both
  // objects.
  return {
    item_page_id: `item_page.${number}`,
    link_ref_id: `link.${number}`,
    canvas_json: { background: '#ffffff', objects: [picture, bounds] },
    composite_image_url: `/media/garden_${number}.jpg`,
    composite_image_size: { width: 800, height: 600 },
    ...fields,
  };
}

export const itemOf = (...objects: CanvasItemPage[]): CanvasItem => ({
  item_id: 'item.7',
  pages: { objects },
});
