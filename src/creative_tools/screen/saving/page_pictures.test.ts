/*
 * Checks that a deleted page's picture is kept while an undo can still bring the page back, and
 * dropped after that. Two pages get a picture each, the current one is deleted, and strokes then
 * push the deletion back in the history.
 */
import { expect, it } from 'vitest';
import { type DrawingPage, EMPTY_PAGE_DATA } from '../../../canvas/document/drawing_page';
import { DrawingState } from '../../../canvas/document/drawing_state';
import type { ConnectedScreenProps } from '../drawing_tool_screen_props';
import { ToolScreen } from '../tool_screen';
import { contentOf, storePage, updateThumbnail } from './page_pictures';

it('forgets the pictures of a deleted page, while somebody only draws, once no undo reaches it', () => {
  const screen = new ToolScreen({} as ConnectedScreenProps, 'large');
  const ids = ['item_page.1', 'item_page.2'];
  const pages = ids.map((id): DrawingPage => ({ ...EMPTY_PAGE_DATA, id }));
  // storePage keeps nothing while serializedPages is undefined, so it starts as an empty record.
  screen.setState({
    drawingState: DrawingState.fromPages(pages),
    serializedPages: {},
    firstDeserializationOnMount: false,
  });
  for (const id of ids) {
    const picture = { compositeImageDataUrl: 'data:,', width: 1, height: 1 };
    storePage(screen, { ...contentOf(screen.drawing, id), ...picture });
  }
  const draw = (strokes: number) => {
    for (let stroke = 0; stroke < strokes; stroke++) {
      screen.setState({ drawingState: screen.drawing.pushFabricData({ objects: [] }) });
    }
    // Strokes alone drop no picture: this call filters the stored ones by what undo can reach.
    updateThumbnail(screen, 'data:,');
    return Object.keys(screen.state.serializedPages ?? {});
  };
  screen.setState({ drawingState: screen.drawing.deleteCurrentPage() });
  expect(draw(99)).toEqual(ids);
  // These add to the 99, so 200 strokes now follow the deletion.
  expect(draw(101)).toEqual(['item_page.2']);
});
