/*
 * Joins text box, attachment and Send button for one person and one conversation. The text lives
 * in the box itself, while the draft hook stores it and reports whether there is any. Sending
 * empties the composer at once, hands text and item to the caller, and refills it only if the
 * caller reports that nothing was sent.
 */
import TextField from '@mui/material/TextField';
import { useRef } from 'react';
import { Hotkeys } from '../../../library/input/hotkeys';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { LOW_SCREEN } from '../../../web_kit/theme/low_screen';
import { useAuth } from '../../../webapp/session/auth/use_auth';
import type { DraftOwner } from '../../core/drafts/draft_storage';
import type { Item } from '../../core/records';
import { AddAttachmentButton } from './add_attachment_button';
import { AttachmentBar } from './attachment_bar';
import { ComposerSendRow } from './composer_send_row';
import { GrowingTextarea } from './growing_textarea';
import { useComposerDraft } from './use_composer_draft';
import { useItemAttachment } from './use_item_attachment';

export interface MessageComposerProps {
  /** None for a conversation that is still to be started. */
  conversationId?: string;
  /**
   * Clears the stored draft once the message is safe. If it resolves to false nothing was sent, and
   * text and attachment come back into the box.
   */
  sendMessage(text: string, item?: Item): Promise<boolean> | undefined;
  fullHeight?: boolean;
  /**
   * Adds a reason of the caller's to the composer's own; false doesn't enable the button for an
   * empty draft.
   */
  isSendButtonDisabled?: boolean;
  /** Keeps a message from being sent, and is named beside it. */
  missingChoice?: string;
  /**
   * Also names the box for screen readers, in place of the general label.
   */
  placeholder?: string;
  rows?: number;
  /**
   * Has no effect with `fullHeight`, where a plain textarea fills the space instead of growing.
   */
  rowsMax?: number;
  autoFocus?: boolean;
  onFocus?(): void;
  onBlur?(): void;
}

const DEFAULT_ROWS = 3;

/** The text box with its attachment and the Send button. What is in it survives as a draft. */
export function MessageComposer(props: MessageComposerProps) {
  const [{ user }] = useAuth();
  if (!user) return null;
  // Nothing of one draft may be carried into another.
  const key = `${user.person_id}:${props.conversationId}`;
  return <DraftComposer key={key} personId={user.person_id} {...props} />;
}

function DraftComposer({
  personId,
  conversationId,
  sendMessage,
  fullHeight = false,
  isSendButtonDisabled = false,
  missingChoice,
  placeholder,
  rows = DEFAULT_ROWS,
  rowsMax,
  autoFocus,
  onFocus,
  onBlur,
}: MessageComposerProps & DraftOwner) {
  const { t } = useTranslation('messaging');
  const sendButton = useRef<HTMLButtonElement>(null);
  const draft = useComposerDraft({ personId, conversationId });
  const { box, itemId } = draft;
  const attachment = useItemAttachment(personId, draft);
  const { sendableItem } = attachment;

  // `sendableItem` is the one of the render in which Send was clicked, so it is still at hand
  // after `take` has cleared the attachment.
  async function send() {
    // Has to be read before `take`, which leaves the box empty.
    const text = draft.readText();
    const putBack = draft.take();
    // The focus returns before the wait, so that the next message can be typed while this one is
    // on its way.
    box.current?.focus();
    // Only false refills the box. True, or undefined from a caller that returns no promise, leaves
    // it empty.
    if ((await sendMessage(text, sendableItem)) === false) putBack();
  }

  const getBasicMessageProps = () => ({
    textLength: draft.readText().length,
    hasAttachment: Boolean(sendableItem),
    isStartingNewConversation: !conversationId,
  });

  // An attached item needs no text, but until it can be sent it holds back even a typed text. A
  // missing choice is named only once this is false, when there is something to send.
  const isEmpty = itemId ? !sendableItem : !draft.hasText;
  // A draft holds one item, so the button gives way as soon as there is an id, loaded or not.
  const showsAddButton = attachment.isOffered && !itemId;
  return (
    <Box sx={fullHeight ? FULL_HEIGHT_COLUMN : COLUMN}>
      <Hotkeys
        preventDefault
        keyName="cmd+enter,ctrl+enter"
        filter={({ target }) => target === box.current}
        onKeyDown={() => sendButton.current?.click()}
      />
      <TextField
        multiline
        fullWidth
        defaultValue={draft.storedText}
        placeholder={placeholder}
        rows={rows}
        autoFocus={autoFocus}
        inputRef={box}
        onChange={draft.handleTyping}
        onFocus={onFocus}
        onBlur={onBlur}
        sx={[TEXT_BOX, attachment.isShown && WITH_BAR, fullHeight && FULL_HEIGHT_TEXT_BOX]}
        slotProps={{
          htmlInput: {
            dir: 'auto',
            'aria-label': placeholder ?? t('sendMessagePlaceholder'),
            'data-testid': ':messageTextBox',
            ...(!fullHeight && { maxRows: rowsMax }),
          },
          input: {
            inputComponent: fullHeight ? 'textarea' : GrowingTextarea,
            startAdornment: attachment.isShown && (
              <AttachmentBar
                item={attachment.item}
                onEdit={attachment.edit}
                onDelete={attachment.askToDelete}
              />
            ),
            endAdornment: showsAddButton && <AddAttachmentButton onClick={attachment.add} />,
          },
        }}
      />
      <ComposerSendRow
        sendMessage={send}
        getBasicMessageProps={getBasicMessageProps}
        isSendButtonDisabled={isSendButtonDisabled || missingChoice !== undefined || isEmpty}
        missingChoice={isEmpty ? undefined : missingChoice}
        buttonRef={sendButton}
      />
    </Box>
  );
}

const COLUMN = {
  position: 'relative',
  flexDirection: 'column',
  gap: 1,
  [LOW_SCREEN]: { flexDirection: 'row' },
} as const;
/**
 * Without the zero minimum, here and in the text box below, a long text would stretch the column
 * instead of scrolling.
 */
const FULL_HEIGHT_COLUMN = { ...COLUMN, height: '100%', minHeight: 0 } as const;

/**
 * `[data-text]` is the frame of the growing textarea. It takes the margin as a whole, so that the
 * textarea and the hidden copy that sets its height keep the same width. The first selector is for
 * the plain textarea.
 */
const TEXT_BOX = {
  '& .MuiInputBase-root': { alignItems: 'flex-start', p: 0, overflow: 'hidden' },
  '& .MuiInputBase-root > textarea, & [data-text]': { m: 1.5, [LOW_SCREEN]: { my: 1 } },
} as const;

/**
 * Puts the attachment over the text instead of beside it. MUI's width of 100% plus the margins
 * would overrun the box, hence `auto`.
 */
const WITH_BAR = {
  '& .MuiInputBase-root': { flexDirection: 'column', alignItems: 'stretch' },
  '& textarea': { width: 'auto' },
} as const;

const FULL_HEIGHT_TEXT_BOX = {
  flex: 1,
  minHeight: 0,
  '& .MuiInputBase-root': { flex: 1, minHeight: 0 },
  '& textarea': { flex: 1, alignSelf: 'stretch' },
} as const;
