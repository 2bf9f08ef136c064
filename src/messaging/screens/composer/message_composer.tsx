import TextField from '@mui/material/TextField';
import { useCallback, useRef } from 'react';
import { Hotkeys } from '../../../library/input/hotkeys';
import { useTranslation } from '../../../services/texts/i18n';
import { useLatest } from '../../../services/use_latest';
import { Box } from '../../../web_kit/box';
import { LOW_SCREEN } from '../../../web_kit/theme/low_screen';
import { useAuth } from '../../../webapp/session/auth/use_auth';
import type { DraftOwner } from '../../core/drafts/draft_storage';
import type { Item } from '../../core/records';
import { AddAttachmentButton } from './add_attachment_button';
import { AttachmentBar } from './attachment_bar';
import { ComposerSendRow } from './composer_send_row';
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
  isSendButtonDisabled?: boolean;
  /** Keeps a message from being sent, and is named beside it. */
  missingChoice?: string;
  placeholder?: string;
  rows?: number;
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
  const input = useRef<HTMLTextAreaElement>(null);
  const sendButton = useRef<HTMLButtonElement>(null);
  const draft = useComposerDraft({ personId, conversationId });
  const { text, itemId } = draft;
  const attachment = useItemAttachment(personId, draft);
  const { item } = attachment;

  async function send() {
    const putBack = draft.take();
    input.current?.focus();
    if ((await sendMessage(text, item)) === false) putBack();
  }

  const getBasicMessageProps = () => ({
    textLength: text.length,
    hasAttachment: Boolean(item),
    isStartingNewConversation: !conversationId,
  });

  // The buttons get stable handlers, so that a key renders only the text box.
  const latest = useLatest({ send, getBasicMessageProps, add: attachment.add });
  const onSend = useCallback(() => latest.current.send(), []);
  const onAdd = useCallback(() => latest.current.add(), []);
  const readMessageProps = useCallback(() => latest.current.getBasicMessageProps(), []);

  const isEmpty = itemId ? !item : !text;
  const showsBar = attachment.isOffered && Boolean(itemId);
  const showsAddButton = attachment.isOffered && !itemId;
  return (
    <Box sx={fullHeight ? FULL_HEIGHT_COLUMN : COLUMN}>
      <Hotkeys
        preventDefault
        keyName="cmd+enter,ctrl+enter"
        filter={({ target }) => target === input.current}
        onKeyDown={() => sendButton.current?.click()}
      />
      <TextField
        multiline
        fullWidth
        value={text}
        placeholder={placeholder}
        minRows={rows}
        maxRows={rowsMax}
        autoFocus={autoFocus}
        inputRef={input}
        onChange={({ target }) => draft.type(target.value)}
        onFocus={onFocus}
        onBlur={onBlur}
        sx={[TEXT_BOX, showsBar && WITH_BAR, fullHeight && FULL_HEIGHT_TEXT_BOX]}
        slotProps={{
          htmlInput: {
            dir: 'auto',
            'aria-label': placeholder ?? t('sendMessagePlaceholder'),
            'data-testid': ':messageTextBox',
          },
          input: {
            startAdornment: showsBar && (
              <AttachmentBar
                item={item}
                onEdit={attachment.edit}
                onDelete={attachment.askToDelete}
              />
            ),
            endAdornment: showsAddButton && <AddAttachmentButton onClick={onAdd} />,
          },
        }}
      />
      <ComposerSendRow
        sendMessage={onSend}
        getBasicMessageProps={readMessageProps}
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
const FULL_HEIGHT_COLUMN = { ...COLUMN, height: '100%', minHeight: 0 } as const;

const TEXT_BOX = {
  '& .MuiInputBase-root': { alignItems: 'flex-start', p: 0, overflow: 'hidden' },
  '& textarea': { m: 1.5, [LOW_SCREEN]: { my: 1 } },
} as const;

const WITH_BAR = {
  '& .MuiInputBase-root': { flexDirection: 'column', alignItems: 'stretch' },
  '& textarea': { width: 'auto' },
} as const;

const FULL_HEIGHT_TEXT_BOX = {
  flex: 1,
  minHeight: 0,
  '& .MuiInputBase-root': { flex: 1, minHeight: 0 },
  // MUI sizes the element to its text, in its `style`.
  '& textarea:not([aria-hidden])': {
    flex: 1,
    alignSelf: 'stretch',
    height: 'auto !important',
    overflow: 'auto !important',
  },
} as const;
