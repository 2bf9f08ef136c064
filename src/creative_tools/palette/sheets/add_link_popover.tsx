import { BottomPopoverMenu } from '../../../library/dialogs/bottom_popover_menu';
import { View } from '../../../library/views/view';
import type { FetchLinkDetails } from '../../../links/canvas_link_utils';
import { UrlLinkTextBox } from '../../../links/url_link_textbox';
import { type ContentDimensions, sheetHeight } from './picker_sheet';

const FIELD_SHARE = 0.75;

export interface AddLinkPopoverProps {
  contentDimensions: ContentDimensions;
  /** Looks the address up, and closes the popover if it placed the link. */
  onAddLink: FetchLinkDetails;
  onCancel: () => void;
}

/** Asks for a web address whose preview is to be put on the page. */
export function AddLinkPopover({ contentDimensions, onAddLink, onCancel }: AddLinkPopoverProps) {
  return (
    <BottomPopoverMenu width={contentDimensions.width} onOutsideClick={() => onCancel()}>
      <View
        style={{ alignItems: 'center', minHeight: sheetHeight(contentDimensions), paddingTop: 30 }}
      >
        <UrlLinkTextBox
          autoFocus
          width={FIELD_SHARE * contentDimensions.width}
          onInsertExternalLink={onAddLink}
          onRemove={onCancel}
        />
      </View>
    </BottomPopoverMenu>
  );
}
