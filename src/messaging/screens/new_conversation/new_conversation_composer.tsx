/*
 * Puts together the screen for a new conversation: recipients, group settings, first message and
 * the class dialog. It is built in three steps: a signed-in person is required, then their
 * recipients must be restored, and only then do the fields mount. Recipients come from a shared
 * draft store, and the label and reply mode from useGroupSettings. Their number and kind decide
 * which settings show and what is sent. While a phone's keyboard is up, the focused field decides
 * which parts stay visible.
 */
import { mdiAccountMultiplePlus } from '@mdi/js';
import Typography from '@mui/material/Typography';
import { useState } from 'react';
import { useMobileKeyboard } from '../../../services/host_keyboard';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { CoreButton } from '../../../web_kit/controls/core_button';
import { PathIcon } from '../../../web_kit/path_icon';
import { useIsWide } from '../../../web_kit/theme/use_is_wide';
import type { PersonRecord } from '../../../webapp/session/auth/records';
import { useAuth } from '../../../webapp/session/auth/use_auth';
import { isOrgAdmin, isTeacher } from '../../../webapp/session/auth/user_roles';
import { NestedRoute, useHistory } from '../../../webapp/session/routes/router';
import { useDialogRoute } from '../../../webapp/widgets/use_dialog_route';
import { DRAFT_CONVERSATION_ID } from '../../core/conversations';
import { useDraftConversationRecipients } from '../../core/drafts/new_conversation_recipients';
import type { Item } from '../../core/records';
import { useMessagingActions } from '../../core/use_messaging';
import { MessageComposer } from '../composer/message_composer';
import { openStartedConversation } from '../conversation_routes';
import { ConversationGroupsDirectoryDialog } from './directory/conversation_groups_directory_dialog';
import { GroupSettings, useGroupSettings } from './group_settings';
import { RecipientsField } from './recipients/recipients_field';
import { useRestoredRecipients } from './recipients/use_restored_recipients';

/**
 * Used both to open the dialog's route and to match it below; the two must agree or the dialog
 * would not appear.
 */
const GROUPS_SEGMENT = 'groups';
const COMPOSER_ROWS = 2;

type Field = 'search' | 'label' | 'composer';

/** Gathers recipients and a first message, and starts the conversation. All of it is kept as a draft. */
export default function NewConversationComposer() {
  const [{ user }] = useAuth();
  // The key remounts everything for another person. The settings are read only at mount, so
  // without it they would stay those of the person before.
  return user && <RestoredConversation key={user.person_id} user={user} />;
}

function RestoredConversation({ user }: { user: PersonRecord }) {
  // The fields wait until the hook's result is truthy, so they do not mount before the restored
  // recipients are in place.
  return useRestoredRecipients(user.person_id) && <NewConversation user={user} />;
}

