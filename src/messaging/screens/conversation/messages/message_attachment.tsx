import { useRequestStateErrorAlert } from '../../../../web_kit/alerts/use_request_state_error_alert';
import type { Item } from '../../../core/records';
import { useMessageItem } from '../../../core/use_messaging';
import { ItemPreview } from '../../composer/item_preview';

const PREVIEW_WIDTH = 200;

interface MessageAttachmentProps {
  /** None while the message is pending: then there is nothing to load its pages by. */
  messageId?: string;
  item: Item;
}

export function MessageAttachment({ messageId, item }: MessageAttachmentProps) {
  const [{ item: loadedItem, requestState }] = useMessageItem(messageId ?? '');
  useRequestStateErrorAlert('userAction', requestState);
  return <ItemPreview item={loadedItem ?? item} width={PREVIEW_WIDTH} />;
}
