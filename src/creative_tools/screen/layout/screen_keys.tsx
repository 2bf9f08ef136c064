/*
 * Binds the keys for history, arrows and tools to functions that act on the screen. Undo, redo and
 * arrows accept the repeats of a held key; the tools' key doesn't, since each repeat would flip
 * them again.
 */
import { Hotkeys } from '../../../library/input/hotkeys';
import { type ArrowKey, processArrowKey } from '../arrow_keys';
import { stepThroughHistory } from '../pages/history';
import type { ScreenPartProps } from './screen_part';
import { toggleTools } from './toggle_tools';

export function ScreenKeys({ screen, toolProps }: ScreenPartProps) {
  return (
    <>
      <Hotkeys
        keyName="ctrl+z,cmd+z"
        allowRepeat
        onKeyDown={() => stepThroughHistory(screen, 'undo')}
      />
      <Hotkeys
        keyName="ctrl+shift+z,cmd+shift+z,ctrl+y"
        allowRepeat
        onKeyDown={() => stepThroughHistory(screen, 'redo')}
      />
      <Hotkeys
        keyName="up,down,left,right"
        allowRepeat
        onKeyDown={(key, event) => processArrowKey(screen, key as ArrowKey, event)}
      />
      {toolProps.featureFlags?.enableToolKeyboardShortcuts && (
        <Hotkeys keyName="`" onKeyDown={() => toggleTools(screen)} />
      )}
    </>
  );
}
