/*
 * Stacks a kit dialog and then an alert over an open graphic modal, and checks that the keys
 * pressed in the upper layer never close the modal. The modal's promise calls `closed`, so that
 * spy tells whether a key leaked through.
 */
import { expect, it, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { mount } from '../../tests/mount';
import { GraphicModal } from '../library/dialogs/graphic_modal';
import { web_alert } from '../library/dialogs/web_alert';
import { Dialog } from './dialog';

const focused = () => document.activeElement?.getAttribute('data-testid');

it.each([false, true])(
  'an alert of the kit covers an open dialog and has Escape for itself (raised: %s)',
  async (isRaised) => {
    const closed = vi.fn();
    const dialog = GraphicModal.show('Title', '', 'Body', undefined, undefined, isRaised).then(
      closed,
    );
    await expect.poll(focused).toBe(':exit-button');
    const screen = mount(
      <Dialog open transitionDuration={0}>
        <button type="button" data-testid=":in-kit">
          OK
        </button>
      </Dialog>,
    );
    await userEvent.click(page.getByTestId(':in-kit'));
    await userEvent.keyboard('{Escape}');
    screen.unmount();
    const alert = web_alert.ok('Covers it too');
    await expect.poll(focused).toBe(':ok-alert-ok-button');
    await userEvent.keyboard('{Escape}{Enter}');
    await alert;
    // None of the keys so far may have closed the modal. Only the next Escape, with nothing left
    // above it, does.
    expect(closed).not.toHaveBeenCalled();
    await userEvent.keyboard('{Escape}');
    await dialog;
  },
);
