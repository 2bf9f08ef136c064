/*
 * Journeys around selecting: a locked picture, the keyboard's way through the objects, and a label
 * edited by finger. The first two start from planted pages, the last from an opened tool, and
 * results are read mainly from what the host was sent or has kept. placeOf turns page units into
 * window pixels, so that mouse and finger can hit an object whatever size the canvas has.
 */
import { Point } from 'fabric';
import type { ObjectRecord } from '../../src/canvas/engine/base/page_record';
import { fingersOn } from '../fingers';
import { expect, pageOf, type Tool, test } from './tool';

const CENTERED = { version: '7.4.0', originX: 'center', originY: 'center', left: 0 };
const PICTURE = {
  ...{ ...CENTERED, type: 'image', src: '/media/garden_1.jpg' },
  ...{ top: -150, width: 400, height: 300, selectable: true },
};
const LABEL = { ...CENTERED, type: 'textbox', text: 'Bees', top: 200, width: 300 };
/**
 * Invisible and not selectable, as large as the page. openWith puts it first, so it is the leading
 * 0 in the lists of left values below.
 */
const BOUNDS = {
  ...{ ...CENTERED, type: 'rect', top: 0, width: 1024, height: 1024, strokeWidth: 0, opacity: 0 },
  ...{ selectable: false, evented: false, orvaneImplicitBounds: true },
};

async function openWith(tool: Tool, ...objects: ObjectRecord[]): Promise<void> {
  await tool.open();
  await tool.resume([pageOf([BOUNDS, ...objects])]);
}

/** Where a point of the page lies in the window. */
async function placeOf(tool: Tool, point: { x: number; y: number }) {
  const { x, y, width, height } = await tool.canvasBox();
  // The shorter side of the canvas shows 1024 units, with 0, 0 in the middle. On a canvas 512
  // pixels wide and 800 high, 100 units to the right are 50 pixels.
  const zoom = Math.min(width, height) / 1024;
  return { x: x + width / 2 + point.x * zoom, y: y + height / 2 + point.y * zoom };
}

test('a locked picture that is dragged says "Unlock to move", and nothing is saved', async ({
  tool,
}) => {
  await openWith(tool, { ...PICTURE, orvaneLockStatus: 'locked' });
  await tool.press(':hand-tool');
  const { x, y } = await placeOf(tool, { x: 0, y: -150 });
  const { mouse } = tool.page;
  const messages = await tool.messagesOf(async () => {
    await mouse.move(x, y);
    await mouse.down();
    await mouse.move(x + 100, y, { steps: 4 });
    await expect(tool.page.getByRole('alert')).toHaveText('Unlock to move');
    await mouse.up();
  });
  expect(messages).toEqual([]);
});

test('Tab and Space select the picture; Tab goes on to the label and then leaves the canvas', async ({
  tool,
}) => {
  await openWith(tool, LABEL, PICTURE);
  const { keyboard } = tool.page;
  const canvas = tool.page.getByTestId(':drawing-canvas');
  await tool.page.getByRole('figure', { name: 'Press Tab to navigate canvas' }).focus();
  const selectAndNudge = async () => {
    for (const key of ['Space', 'Shift+ArrowRight']) await keyboard.press(key);
    await tool.settle();
    return (await tool.record()).objects.map(({ left }) => left);
  };
  /** The buttons of the selected object come first. */
  const tabToNextObject = async () => {
    // Goes on while the focus is on a control inside the canvas area, and stops on the canvas
    // itself or outside.
    do await keyboard.press('Tab');
    while (await tool.page.locator('[aria-label="Creative Canvas"] :focus:not(canvas)').count());
  };

  await keyboard.press('Tab');
  // Bounds, label, picture: Tab reaches the picture first although it comes last in the list, and
  // the nudge moves it by 5 units.
  expect(await selectAndNudge()).toEqual([0, 0, 5]);
  await tabToNextObject();
  expect(await selectAndNudge()).toEqual([0, 5, 5]);
  await tabToNextObject();
  await expect(canvas).not.toBeFocused();
  await expect(canvas).toHaveAccessibleName('Press Tab to navigate canvas');
});

test('by finger a label is written, coloured, turned and resized, and each step is undone', async ({
  tool,
}) => {
  const { page } = tool;
  await page.setViewportSize({ width: 360, height: 740 });
  await tool.open();
  const fingers = await fingersOn(page);
  const input = page.getByTestId(':label-text');
  const label = async () => (await tool.record()).objects.find(({ type }) => type === 'textbox');
  const steps: ObjectRecord[] = [];
  const expectStep = async (change: Record<string, unknown>) => {
    await expect.poll(label).toMatchObject(change);
    steps.push((await label()) as ObjectRecord);
  };
  /** Parts of the label's width from its middle and of its height from its top, and then pixels further out. */
  const onLabel = async (across: number, down: number, above = 0) => {
    // Uses the label as last recorded, so expectStep has to come before the next onLabel, or the
    // finger aims at the old place.
    const { left = 0, top = 0, width = 0, height = 0, scaleX = 1, angle = 0 } = steps.at(-1) ?? {};
    const turn = (x: number, y: number) => new Point(x, y).rotate((angle * Math.PI) / 180);
    const point = turn(across * width, down * height).scalarMultiply(scaleX);
    // The distance above is in window pixels and is added after the zoom, but it still turns with
    // the label.
    return turn(0, -above).add(await placeOf(tool, point.add({ x: left, y: top })));
  };
  const beside = { x: 180, y: 520 };

  await page.getByTestId(':label-button').tap();
  await expect(input).toBeFocused();
  await page.keyboard.insertText('Bees');
  await fingers.tap(beside);
  await expectStep({ text: expect.stringMatching(/^Bees\u200B?$/) });

  await fingers.tap(beside);
  // A tap on the unselected label only selects it; the next one opens its text.
  await fingers.tap(await onLabel(-0.3, 0.5));
  await expect(input).toHaveCount(0);
  await fingers.tap(await onLabel(-0.3, 0.5));
  await expect(input).toBeFocused();
  await page.keyboard.insertText(' hum');
  await fingers.tap(beside);
  await expectStep({ text: expect.stringMatching(/^Bees\u200B? hum$/) });

  await page.getByTestId(':color-bar').tap();
  await expectStep({ fill: expect.not.stringContaining(String(steps[0]?.fill)) });
  await fingers.tap(await onLabel(0, 0, 27));
  await expectStep({ angle: -90 });
  await fingers.drag([await onLabel(-0.5, 1), await onLabel(-0.8, 1.3)]);
  await expectStep({ scaleX: expect.not.closeTo(steps[0]?.scaleX ?? 0, 1) });

  // reverse puts the newest state first and slice skips it, since that is the one on screen. Five
  // steps so give four undos, each compared with the whole label.
  for (const before of steps.reverse().slice(1)) {
    await page.getByTestId(':undo-button').tap();
    await expect.poll(label).toEqual(before);
  }
});
