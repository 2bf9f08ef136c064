/*
 * Shows a link's round button with the details of its target popping out while it is focused. It
 * keeps no state: `isFocused` comes from the parent, and hovering, keyboard focus, presses and
 * clicks elsewhere ask for a change through `onFocusChange`. Hovering thus counts as the first
 * press, and the next one follows the link.
 */
import { OutsideClickHandler } from '../../library/input/outside_click_handler';
import { Images } from '../../library/pictures/images';
import type { Style } from '../../library/primitives/style';
import { CanvasLinkDetails, labelOfLink } from '../../links/canvas_link_details';
import { SHARED_LAYERS } from '../page/page_layout';
import { AreaActionButton } from './area_action_button';
import type { LinkDetailsShown } from './link_details';
import { getLinkDetailStyle, type PopoutPlacement } from './popout_style';

interface LinkButtonProps {
  details: LinkDetailsShown;
  detailsWidth: number;
  placement: PopoutPlacement;
  buttonSize: number;
  outline: Style | undefined;
  isFocused: boolean;
  isDisabled: boolean;
  onFocusChange: (isFocused: boolean) => void;
  onFollow: () => void;
}

/** Shows where its link leads at the first press, and goes there at the second. */
export function LinkButton({
  details,
  detailsWidth,
  placement,
  isFocused,
  onFocusChange,
  onFollow,
  ...button
}: LinkButtonProps) {
  const { buttonSize } = button;
  // The details are drawn inside the round button's own box, so their anchor is the middle of that
  // box and not the button's place in the picture.
  const middle = { x: buttonSize / 2, y: buttonSize / 2 };
  return (
    <OutsideClickHandler
      style={[SHARED_LAYERS, { position: 'absolute' }]}
      disabled={!isFocused}
      onOutsideClick={() => onFocusChange(false)}
    >
      <AreaActionButton
        {...button}
        testID=":follow-link"
        accessibilityLabel={labelOfLink(details)}
        picture={Images.Icons.link_black}
        position={placement.position}
        isHighlighted={isFocused}
        onFocus={() => onFocusChange(true)}
        onHoverStart={() => onFocusChange(true)}
        onHoverEnd={() => onFocusChange(false)}
        onPress={() => {
          onFocusChange(!isFocused);
          // `isFocused` is still the value of this render, whatever the call above asked for. The
          // press that closes the details is therefore the one that follows the link.
          if (isFocused) onFollow();
        }}
      >
        <CanvasLinkDetails
          linkDetails={details}
          calculatedStyles={getLinkDetailStyle(
            detailsWidth,
            { ...placement, position: middle },
            buttonSize,
          )}
        />
      </AreaActionButton>
    </OutsideClickHandler>
  );
}
