/*
 * Binds keys to the view's methods. Delete and backspace are bound throughout, Tab, Space and
 * Enter are mounted only with canNavigate, and the Shift+arrow binding stays mounted but is
 * disabled without canNudge.
 */
import { Hotkeys } from '../../../library/input/hotkeys';
import type { CanvasView } from '../canvas_view';
import type { NudgeDirection } from '../selection/transforms';
import { activateFocusedObject, moveFocus } from './focus_order';

interface CanvasKeysProps {
  view: CanvasView;
  canNavigate: boolean;
  canNudge: boolean;
}

/** The keys that act on the objects of the page. */
export function CanvasKeys({ view, canNavigate, canNudge }: CanvasKeysProps) {
  return (
    <>
      <Hotkeys
        keyName="delete,backspace"
        preventDefault
        onKeyDown={() => view.deleteActiveObject()}
      />
      {canNavigate && (
        <>
          <Hotkeys
            keyName="tab,shift+tab"
            allowRepeat
            onKeyDown={(keys, event) => moveFocus(view, keys === 'tab' ? 1 : -1, event)}
          />
          <Hotkeys
            keyName="space,enter"
            onKeyDown={(_keys, event) => activateFocusedObject(view, event)}
          />
        </>
      )}
      <Hotkeys
        keyName="shift+up,shift+down,shift+left,shift+right"
        allowRepeat
        disabled={!canNudge}
        onKeyDown={(keys) => {
          // Dropping the modifier leaves the direction, so 'shift+left' becomes 'left'. The cast
          // holds only while keyName lists nothing but arrows. Whether the object may move is
          // asked at each press, as canNudge doesn't tell.
          const direction = keys.replace('shift+', '') as NudgeDirection;
          if (view.activeObjectIsMovable()) view.nudgeActiveObject(direction);
        }}
      />
    </>
  );
}
