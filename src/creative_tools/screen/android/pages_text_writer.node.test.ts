/*
 * Checks the page writer with `JSON.stringify` as the yardstick, then the two ways in which its
 * text may differ from that, then its caching. The first and last tests call one writer several
 * times, because what a call keeps is only used by a later one.
 */
import { expect, it, vi } from 'vitest';
import { type DrawingPage, EMPTY_PAGE_DATA } from '../../../canvas/document/drawing_page';
import type { ObjectRecord } from '../../../canvas/engine/base/page_record';
import { PagesTextWriter } from './pages_text_writer';

const pageOf = (...objects: ObjectRecord[]): DrawingPage => ({
  id: 'item_page.1',
  ...EMPTY_PAGE_DATA,
  fabricData: { objects, background: '#ffffff' },
  linkRefId: undefined,
});
const stroke = (x: number): ObjectRecord => ({ type: 'path', path: [['M', x, 0]], left: x });

it('writes the very text of JSON.stringify, as the pages change and get storage ids', () => {
  const writer = new PagesTextWriter();
  // At 2007 characters `src` is over the limit of 1000 and is cached as a data URL, while the null
  // `path` must stay an ordinary value.
  const picture: ObjectRecord = { type: 'image', src: `data:,"${'a'.repeat(2000)}`, path: null };
  const label = { type: 'textbox', text: '"path":0 $& \\ é', angle: Number.NaN, objects: [] };
  const [first, second] = [stroke(1), stroke(2)];
  const erased = { type: 'group', objects: [stroke(3)] };
  // The copy with `left: 9` shares its path array with `first`. In the last version `first` itself
  // is written anew, since only the texts of the call before are kept.
  const versions = [
    [],
    [pageOf(picture, label, { type: 'group', objects: [first] }), pageOf()],
    [
      pageOf(picture, {
        type: 'group',
        clipPath: erased,
        objects: [{ ...first, left: 9 }, second],
      }),
    ],
    [pageOf(picture, null as never, { type: 'group', objects: [first, second] })],
  ];
  for (const [index, pages] of versions.entries()) {
    // Changed in place on the same record, so a cached text for a top-level object would show an
    // old id here.
    picture.src_S3id = `s3.${index}`;
    expect(writer.write(pages)).toBe(JSON.stringify(pages));
  }
});

it('leaves out digits of points that nobody can see, and letters of two bytes', () => {
  const pages = [pageOf({ ...stroke(2 / 3), text: 'ハル ☀️ 😀' })];
  const text = new PagesTextWriter().write(pages);
  // Only the path loses digits: 2/3 becomes 0.6667 there and stays whole in `left`.
  expect(text).toContain('"path":[["M",0.6667,0]],"left":0.6666666666666666');
  expect(text).not.toMatch(/[^\0-\xff]/);
  expect(JSON.parse(text)).toMatchObject([{ fabricData: { objects: [{ text: 'ハル ☀️ 😀' }] } }]);
});

it('does not write the points of a stroke again, also when it has moved', () => {
  const writer = new PagesTextWriter();
  const toJSON = vi.fn(() => ['M', 0, 0]);
  const member = { type: 'path', path: [{ toJSON }] };
  // The second call finds the member itself; the moved copy is a new key, but its path array is
  // still known.
  for (const moved of [member, member, { ...member, left: 5 }]) {
    writer.write([pageOf({ type: 'group', objects: [moved] })]);
  }
  expect(toJSON).toHaveBeenCalledOnce();
});
