/*
 * Checks which picture the two image buttons draw for a disabling status, and that a press sends
 * the host the box of the button, not of the picture inside it.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { mount } from '../../../tests/mount';
import { centreOf, touch } from '../../../tests/page_input';
import { DrawingCanvasBridge } from '../../bridge/drawing_canvas_bridge';
import { ImageButton } from './image_button';
import { ImageTextButton } from './image_text_button';

let page: ReturnType<typeof mount> | undefined;
afterEach(() => {
  page?.unmount();
  vi.useRealTimers();
});

/**
 * The name inside the picture makes each address different, so the `src` of an image tells which
 * one was drawn.
 */
const svg = (name: string) =>
  `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" id="${name}"/>`;
const pictures = { imageSrc: svg('normal'), imageDisabledSrc: svg('disabled') };
const button = { testID: ':tool', onPress: () => {}, ...pictures } as const;

// The two buttons differ in the second case: one that only looks disabled gets the disabled
// picture without text, but keeps the normal one with text.
it.each([
  { look: { isDisabled: true }, image: 'disabled', imageText: 'disabled' },
  { look: { looksDisabledButPressable: true }, image: 'disabled', imageText: 'normal' },
])('draws the picture of a status: $look', ({ look, image, imageText }) => {
  page = mount(
    <>
      <ImageButton {...button} {...look} />
      <ImageTextButton {...button} {...look} text="Draft" />
    </>,
  );
  const shown = [...page.host.querySelectorAll('img')].map((img) => img.getAttribute('src'));
  expect(shown).toEqual([svg(image), svg(imageText)]);
});

it('tells the host the box of the whole button, also when its picture is pressed', async () => {
  const sent: string[] = [];
  // Collects the messages for the host, so the test can read the box from them.
  window.androidBridge = { processDrawingCanvasMessage: (text) => void sent.push(text) };
  page = mount(
    <ImageButton
      {...button}
      imageProps={{ style: { width: 20, height: 20 } }}
      style={{ left: 50, padding: 15, top: 70, width: 60 }}
      onPress={(event) => void DrawingCanvasBridge.helpers.send(event, 'takeCanvasPhoto', null)}
    />,
  );
  // The finger lands on the picture, so the event starts at the `img` and not at the button.
  const at = centreOf(page.host.querySelector('img') as Element);
  // However slow the machine is, this is no long press.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  await touch.start(at);
  await touch.end();
  // The height is the picture's 20 plus a padding of 15 above and below. If nothing was sent, the
  // empty object makes the comparison fail.
  expect(JSON.parse(sent[0] ?? '{}')).toMatchObject({ x: 50, y: 70, width: 60, height: 50 });
  // Takes the bridge away again, since `window` outlives the test.
  delete window.androidBridge;
});
