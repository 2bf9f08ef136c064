/*
 * Shows the item of a message in a viewer whose code is fetched on first use. A card with a
 * spinner stands in while the code loads, and a plain preview if it can't be loaded. The item from
 * the props is shown until the store has a loaded one.
 */
import Card from '@mui/material/Card';
import { type ComponentType, lazy, Suspense } from 'react';
import { useNewFailureAlert } from '../../../../web_kit/alerts/use_new_failure_alert';
import { CenteredSpinner } from '../../../../webapp/widgets/centered_spinner';
import type { Item } from '../../../core/records';
import { useMessageItem } from '../../../core/use_messaging';
import type { AttachmentViewerModalProps } from '../../attachments/attachment_viewer_modal';
import { INLINE_CARD, INLINE_ITEM_HEIGHT } from '../../attachments/item_view/layout';
import { ItemPreview } from '../../composer/item_preview';

const PREVIEW_WIDTH = 200;

/**
 * Takes the viewer's props so that it can replace it, but has no use for loadItem.
 */
const StillPreview = ({ item }: AttachmentViewerModalProps) => (
  <ItemPreview item={item} width={PREVIEW_WIDTH} />
);

/** The viewer and its players come with the first attachment. If they can't, the conversation stays readable. */
const AttachmentViewerModal = lazy<ComponentType<AttachmentViewerModalProps>>(() =>
  import('../../attachments/attachment_viewer_modal').then(
    (loaded) => ({ default: loaded.AttachmentViewerModal }),
    (failure) => {
      console.error('Could not load the attachment viewer:', failure);
      // Resolving with a component, and not rejecting, keeps lazy from throwing into the tree.
      // React keeps this result, so the preview stays in use until the page is loaded anew.
      return { default: StillPreview };
    },
  ),
);

const PLACEHOLDER = (
  <Card variant="outlined" sx={{ ...INLINE_CARD, height: INLINE_ITEM_HEIGHT }}>
    <CenteredSpinner />
  </Card>
);

interface MessageAttachmentProps {
  /** None while the message is pending. */
  messageId?: string;
  item: Item;
}

export function MessageAttachment({ messageId, item }: MessageAttachmentProps) {
  // A pending message has no id yet, so its state is looked up under the item's id. loadItem below
  // chooses by messageId as well, and the two must go together.
  const [{ item: loadedItem, requestState }, actions] = useMessageItem(messageId ?? item.id);
  useNewFailureAlert('userAction', requestState);
  const loadItem = () =>
    messageId ? actions.loadMessageItem(messageId) : actions.loadPendingItem(item.id);
  return (
    <Suspense fallback={PLACEHOLDER}>
      <AttachmentViewerModal item={loadedItem ?? item} loadItem={loadItem} />
    </Suspense>
  );
}
