/*
 * Checks in a real browser how the promises of dialogs end, and which of several open layers holds
 * the focus and gets the keys. A mounted page forms the background, `web_alert` and `Modal` put
 * dialogs over it, and the helpers read the outcome from the document. `page` is shared so that it
 * is unmounted even after a failed test.
 */
import Dialog from '@mui/material/Dialog';
import { afterEach, expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { mount } from '../../../tests/mount';
import { centreOf, wait } from '../../../tests/page_input';
import { Text } from '../views/text';
import { BottomPopoverMenu } from './bottom_popover_menu';
import { Modal } from './modal';
import { web_alert } from './web_alert';

let page: ReturnType<typeof mount> | undefined;
afterEach(() => page?.unmount());

/**
 * Takes the last match in document order, or undefined if there is none.
 */
const find = (testID: string) =>
  [...document.querySelectorAll<HTMLElement>(`[data-testid="${testID}"]`)].at(-1);
const press = (testID: string) => userEvent.click(find(testID) as HTMLElement);
const focused = () => document.activeElement?.getAttribute('data-testid');

it('never shows a dialog that was over before it was there', async () => {
  const drawn: string[] = [];
  // Resolves before it has even returned its element. The `ref` would note any drawing, and the
  // wait below leaves time for a late one.
  const end = Modal.appendToDOMWithPromise<string>((resolve) => {
    resolve('at once');
    return <Text ref={() => void drawn.push('dialog')}>Too late</Text>;
  });
  expect(await end).toBe('at once');
  await wait(50);
  expect(drawn).toEqual([]);
});

it('stacks alerts, each with an answer of its own', async () => {
  page = mount(<input data-testid=":behind" />);
  find(':behind')?.focus();
  const answers: unknown[] = [];
  const note = (answer: unknown) => answers.push(answer);
  web_alert.confirm('First').then(note);
  web_alert.ok('Second', 'With a backdrop', ':read', true).then(note);
  await expect.poll(focused).toBe(':read');
  // Neither Escape nor a press beside it may close an `ok` alert, so no answer has come by then.
  await userEvent.keyboard('{Escape}');
  expect(focused()).toBe(':read');
  await userEvent.click(document.body, { position: { x: 5, y: 5 } });
  expect(answers).toEqual([]);
  await press(':read');
  expect(answers).toEqual([undefined]);
  // Answers are noted in the order of closing: the second alert's comes first, then the `false` of
  // the cancelled one.
  await press(':confirm-alert-cancel-button');
  expect(answers).toEqual([undefined, false]);
  expect(focused()).toBe(':behind');
  expect(document.querySelector('[role=alertdialog]')).toBeNull();
});

it('gives the focus and the Escape key to the uppermost layer, also among those of the component kit', async () => {
  const closeSheet = vi.fn();
  const content = (isKitOpen: boolean) => (
    <>
      <BottomPopoverMenu onOutsideClick={closeSheet} />
      <Dialog open={isKitOpen} transitionDuration={0}>
        <button type="button" data-testid=":in-kit" />
      </Dialog>
    </>
  );
  page = mount(content(false));
  await expect.poll(focused).toBe(':close-sheet');
  page.update(content(true));
  // The kit's dialog has a single control, so Tab has to stay on it. That Escape didn't reach the
  // sheet below is checked further down, by `closeSheet`.
  await userEvent.keyboard('{Tab}{Escape}');
  expect(focused()).toBe(':in-kit');

  const answer = web_alert.ok('Over the kit dialog');
  await expect.poll(focused).toBe(':ok-alert-ok-button');
  const { x, y } = centreOf(find(':ok-alert-ok-button') as HTMLElement);
  // Focus alone doesn't prove that the alert is painted on top, so this asks what lies at the
  // button's centre.
  expect(find(':ok-alert-ok-button')?.contains(document.elementFromPoint(x, y))).toBe(true);
  // Escape has no effect on the alert; Enter presses its focused button, and that settles
  // `answer`.
  await userEvent.keyboard('{Escape}{Enter}');
  await answer;
  expect(focused()).toBe(':in-kit');
  page.update(content(false));
  // The kit gives the focus back before its dialog is gone.
  await expect.poll(() => find(':in-kit')).toBeUndefined();
  expect(focused()).toBe(':close-sheet');
  expect(closeSheet).not.toHaveBeenCalled();
  // The sheet is the uppermost layer again, so the same key now closes it.
  await userEvent.keyboard('{Escape}');
  expect(closeSheet).toHaveBeenCalledOnce();
});

function Broken(): never {
  throw new Error('broken');
}

// The callback itself succeeds. `Broken` throws later, when React draws it, and that error has to
// find its way to the promise.
it('rejects for a dialog that throws while it is drawn', async () => {
  await expect(Modal.appendToDOMWithPromise(() => <Broken />)).rejects.toThrow('broken');
});
