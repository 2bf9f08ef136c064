/*
 * Joins a link's button with the details that pop out of it. The link is resolved to a page of the
 * owner's or to a web address, and the result gives the button's label, the text shown and the
 * width from which placePopout picks a side. The parent holds whether the details are expanded;
 * pointing, presses and clicks outside only report to it.
 */
import { OutsideClickHandler } from '../../../library/input/outside_click_handler';
import { Images } from '../../../library/pictures/images';
import { StyleSheet } from '../../../library/style/discrete';
import { CanvasLinkDetails, DELETED_PAGE, labelOfLink } from '../../../links/canvas_link_details';
import {
  calculateLinkDetailWidth,
  getLinkURL,
  LINK_TYPE,
  type ObjectLink,
} from '../../../links/canvas_link_utils';
import { openWebLink } from '../../../links/open_web_link';
import { KeptInView } from '../kept_in_view';
import type { ObjectToolsOwner } from '../object_tools_owner';
import { type ButtonScene, placePopout } from './button_layout';
import { ObjectButton, type ObjectButtonProps } from './object_button';

/** Keeps the details' text clear of the button that stands on their end. */
const TEXT_ROOM = {
  left: { paddingLeft: 10, paddingRight: 40 },
  right: { paddingLeft: 45, paddingRight: 10 },
  above: { paddingRight: 10 },
};

/**
 * Shown if the link yields neither page details nor an address.
 */
const NOWHERE = { title: DELETED_PAGE };

interface LinkButtonProps
  extends Pick<ObjectButtonProps, 'buttonRef' | 'place' | 'focusable' | 'isDisabled'> {
  link: ObjectLink;
  owner: ObjectToolsOwner;
  scene: ButtonScene;
  isExpanded: boolean;
  onExpandedChange(isExpanded: boolean): void;
}

/** Shows where the link leads, and follows it on a press while that shows. */
export function LinkButton({
  link,
  owner,
  scene,
  isExpanded,
  onExpandedChange,
  ...props
}: LinkButtonProps) {
  // External links skip the page lookup, so their details come from the address.
  const page =
    link.type === LINK_TYPE.EXTERNAL ? null : owner.getPageDetails(link.type, link.destination);
  const url = getLinkURL({ orvaneLink: link });
  const details = page ?? (url ? { title: link.externalLinkDetails.title, url } : NOWHERE);
  const width = calculateLinkDetailWidth(scene.size, details, !url);
  const { opens, style } = placePopout(props.place, width, scene.freeCanvasDimensions);

  function follow() {
    // An address goes before a page, and the owner's own handler before openWebLink. With neither
    // an address nor a page id, nothing happens.
    if (url) (owner.followExternalLink ?? openWebLink)(url);
    else if (page?.pageId) owner.onGoToPage(page.pageId);
  }

  return (
    <OutsideClickHandler
      pointerEvents="box-none"
      style={StyleSheet.absoluteFill}
      disabled={!isExpanded}
      onOutsideClick={() => onExpandedChange(false)}
    >
      <ObjectButton
        {...props}
        testID=":link-action-button"
        accessibilityLabel={labelOfLink(details)}
        picture={Images.Icons.link_black}
        isHighlighted={isExpanded}
        onPointedAt={onExpandedChange}
        onPress={() => {
          // isExpanded keeps this render's value after the call. A press on closed details thus
          // only opens them, and a press on open ones closes them and follows the link.
          onExpandedChange(!isExpanded);
          if (isExpanded) follow();
        }}
      >
        <KeptInView>
          <CanvasLinkDetails linkDetails={details} calculatedStyles={[style, TEXT_ROOM[opens]]} />
        </KeptInView>
      </ObjectButton>
    </OutsideClickHandler>
  );
}
