/*
 * Draws the Send button and, beside it, the choice that still holds the message back. The composer
 * decides when the button is disabled and supplies both the event's properties and the sending
 * itself.
 */
import { mdiSend } from '@mdi/js';
import Typography from '@mui/material/Typography';
import type { Ref } from 'react';
import { useTracking } from '../../../services/analytics/tracking';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { CoreButton } from '../../../web_kit/controls/core_button';
import { PathIcon } from '../../../web_kit/path_icon';
import { LOW_SCREEN } from '../../../web_kit/theme/low_screen';

interface ComposerSendRowProps {
  sendMessage(): void;
  /** The properties of the usage event. */
  getBasicMessageProps(): Record<string, unknown>;
  /**
   * Stands apart from `missingChoice`, as an empty draft disables the button without any choice
   * being named.
   */
  isSendButtonDisabled: boolean;
  /** What the user has to choose before they can send. */
  missingChoice?: string;
  /**
   * The composer clicks the button through this for its hotkey, so that keys also send the event
   * and do nothing while it is disabled.
   */
  buttonRef: Ref<HTMLButtonElement>;
}

export function ComposerSendRow({
  sendMessage,
  getBasicMessageProps,
  isSendButtonDisabled,
  missingChoice,
  buttonRef,
}: ComposerSendRowProps) {
  const { t } = useTranslation('messaging');
  const { trackEvent } = useTracking();
  // The status element stays when it is empty, so that screen readers notice a text that appears
  // in it.
  return (
    <Box sx={ROW}>
      <Typography role="status" variant="body2" color="error">
        {missingChoice && `${missingChoice} …`}
      </Typography>
      <CoreButton
        ref={buttonRef}
        data-testid=":sendButton"
        variant="contained"
        startIcon={<PathIcon path={mdiSend} />}
        disabled={isSendButtonDisabled}
        onClick={() => {
          // Must come before sending, which empties the box at once: for "Hello" the text length
          // would be 0 instead of 5.
          trackEvent('send', getBasicMessageProps());
          sendMessage();
        }}
        sx={{ flex: 'none' }}
      >
        {t('send')}
      </CoreButton>
    </Box>
  );
}

/** On a low screen it stands beside the text, and is no wider than the button. */
const ROW = {
  flex: 'none',
  alignSelf: 'flex-end',
  alignItems: 'center',
  gap: 1.5,
  [LOW_SCREEN]: { flexDirection: 'column', width: 'min-content', gap: 0.5 },
} as const;
