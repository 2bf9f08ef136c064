/*
 * Holds and shows the two settings of a group conversation: its label and who may see the replies.
 * The hook reads both from the draft storage once, then keeps them in state and writes every
 * change to both places. The component only displays them and passes changes back. The two are
 * separate so that the caller can take the fields off the screen without losing the values, and
 * can read them when it sends.
 */
import FormControlLabel from '@mui/material/FormControlLabel';
import RadioGroup from '@mui/material/RadioGroup';
import TextField from '@mui/material/TextField';
import Typography from '@mui/material/Typography';
import { useId, useState } from 'react';
import { useTracking } from '../../../services/analytics/tracking';
import { useTranslation } from '../../../services/texts/i18n';
import { CoreRadio } from '../../../web_kit/controls/core_radio';
import { useIsWide } from '../../../web_kit/theme/use_is_wide';
import { DraftStorageKey, readDraftField, writeDraftField } from '../../core/drafts/draft_storage';

const { CONVERSATION_LABEL, IS_CLOSED_CONVERSATION } = DraftStorageKey;

/**
 * Limits what is typed into the field; a label restored from the draft is not cut to it.
 */
const MAX_LABEL_LENGTH = 60;

/** The value says whether the conversation is closed: then recipients answer only its author. */
const REPLY_MODES = [
  { value: 'true', textKey: 'recipientsCanOnlyRespondToMe', hintKey: 'similarToBcc' },
  { value: 'false', textKey: 'recipientsCanRespondToAll', hintKey: 'similarToGroup' },
] as const;

/**
 * Comes to 'true' | 'false'. These are strings because they serve as radio values and are compared
 * with stored text.
 */
type ReplyMode = (typeof REPLY_MODES)[number]['value'];

/** The label and the reply mode of the person's draft. The person must not change. */
export function useGroupSettings(personId: string) {
  // A missing field becomes an empty string, and a stored boolean becomes the text that the modes
  // are compared with.
  const read = (field: DraftStorageKey) => String(readDraftField(field, personId) ?? '');
  const [label, setLabel] = useState(() => read(CONVERSATION_LABEL));
  // With nothing stored, or a value that is neither of the two, the mode is undefined: no reply
  // mode is chosen for the person.
  const [mode, setMode] = useState(
    () => REPLY_MODES.find(({ value }) => value === read(IS_CLOSED_CONVERSATION))?.value,
  );
  return {
    label,
    // Writes at each change rather than on blur, so the draft has the latest text even if the
    // field goes away while focused.
    changeLabel(typed: string) {
      setLabel(typed);
      writeDraftField(CONVERSATION_LABEL, typed, personId);
    },
    mode,
    chooseMode(chosen: ReplyMode) {
      setMode(chosen);
      writeDraftField(IS_CLOSED_CONVERSATION, chosen, personId);
    },
  };
}

interface GroupSettingsProps {
  /**
   * The caller must own this state, since this component may be unmounted between edits.
   */
  settings: ReturnType<typeof useGroupSettings>;
  /**
   * Hides the headings only. The input stays mounted and keeps its focus, and its `aria-label`
   * still names it.
   */
  showsLabelHeadings: boolean;
  onLabelFocus(): void;
  onLabelBlur(): void;
}

export function GroupSettings({
  settings,
  showsLabelHeadings,
  onLabelFocus,
  onLabelBlur,
}: GroupSettingsProps) {
  const { t } = useTranslation('messaging');
  const { trackEvent } = useTracking();
  const isWide = useIsWide();
  const modeHeadingId = useId();
  // An undecided mode goes to the radio group as an empty string. With undefined it would start
  // uncontrolled and change over at the first choice, which React components do not support.
  return (
    <>
      <div>
        <div hidden={!showsLabelHeadings} style={{ marginBottom: 4 }}>
          <Typography component="h2" sx={HEADING}>
            {t('conversationLabel.command')}
            {isWide && (
              <span style={{ fontWeight: 400 }}> {t('conversationLabel.commandOptional')}</span>
            )}
          </Typography>
          {isWide && (
            <Typography variant="body2" color="textSecondary">
              {t('conversationLabel.visible')}
            </Typography>
          )}
        </div>
        <TextField
          fullWidth
          size="small"
          value={settings.label}
          placeholder={t('conversationLabel.suggestion')}
          slotProps={{
            htmlInput: {
              dir: 'auto',
              maxLength: MAX_LABEL_LENGTH,
              style: { textOverflow: 'ellipsis' },
              'aria-label': t('conversationLabel.command'),
              'data-testid': ':conversationLabelInput',
            },
          }}
          onChange={({ target }) => settings.changeLabel(target.value)}
          onFocus={onLabelFocus}
          onBlur={onLabelBlur}
        />
      </div>
      <div>
        <Typography id={modeHeadingId} component="h2" sx={HEADING}>
          {t('recipientsCan')}
        </Typography>
        <RadioGroup aria-labelledby={modeHeadingId} value={settings.mode ?? ''}>
          {REPLY_MODES.map(({ value, textKey, hintKey }) => (
            <FormControlLabel
              key={value}
              value={value}
              data-testid=":replyModeChoice"
              control={<CoreRadio />}
              label={
                <>
                  {t(textKey)}
                  {isWide && <b> {t(hintKey)}</b>}
                </>
              }
              onChange={() => {
                // The event carries the text 'true' or 'false', not a boolean.
                trackEvent('setConversationResponseType', { isClosedConversation: value });
                settings.chooseMode(value);
              }}
            />
          ))}
        </RadioGroup>
      </div>
    </>
  );
}

const HEADING = { fontWeight: 700 };
