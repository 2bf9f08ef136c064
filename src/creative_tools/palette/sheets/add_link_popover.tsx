import { useRef } from 'react';
import { BottomPopoverMenu } from '../../../library/dialogs/bottom_popover_menu';
import { View } from '../../../library/views/view';
import { isRefusal, type LinkDetails } from '../../../links/canvas_link_utils';
import { UrlLinkTextBox } from '../../../links/url_link_textbox';
import { type ContentDimensions, sheetHeight } from './picker_sheet';

const FIELD_SHARE = 0.75;

export interface AddLinkPopoverProps {
  contentDimensions: ContentDimensions;
  /** Looks the address up, and places the link if that is still wanted then. */
  onAddLink: (url: string, isWanted: () => boolean) => Promise<LinkDetails>;
  onCancel: () => void;
}

/** Asks for a web address whose preview is to be put on the page. */
export function AddLinkPopover({ contentDimensions, onAddLink, onCancel }: AddLinkPopoverProps) {
  const content = useRef<HTMLDivElement>(null);
  const lastLookup = useRef<symbol>(undefined);

  /** Until the text is changed the link is wanted, also once the popover is closed. */
  async function addLink(url: string): Promise<LinkDetails> {
    const lookup = Symbol(url);
    lastLookup.current = lookup;
    const isWanted = () => lastLookup.current === lookup;
    const details = await onAddLink(url, isWanted);
    if (!isRefusal(details) && isWanted() && content.current) onCancel();
    return details;
  }

  return (
    <BottomPopoverMenu width={contentDimensions.width} onOutsideClick={() => onCancel()}>
      <View
        ref={content}
        style={{ alignItems: 'center', minHeight: sheetHeight(contentDimensions), paddingTop: 30 }}
      >
        <UrlLinkTextBox
          autoFocus
          width={FIELD_SHARE * contentDimensions.width}
          onInsertExternalLink={addLink}
          onChangeText={() => {
            lastLookup.current = undefined;
          }}
          onRemove={onCancel}
        />
      </View>
    </BottomPopoverMenu>
  );
}
