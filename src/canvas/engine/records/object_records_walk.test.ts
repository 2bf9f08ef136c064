/*
 * Makes random edits to an open page and checks that its objects are saved the same again after
 * 'object:modified' was fired for each top-level one. The loop runs one entry of `changes` per
 * step, and the records saved on the way go into `history`, from which a later step may load the
 * page. Choices all draw on one `random`, so a draw that is added or moved shifts what later steps
 * do.
 */
import { type FabricObject, Group, Rect, Shadow, Textbox } from 'fabric';
import { expect, test } from 'vitest';
import { openPage } from '../../../../tests/drawn_page';
import { seededRandom } from '../../../../tests/seeded_random';
import { loadPage } from '../loading/load_page';
import { LockUtils } from '../locking/lock_utils';

test.each([1, 2])('after random changes (%i) a page is saved as if in full', async (seed) => {
  const random = seededRandom(seed);
  const below = (limit: number) => Math.floor(random() * limit);
  const pick = <Item>(items: Item[]) => items[below(items.length)] as Item;
  const page = openPage();
  const { canvas, viewport, clips } = page;
  const history = [page.saved()];

  // x runs from -50 to 849 and y from -50 to 649. `draw` sends only the press to the canvas
  // element; moves and release go to the document.
  const point = (type: string, target: EventTarget = document) => {
    const place = { clientX: below(900) - 50, clientY: below(700) - 50 };
    target.dispatchEvent(new MouseEvent(type, { ...place, bubbles: true }));
  };
  const draw = () => {
    point('mousedown', canvas.upperCanvasEl);
    for (let moves = below(60); moves > 0; moves--) point('mousemove');
    point('mouseup');
  };
  const place = () => ({ left: below(900) - 450, top: below(700) - 350 });
  const object = () => pick(canvas.getObjects());
  const part = () => pick(canvas.getObjects().flatMap(withParts));
  // Strokes take 6 of the 24 places, so about one step in four draws.
  const changes = [
    () => page.takePen('#00bcff', 5 + below(20)),
    () => page.takeGlitterPen('#ff0080'),
    () => page.takeEraser(40),
    ...Array(6).fill(draw),
    () => canvas.add(new Rect({ ...place(), width: below(900), height: 100 })),
    () => canvas.add(new Textbox('Hello', { ...place(), width: 200 })),
    () => canvas.remove(...canvas.getObjects().slice(6)),
    () => part().set(place()),
    () => part().set({ stroke: pick(['red', 'blue']), strokeWidth: below(9) }),
    () => part().set({ shadow: new Shadow({ blur: below(9) }) }),
    () => Object.assign(object(), { orvaneAltText: pick(['a', 'b', null]) }),
    () => canvas.getObjects('textbox').forEach(lock),
    () => clips.clipObjectToBounds(object()),
    () => clips.unclipObjectFromBounds(object()),
    () => canvas.bringObjectToFront(object()),
    () => viewport.zoomIn(),
    () => viewport.zoomTo(1),
    () => {
      part().set({ opacity: random() });
      canvas.renderAll();
    },
    () => loadPage(canvas, pick(history)),
  ];

  for (let step = 0; step < 170; step++) {
    await pick(changes)();
    // Half the steps go on without a save, so several changes can pile up before one. A third of
    // the saves are compared, about 28 in 170 steps.
    if (below(2) > 0) continue;
    const saved = page.saved();
    history.push(saved);
    if (below(3) > 0) continue;
    for (const target of canvas.getObjects()) canvas.fire('object:modified', { target });
    expect(page.saved().objects, `step ${step}`).toEqual(saved.objects);
  }
  await page.close();
});

function lock(label: FabricObject): void {
  LockUtils.setLockStatusForObject(label, 'locked');
}

/**
 * Goes one level down: a group within a group is listed, but not its members.
 */
function withParts(object: FabricObject): FabricObject[] {
  return object instanceof Group ? [object, ...object.getObjects()] : [object];
}
