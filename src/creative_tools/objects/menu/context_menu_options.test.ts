/*
 * Pins the entries of an object's main menu for several objects, flags and recording states: each
 * case turns the result of `getMainMenuOptions` into one string, so that order, labels and
 * disabled state are compared together.
 */
import { expect, test } from 'vitest';
import { RecordingState } from '../../recording/recording_state';
import { getMainMenuOptions } from './context_menu_options';

/**
 * A paused recording still counts as active, so the text box case expects its voice entry in
 * brackets.
 */
const { OFF, PAUSED } = RecordingState;

// Disabled entries stand in brackets.
test.each([
  [{ type: 'group' }, {}, OFF, 'Order Link Voice Duplicate Delete'],
  [{ type: 'textbox' }, {}, PAUSED, 'Style Order Lock Link (Voice) Duplicate Delete'],
  [
    { type: 'image', orvaneLockStatus: 'move_only' },
    {},
    OFF,
    '(Order) Unlock (Link) (Voice) (Duplicate) (Delete)',
  ],
  [
    { type: 'orvaneVideo' },
    { videoCaptionsMode: 'view' },
    OFF,
    'Order Lock Link Voice Duplicate Delete',
  ],
  [{ type: 'image' }, { videoCaptionsMode: 'edit' }, OFF, 'Order Lock Link Voice Duplicate Delete'],
] as const)(
  'the menu of %o with %o while the recording is %s',
  (object, flags, recording, expected) => {
    const entries = getMainMenuOptions(object, flags, recording);
    expect(entries.map(({ text, isDisabled }) => (isDisabled ? `(${text})` : text)).join(' ')).toBe(
      expected,
    );
  },
);
