/*
 * Runs the keyboard navigation, the accessibility dialog and the shortcut summary in a real
 * browser. The first test is one long sequence: each press starts from the focus and selection
 * that the previous one left, so its steps can't be reordered. The others open their own page or
 * dialog for each row of their tables.
 */
import type { Ref } from 'react';
import { expect, onTestFinished, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { mount } from '../../../../tests/mount';
import { LABEL, openPageWith, PICTURE } from '../../../../tests/open_canvas_view';
import { FeatureFlagsContainer } from '../../../services/containers/feature_flags_container';
import type { AccessibilityDialogProps } from '../selection/status_messages';
import { HotkeySummaryDialog } from './hotkey_summary';

test('Tab reads the page row by row, with the buttons of each object; Space selects, then writes', async () => {
  // The first two pictures share a row although their tops differ by 50, so the one further left,
  // index 1, comes first. Index 2 isn't accessible and is skipped, and the label at index 3 is in
  // a lower row.
  const records = [
    { ...PICTURE, left: 200, top: -200 },
    { ...PICTURE, left: -200, top: -150 },
    { ...PICTURE, orvaneIsAccessible: false },
    { ...LABEL, top: 200 },
  ];
  const { objects, view } = await openPageWith(records, {
    featureFlags: { canvasKeyboardNavigation: true },
    // The button exists only while an object is active, and its tabIndex of -1 leaves it to
    // moveFocus to reach it.
    renderObjectTools: ({ _moreOptionsMenuButtonRef: ref }, { activeObject }) =>
      activeObject && (
        <button type="button" tabIndex={-1} ref={ref as Ref<HTMLButtonElement>}>
          More
        </button>
      ),
  });
  const canvas = view._canvas.upperCanvasEl;
  // Gives the index of the focused object, or the text of the focused element once a button has
  // taken over and focusedObject is null.
  const press = async (keys: string) => {
    await userEvent.keyboard(keys);
    const focused = view.getFocusedObject();
    return focused ? objects.indexOf(focused) : document.activeElement?.textContent;
  };
  canvas.focus();
  const stops = [];
  // Tab reaches object 1, Space selects it and keeps the focus there, and the next Tab finds the
  // button that the selection brought.
  for (const keys of ['{Tab}', ' ', '{Tab}', '{Tab}', '{Tab}']) stops.push(await press(keys));
  expect(stops).toEqual([1, 1, 'More', 0, 3]);
  expect(view.getActiveObject()).toBe(objects[1]);

  await press('{Enter}');
  await press('{Enter}');
  expect(view.getActiveLabel()).toMatchObject({ isEditing: true, text: 'world' });
  await press('{Escape}');
  expect(document.activeElement).toBe(canvas);

  // What is deleted can't be selected again.
  await press('{Delete}');
  await press(' ');
  expect(view.getActiveObject()).toBeUndefined();
  expect(canvas.getAttribute('aria-label')).toBe('Press Tab to navigate canvas');
  // The label is gone and nothing is focused, so the search starts before the first stop of the
  // reversed order 0, 1.
  expect(await press('{Shift>}{Tab}{/Shift}')).toBe(0);
});

const Dialog = ({ onUpdateFabricObject, removeModal }: AccessibilityDialogProps) => (
  <>
    <input type="button" value="Change" onClick={onUpdateFabricObject} />
    <input type="button" value="Close" onClick={removeModal} />
  </>
);

// Two changes before closing make a single report, and closing without a change makes none and
// shows no message.
test.each([
  [['Close'], 0, undefined],
  [['Change', 'Change', 'Close'], 1, 'Accessibility Updated'],
])('the accessibility dialog: %j', async (buttons, reported, message) => {
  const { objects, reports, view } = await openPageWith([PICTURE]);
  view.setMoveableObjectAsActive();
  const closed = view.showAccessibilitySettingsModal(objects[0], Dialog);
  for (const name of buttons) await page.getByRole('button', { name }).click();
  await closed;
  expect(reports).toHaveLength(reported);
  expect(view.interaction.state.activeObjectStatusMessage?.text).toBe(message);
});

test.each([
  [false, 34],
  [true, 35],
])('with the size lock %s the summary lists %i shortcuts', async (enableLockSize, count) => {
  const { unmount } = mount(
    <FeatureFlagsContainer featureFlags={{ enableLockSize }}>
      <HotkeySummaryDialog toggleKey="ctrl+/" removeModal={() => {}} />
    </FeatureFlagsContainer>,
  );
  onTestFinished(unmount);
  await expect.element(page.getByRole('dialog', { name: 'Keyboard Shortcuts' })).toBeVisible();
  // Only shortcut rows have a second cell; the group titles span both columns and aren't counted.
  expect(document.querySelectorAll('td + td')).toHaveLength(count);
});
