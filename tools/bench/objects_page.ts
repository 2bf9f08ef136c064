// What runs inside the built creative tool: a user who drags a picture and writes a label.
import { canvas, nextFrame, quiet, screen } from './drawing_page';

/**
 * Each step moves the mouse 3 px right and 1 px down, so 60 steps end 180 px right of and 60 px
 * below the start.
 */
const DRAG_STEPS = 60;
const SENTENCE = 'My bean has two leaves now and is as tall as my hand is long';

/** Takes one step in each frame. Returns how long each frame took, in milliseconds. */
async function timeFrames(count: number, step: (index: number) => void): Promise<number[]> {
  const frames = [];
  // The clock starts at a frame, not at the call, so the first figure spans a whole frame like the
  // later ones.
  for (let index = 0, last = await nextFrame(); index < count; index++) {
    step(index);
    const time = await nextFrame();
    frames.push(time - last);
    last = time;
  }
  return frames;
}

function photo(): string {
  const drawing = Object.assign(document.createElement('canvas'), { width: 1600, height: 1200 });
  drawing.getContext('2d')?.fillRect(0, 0, drawing.width, drawing.height);
  return drawing.toDataURL('image/jpeg');
}

async function dragPicture(): Promise<number[]> {
  const options = { scale: 0.4 };
  await screen?.drawingCanvas?._loadAssetsOnCanvasMobile([
    { type: 'image', assetUrl: photo(), options },
  ]);
  await quiet();
  const { upperCanvasEl } = canvas();
  const { x, y, width, height } = upperCanvasEl.getBoundingClientRect();
  const send = (type: string, step: number) => {
    // Starts at the middle of the canvas element, so the picture has to lie there for the mouse to
    // catch it.
    const place = { clientX: x + width / 2 + 3 * step, clientY: y + height / 2 + step };
    upperCanvasEl.dispatchEvent(new MouseEvent(type, { bubbles: true, ...place }));
  };
  const before = canvas().getActiveObject()?.left;
  send('mousedown', 0);
  // Place 0 was used up by the mousedown; counting from 1 makes the first move a real one.
  const frames = await timeFrames(DRAG_STEPS, (step) => send('mousemove', step + 1));
  send('mouseup', DRAG_STEPS);
  // Also throws when no object is active before or after, since undefined equals undefined.
  if (canvas().getActiveObject()?.left === before) throw new Error('The picture was not dragged');
  return frames;
}

async function typeInLabel(): Promise<number[]> {
  document.querySelector<HTMLElement>('[data-testid=":label-button"]')?.click();
  await quiet();
  const frames = await timeFrames(SENTENCE.length, (index) =>
    document.execCommand('insertText', false, SENTENCE[index]),
  );
  if (!screen?.view?.getActiveLabel()?.text.includes(SENTENCE))
    throw new Error('Nothing was typed');
  return frames;
}

// The names must match the keys of `GESTURES` in objects.mjs, which looks them up here.
Object.assign(window, { objectsBench: { dragPicture, typeInLabel } });
