/*
 * Lets a person choose roles and classes, and hands back every pairing of the two. Mounting it
 * starts the load of the directory; until that is ready a spinner stands in for the list and the
 * filter is disabled. The loaded classes pass through the filter to the list, while the ticks are
 * kept apart from it, so classes ticked under several filters are added together. A failed load
 * raises an alert, closes the dialog and draws nothing more.
 */
import Divider from '@mui/material/Divider';
import NativeSelect from '@mui/material/NativeSelect';
import Typography from '@mui/material/Typography';
import useMediaQuery from '@mui/material/useMediaQuery';
import { useEffect, useEffectEvent, useId, useMemo, useState } from 'react';
import { trackScreen, useTracking } from '../../../../services/analytics/tracking';
import { useTranslation } from '../../../../services/texts/i18n';
import { useNewFailureAlert } from '../../../../web_kit/alerts/use_new_failure_alert';
import { Box } from '../../../../web_kit/box';
import { CoreButton } from '../../../../web_kit/controls/core_button';
import { Dialog, type DialogProps } from '../../../../web_kit/dialog';
import { LOW_SCREEN } from '../../../../web_kit/theme/low_screen';
import { useIsWide } from '../../../../web_kit/theme/use_is_wide';
import type { PersonRecord } from '../../../../webapp/session/auth/records';
import { useAuth } from '../../../../webapp/session/auth/use_auth';
import { CenteredSpinner } from '../../../../webapp/widgets/centered_spinner';
import type { ClassRoleKey } from '../../../core/drafts/new_conversation_recipients';
import type { ClassRole } from '../../../core/records';
import { DialogHeader } from '../../dialog_header';
import { AudienceChoices } from './audience_choices';
import { useConversationClassDirectory } from './class_directory';
import { filterClasses, filterOptionsOf, firstFilterOf, type QueryFilter } from './class_filters';
import { ClassList } from './class_list';
import { useClassSelection } from './use_class_selection';

interface GroupsDialogProps extends Omit<DialogProps, 'open' | 'onClose'> {
  /** Gets one key for each chosen class and role. */
  onChooseClasses(keys: ClassRoleKey[]): void;
  /**
   * Called when the person closes the dialog, and also when the directory fails to load.
   */
  onClose(): void;
}

/** Chooses whole classes, by role, as recipients. It is open for as long as it is mounted. */
export const ConversationGroupsDirectoryDialog = trackScreen('conversationGroupsDirectoryDialog')(
  function ConversationGroupsDirectoryDialog(props: GroupsDialogProps) {
    const [{ user }] = useAuth();
    // Without a signed-in person nothing is drawn, so the inner dialog can count on a user.
    return user && <GroupsDialog user={user} {...props} />;
  },
);

/** The directory, loaded when it is first needed. A load that fails is alerted. */
function useLoadedDirectory(user: PersonRecord, onFailure: () => void) {
  const { t } = useTranslation('common');
  const [{ requestState, allClasses }, { loadClassDirectory }] = useConversationClassDirectory();
  useEffect(() => {
    // Runs at each mount. If the store still holds the list, this ends without a request.
    loadClassDirectory(user);
  }, [loadClassDirectory, user]);

  // By then the dialog has gone back: a step of the button's own would leave the new conversation.
  const goBackButton = { id: 'cancel', label: t('goBackButtonTitle'), color: 'primary' } as const;
  // When the error suggests a logout, no buttons are passed and the choice is left to the alert
  // hook. Otherwise the alert gets the single button above.
  const needsSignIn = requestState.error?.suggestedAction === 'logout';
  const hasFailed = useNewFailureAlert(
    'pageLoad',
    requestState,
    needsSignIn ? undefined : [goBackButton],
  );
  // The effect below sees the latest callback without depending on it, so a new `onClose` from the
  // parent's next render does not report the same failure twice.
  const reportFailure = useEffectEvent(onFailure);
  useEffect(() => {
    if (hasFailed) reportFailure();
  }, [hasFailed]);

  // Both parts matter: before the load begins nothing is loading yet, but there is no list either.
  // After a failure it stays false.
  return { allClasses, hasFailed, isReady: Boolean(allClasses) && !requestState.isLoading };
}

