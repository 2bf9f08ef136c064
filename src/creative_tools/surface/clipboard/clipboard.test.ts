/*
 * Sends clipboard events through the document of a mounted surface and checks which objects,
 * uploads and messages come of them. One `DataTransfer` is handed from a cut to the pastes after
 * it, as the system clipboard would be.
 */
import { expect, it } from 'vitest';
import { mountSurface } from '../../../../tests/creative_tool/mounted_surface';
import { pictureFile } from '../../../../tests/creative_tool/sample_files';
import { readFileAsDataUrl } from '../../../basics/file_contents';
import { CLIPBOARD_FORMAT } from './clipboard_formats';
import { CANNOT_PASTE_MESSAGE } from './object_clipboard';

/**
 * The event bubbles, so listeners further up hear it, and it is cancelable, so `preventDefault`
 * works. The returned `DataTransfer` shows what the handlers wrote.
 */
function send(type: string, clipboardData = new DataTransfer(), target: Element = document.body) {
  target.dispatchEvent(
    new ClipboardEvent(type, { clipboardData, bubbles: true, cancelable: true }),
  );
  return clipboardData;
}

async function withLockedPicture() {
  const mounted = await mountSurface();
  const assetUrl = await readFileAsDataUrl(await pictureFile([40, 20]));
  const options = { lockStatus: 'locked', scale: 0.25 } as const;
  await mounted.drawingCanvas._loadAssetsOnCanvasMobile([{ type: 'image', assetUrl, options }]);
  return mounted;
}

it('leaves a locked picture where it is, and pastes it unlocked: as an object here, as a file elsewhere', async () => {
  const { objects, uploads, untilPlaced, props } = await withLockedPicture();
  const clipboard = send('cut');
  send('paste', clipboard);
  await untilPlaced();
  expect(objects().map((each) => each.orvaneLockStatus)).toEqual(['locked', 'unlocked']);
  expect(uploads).toEqual([]);

  const copied = JSON.parse(clipboard.getData(CLIPBOARD_FORMAT.OBJECT));
  // With a foreign `clipboardId`, `paste` passes over the object form of a picture and uses the
  // PNG that `copy` wrote beside it, which is uploaded and becomes the third object,
  // `objects()[2]`.
  const clipboardId = `not ${props().clipboardId}`;
  clipboard.setData(CLIPBOARD_FORMAT.OBJECT, JSON.stringify({ ...copied, clipboardId }));
  send('paste', clipboard);
  await untilPlaced();
  expect(uploads).toMatchObject([{ dataUrl: objects()[2]?.src }]);
});

it('leaves the clipboard to a text field that has the focus', async () => {
  const { host } = await withLockedPicture();
  // The handlers look at the event's target, so dispatching on the field is enough.
  const field = host.appendChild(document.createElement('input'));
  expect(send('cut', undefined, field).types).toEqual([]);
});

// The first two contents fail in `parseClipboardObject`. The next two parse and are refused in
// `pasteObject`, and the last fails when it is turned into a file.
it.each([
  [CLIPBOARD_FORMAT.OBJECT, 'Hello'],
  [CLIPBOARD_FORMAT.OBJECT, '{"fabricObject":null}'],
  [CLIPBOARD_FORMAT.OBJECT, '{"fabricObject":{"type":"spaceship"}}'],
  [CLIPBOARD_FORMAT.OBJECT, '{"fabricObject":{"type":"rect","audioSrc":"blob:gone"}}'],
  [CLIPBOARD_FORMAT.IMAGE, 'Hello'],
])('refuses %s that holds %s', async (format, content) => {
  const { host, reports } = await mountSurface();
  const clipboard = new DataTransfer();
  clipboard.setData(format, content);
  send('paste', clipboard);
  await expect.poll(() => host.textContent).toContain(CANNOT_PASTE_MESSAGE);
  expect(reports).toEqual([]);
});