function NewConversation({ user }: { user: PersonRecord }) {
  const { t } = useTranslation('messaging');
  const history = useHistory();
  const isWide = useIsWide();
  const groupsDialog = useDialogRoute(GROUPS_SEGMENT);
  const { createDraftConversation, startConversationFromDraft } = useMessagingActions();
  const [{ personRecipients, classRoleKeyRecipients }, recipients] =
    useDraftConversationRecipients();
  // Held here rather than in GroupSettings, which is unmounted while another field has the phone's
  // keyboard.
  const settings = useGroupSettings(user.person_id);

  // Each class and role pair counts as one: a class chosen with 2 roles adds 2.
  const recipientCount = personRecipients.length + classRoleKeyRecipients.length;
  // One class role is a group even when it is the only recipient, while people make a group from
  // the second on.
  const isGroup = classRoleKeyRecipients.length > 0 || personRecipients.length > 1;
  const canConfigureGroup = isTeacher(user) || isOrgAdmin(user);
  const hasGroupSettings = isGroup && canConfigureGroup;
  // Once true, it stays true while this is mounted, so the button does not jump back when
  // recipients are removed.
  const [hasHadSeveralRecipients, setHasHadSeveralRecipients] = useState(false);
  // React allows setting state during render under a condition that then turns false. It renders
  // again at once, before the children, so the old layout is not shown.
  if (recipientCount > 1 && !hasHadSeveralRecipients) setHasHadSeveralRecipients(true);
  const isButtonInHeading = !isWide || hasHadSeveralRecipients;

  // The phone's keyboard leaves room only for the field that is typed in, and what belongs to it.
  const [{ mobileKeyboardHeight }] = useMobileKeyboard();
  const [focused, setFocused] = useState<Field>();
  // Without a phone keyboard this is undefined whatever has focus, and nothing is hidden.
  const typingIn = mobileKeyboardHeight > 0 ? focused : undefined;
  const blur = () => setFocused(undefined);

  // Creates the draft first, because the start call is given no recipients or label of its own.
  // Resolves to true when the resulting state carries no creation error.
  async function send(text: string, item?: Item): Promise<boolean> {
    // A label typed for a group is left out if the recipients have since come down to one person,
    // though it stays in the draft.
    const label = hasGroupSettings ? settings.label : undefined;
    createDraftConversation(personRecipients, recipients.generateClassRoleKeyApiPayload(), label);
    // Only an explicit 'true' closes the conversation; an undecided mode counts as open here, and
    // the composer is told of the missing choice.
    const isClosedToGroup = hasGroupSettings && settings.mode === 'true';
    const onStarted = (startedId: string) =>
      openStartedConversation(history, startedId, DRAFT_CONVERSATION_ID);
    const owner = { personId: user.person_id };
    const state = await startConversationFromDraft(text, item, isClosedToGroup, onStarted, owner);
    return !state.conversationCreationRequestState.error;
  }

  // One element for two possible places. `isButtonInHeading` picks exactly one of them.
  const addClassesButton = (
    <CoreButton
      data-testid=":showDirectoryButton"
      instrument="addClasses"
      variant="outlined"
      size={isButtonInHeading ? 'small' : 'large'}
      startIcon={<PathIcon path={mdiAccountMultiplePlus} />}
      sx={{ flex: 'none' }}
      onClick={groupsDialog.open}
    >
      {t('addGroups')}
    </CoreButton>
  );

  // Most parts are hidden by style and stay mounted, so their fields keep their state. With the
  // keyboard up, typing the label leaves the settings and the composer; typing the message leaves
  // the composer alone; searching leaves the recipients, and on a wide screen the composer too.
  return (
    <Box data-testid=":newConversation" sx={COLUMN}>
      <Box sx={HEADING_LINE} style={hiddenIf(typingIn !== undefined)}>
        <Typography component="h2" sx={{ fontWeight: 700 }}>
          {t('toHeader')}
        </Typography>
        {canConfigureGroup && isButtonInHeading && addClassesButton}
      </Box>
      <Box
        sx={{ alignItems: 'center', gap: 1.5 }}
        style={hiddenIf(typingIn === 'label' || typingIn === 'composer')}
      >
        <RecipientsField
          user={user}
          keyboardHeight={mobileKeyboardHeight}
          onFocus={() => setFocused('search')}
          onBlur={blur}
        />
        {canConfigureGroup && !isButtonInHeading && (
          <>
            <Typography>{t('or')}</Typography>
            {addClassesButton}
          </>
        )}
      </Box>
      {hasGroupSettings && typingIn !== 'search' && typingIn !== 'composer' && (
        <GroupSettings
          settings={settings}
          showsLabelHeadings={typingIn !== 'label'}
          onLabelFocus={() => setFocused('label')}
          onLabelBlur={blur}
        />
      )}
      <Box sx={COMPOSER} style={hiddenIf(typingIn === 'search' && !isWide)}>
        <MessageComposer
          fullHeight
          rows={COMPOSER_ROWS}
          placeholder={t('typeYourFirstMessage')}
          isSendButtonDisabled={recipientCount === 0}
          missingChoice={hasGroupSettings && !settings.mode ? t('recipientsCan') : undefined}
          sendMessage={send}
          onFocus={() => setFocused('composer')}
          onBlur={blur}
        />
      </Box>
      <NestedRoute pathSuffix={`/${GROUPS_SEGMENT}`}>
        <ConversationGroupsDirectoryDialog
          onChooseClasses={(keys) => {
            // The recipients are stored before the route changes, so they are in the field when
            // the dialog goes.
            recipients.addClassRoleKeys(keys);
            groupsDialog.close();
          }}
          onClose={groupsDialog.close}
        />
      </NestedRoute>
    </Box>
  );
}

/**
 * An inline style wins over the display that `sx` sets by class; undefined leaves that one in
 * force.
 */
const hiddenIf = (isHidden: boolean) => (isHidden ? { display: 'none' } : undefined);

const COLUMN = {
  flex: 'none',
  height: '100%',
  flexDirection: 'column',
  gap: 1.5,
  boxSizing: 'border-box',
  p: 2,
  overflowY: 'auto',
} as const;

const HEADING_LINE = { alignItems: 'center', justifyContent: 'space-between', mb: -0.5 };

/** Where the rest leaves less than its text, attachment and button need, the column scrolls. */
const COMPOSER = { display: 'grid', flex: '1 0 auto', gridTemplate: 'minmax(120px, 1fr) / 100%' };