function GroupsDialog({
  user,
  onChooseClasses,
  onClose,
  ...dialog
}: GroupsDialogProps & { user: PersonRecord }) {
  const { t } = useTranslation('messaging');
  const { trackEvent } = useTracking();
  const titleId = useId();
  const isWide = useIsWide();
  // `noSsr` makes the first render use the real match, so the dialog does not open in one layout
  // and jump to the other.
  const isFullScreen = useMediaQuery(LOW_SCREEN, { noSsr: true }) || !isWide;
  const { allClasses, hasFailed, isReady } = useLoadedDirectory(user, onClose);
  const [roles, setRoles] = useState<ClassRole[]>([]);
  const [selected, setChecked] = useClassSelection();
  // Only the first render picks the default; after that the filter is the person's choice.
  const [filter, setFilter] = useState(() => firstFilterOf(user));

  // Keeps the filtered array the same while roles or ticks change, so the classes are not filtered
  // again at each tick.
  const visible = useMemo(
    () => filterClasses(allClasses ?? [], filter, user),
    [allClasses, filter, user],
  );
  // Looks only at the classes the filter shows. With 2 of 3 ticked the button ticks all 3; with 3
  // of 3 it unticks them, and ticks hidden by the filter are untouched. An empty list would count
  // as all selected, but the button is not drawn then.
  const areAllSelected = visible.every(({ id }) => selected.has(id));
  const selectAllMode = areAllSelected ? 'unselectAll' : 'selectAll';
  // Counts pairs, not classes: 2 roles and 3 classes make 6. It is 0 while either is missing,
  // which disables the add button.
  const count = roles.length * selected.size;

  // Goes class by class in the order of ticking, each with every chosen role, and includes classes
  // that the present filter hides.
  const addSelected = () =>
    onChooseClasses(
      [...selected.values()].flatMap((classFilter) => roles.map((role) => ({ classFilter, role }))),
    );

  // This return must stay below the hooks, which have to run in the same order at every render.
  if (hasFailed) return null;
  // The remaining props are spread last and win over the defaults set here; their type leaves out
  // `open` and `onClose`.
  return (
    <Dialog
      open
      fullWidth
      maxWidth="md"
      fullScreen={isFullScreen}
      pageTitle={t('addClassesTitle')}
      aria-labelledby={titleId}
      slotProps={{ paper: { sx: isFullScreen ? null : { height: '85vh' } } }}
      onClose={() => onClose()}
      {...dialog}
    >
      <DialogHeader titleId={titleId} title={t('addClassesTitle')} onClose={onClose} />
      <Box sx={{ flex: 1, minHeight: 0, flexDirection: 'column', overflowY: 'auto' }}>
        <Typography component="h3" sx={{ ...STEP, px: 2, pt: 1.5 }}>
          {t('selectAudienceStep')}
        </Typography>
        <AudienceChoices roles={roles} isReady={isReady} onChange={setRoles} />
        <Divider sx={{ my: 1 }} />
        <Box sx={{ alignItems: 'center', justifyContent: 'space-between', gap: 2, px: 2 }}>
          <Typography component="h3" sx={STEP}>
            {t('selectClassesStep')}
          </Typography>
          <NativeSelect
            value={filter}
            disabled={!isReady}
            data-testid=":classFilter"
            inputProps={{ 'aria-label': t('selectClassesStep') }}
            onChange={({ target }) => {
              trackEvent('selectClassGradesFilter', { filter: target.value });
              // The cast rests on the options below, whose values all come from filterOptionsOf.
              setFilter(target.value as QueryFilter);
            }}
          >
            {filterOptionsOf(t, user).map(({ queryFilter, displayText }) => (
              <option key={queryFilter} value={queryFilter}>
                {displayText}
              </option>
            ))}
          </NativeSelect>
        </Box>
        {visible.length > 0 && (
          <CoreButton
            data-testid=":selectAllClassesButton"
            instrument="clickUpdateAllClassSelection"
            eventProperties={{ mode: selectAllMode }}
            sx={{ flex: 'none', alignSelf: 'flex-start', mx: 1 }}
            onClick={() => setChecked(visible, !areAllSelected)}
          >
            {t(selectAllMode)}
          </CoreButton>
        )}
        {!isReady ? (
          <CenteredSpinner />
        ) : visible.length > 0 ? (
          // Each filter's list begins at its top.
          <ClassList key={filter} classes={visible} selected={selected} setChecked={setChecked} />
        ) : (
          <Typography color="textSecondary" sx={{ m: 'auto', p: 2 }}>
            {t('common:noResults')}
          </Typography>
        )}
      </Box>
      <Box sx={FOOTER}>
        <Typography role="status" data-testid=":groupSelectedCount">
          {t('groupSelectedCount', { count })}
        </Typography>
        <CoreButton
          variant="contained"
          data-testid=":addSelectedGroupsButton"
          instrument="clickAddSelectedGroups"
          disabled={count === 0}
          onClick={addSelected}
        >
          {t('addSelectedGroups')}
        </CoreButton>
      </Box>
    </Dialog>
  );
}

const STEP = { fontWeight: 700 };

/**
 * The footer stands outside the scrolling box, so the count and the button stay in view.
 */
const FOOTER = {
  alignItems: 'center',
  justifyContent: 'flex-end',
  gap: 2,
  px: 2,
  py: 1.5,
  borderTop: 1,
  borderColor: 'divider',
  [LOW_SCREEN]: { py: 0.5 },
} as const;
