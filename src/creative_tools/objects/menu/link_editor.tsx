/*
 * Shows the editor in which a selected object gets or loses its link. What is rendered follows
 * from the object's present link and from whether the address field holds text: a linked page
 * shows the picker alone, a web link the text box alone, and an object with neither shows both
 * until typing begins. The changes themselves are made by the functions of `attachments`, which
 * also collapse the menu once a link is set. A click outside collapses it without attaching
 * anything.
 */
import { useState } from 'react';
import { Environment } from '../../../bridge/environment';
import { OutsideClickHandler } from '../../../library/input/outside_click_handler';
import { Images } from '../../../library/pictures/images';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import {
  getLinkURL,
  isObjectLinked,
  LINK_TYPE,
  RELATIVE_LINK_TYPE,
} from '../../../links/canvas_link_utils';
import { UrlLinkTextBox } from '../../../links/url_link_textbox';
import { menuOption } from '../../palette/menus/vertical_list_menu';
import { KeptInView } from '../kept_in_view';
import type { MenuTarget } from '../object_tools_owner';
import { addExternalLink, addPageLink, dropPendingLink, removeLink } from './attachments';
import { EDITOR_SHADOW, getDropModes, getEditorStyle, type MenuPlace } from './menu_layout';
import { FIELD_WIDTH, PagePicker } from './page_picker';

/**
 * Each action is the relative link type itself. That lets the list be filtered by what the owner
 * allows, and lets a chosen action go to `addPageLink` in the same way as the id of a page.
 */
const RELATIVE_PAGES = [
  menuOption(
    RELATIVE_LINK_TYPE.NEXT_PAGE,
    ':link-to-next-page-btn',
    'Next',
    Images.Icons.redo_black,
    {
      accessibilityLabel: 'Link to Next Page Button',
    },
  ),
  menuOption(
    RELATIVE_LINK_TYPE.PREV_PAGE,
    ':link-to-previous-page-btn',
    'Previous',
    Images.Icons.undo_black,
    {
      accessibilityLabel: 'Link to Previous Page Button',
    },
  ),
];

const styles = StyleSheet.create({
  // The room below the text box is for its message.
  box: {
    ...EDITOR_SHADOW,
    alignItems: 'flex-start',
    backgroundColor: Colors.white,
    borderRadius: 10,
    width: 'max-content',
    small: { paddingHorizontal: 12, paddingVertical: 18, rowGap: 16 },
    medium: { paddingHorizontal: 20, paddingVertical: 28, rowGap: 22 },
  },
  field: {
    fontSize: 14,
    small: { width: FIELD_WIDTH.small, height: 27 },
    medium: { width: FIELD_WIDTH.medium, height: 47 },
  },
});

/** Gives the object a link to a web address or to another page, or takes its link away. */
export function LinkEditor({ target, place }: { target: MenuTarget; place: MenuPlace }) {
  const { view, owner, object } = target;
  // Starts from the address that is already linked and then follows the typing, since the object
  // itself changes only when a link is attached or removed.
  const [hasUrlText, setHasUrlText] = useState(Boolean(getLinkURL(object)));

  const link = isObjectLinked(object) ? object.orvaneLink : null;
  const isWebLink = link?.type === LINK_TYPE.EXTERNAL;
  // Null for a web link and for no link. If the owner finds no details for a linked page, the text
  // box is shown again, so that the link can still be replaced.
  const linkedPage = link && !isWebLink ? owner.getPageDetails(link.type, link.destination) : null;
  const { relativePages, absolutePages } = owner.getPagesForLinking();
  // Next and Previous come before the single pages. With an empty list and no linked page the
  // picker is left out altogether.
  const pages = [
    ...RELATIVE_PAGES.filter(({ action }) => relativePages.includes(action)),
    ...absolutePages,
  ];

  return (
    <KeptInView>
      <OutsideClickHandler
        accessibilityLabel="Link"
        style={[styles.box, getEditorStyle(place)]}
        onOutsideClick={() => view.changeObjectContextMenuMode('collapsed')}
      >
        {!linkedPage && (
          <UrlLinkTextBox
            fabricObject={object}
            autoFocus={!Environment.isTouchEnabled}
            style={{ textInput: styles.field }}
            onInsertExternalLink={(url) => addExternalLink(target, url)}
            onChangeText={(text) => {
              // An address that was submitted before this keystroke may still be waiting for its
              // answer. Dropping it keeps that answer from attaching an address that the field no
              // longer shows.
              dropPendingLink(target);
              setHasUrlText(text !== '');
            }}
            onRemove={() => removeLink(target)}
          />
        )}
        {(linkedPage || (!isWebLink && !hasUrlText && pages.length > 0)) && (
          <PagePicker
            pages={pages}
            linkedTitle={linkedPage?.title}
            dropMode={getDropModes(place).dropVerticalMode}
            onChoose={(page) => addPageLink(target, page)}
            onRemove={() => removeLink(target)}
          />
        )}
      </OutsideClickHandler>
    </KeptInView>
  );
}
