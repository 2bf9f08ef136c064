import type { ConnectedScreenProps } from '../drawing_tool_screen_props';
import type { ToolScreen } from '../tool_screen';
import type { ToolState } from '../tool_state';

/** Each part of the layout renders from `state` and `toolProps`, and acts through `screen`. */
export interface ScreenPartProps {
  screen: ToolScreen;
  state: ToolState;
  toolProps: ConnectedScreenProps;
}
