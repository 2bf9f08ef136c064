/** The ways in which a teacher sees an activity as a pupil does, each in a tab of its own. */

import DialogTitle from '@mui/material/DialogTitle';
import List from '@mui/material/List';
import ListItemButton from '@mui/material/ListItemButton';
import { useState } from 'react';
import { useTracking } from '../../../services/analytics/tracking';
import { useTranslation } from '../../../services/texts/i18n';
import { CoreButton } from '../../../web_kit/controls/core_button';
import { Dialog, type DialogProps } from '../../../web_kit/dialog';
import { PersonAvatar } from '../../frame/person_avatar';
import type { PostRecord } from '../../posts/post_record';
import type { PersonRecord } from '../../session/auth/records';
import { useClassInfo } from '../../session/auth/use_auth';
import { setQueryParam } from '../../session/routes/url_utils';
import { VIEW_LOGGED_OUT_PARAM } from '../use_view_as_logged_out';

/**
 * The new tab gets the address of this page with one query parameter set, so it shows the same
 * activity in another role. `window.open` returns null if the browser blocks the tab, hence the
 * `?.`.
 */
function openThisPageInNewTab(key: string, value: string): void {
  window.open(setQueryParam(window.location, key, value), '_blank')?.focus();
}

/**
 * Gives an empty list while the class info or its students are missing, so callers can go through
 * it without a check. That list is a new array at each render and would set off an effect that
 * depends on it.
 */
export function useStudentsOf({ class_id }: PostRecord): PersonRecord[] {
  return useClassInfo(class_id).classInfo?.students?.objects ?? [];
}

/** A shared activity is seen as a visitor, any other as one of the class's pupils. */
export function useViewAsStudent(activity: PostRecord) {
  // Needed only for the chooser, but hooks can't be called under a condition, so it is read for a
  // shared activity as well.
  const students = useStudentsOf(activity);
  const [isChoosing, setChoosing] = useState(false);
  return {
    viewAsStudent() {
      // With a short code such as "a1B2c3" a tab opens at once with the parameter set to "1". With
      // null or an empty code the chooser opens, and the tab follows from the choice there.
      if (activity.short_code) openThisPageInNewTab(VIEW_LOGGED_OUT_PARAM, '1');
      else setChoosing(true);
    },
    chooser: (
      <ChooseStudentDialog
        open={isChoosing}
        students={students}
        onClose={() => setChoosing(false)}
      />
    ),
  };
}

/**
 * The caller passes the tracking name along with the handler. The owner's bar sends
 * "clickViewAsStudent" and `ViewAsStudentButton` sends "clickViewAsAStudent", so the two can be
 * told apart.
 */
export function StudentViewBarButton(props: { instrument: string; onClick(): void }) {
  const { t } = useTranslation('common');
  return (
    <CoreButton
      color="inherit"
      data-testid=":viewAsStudentButton"
      // On a phone it takes two lines, and leaves the bar room for a name.
      sx={{ flexShrink: 0, maxWidth: { xs: 104, sm: 'none' }, lineHeight: 1.2, minHeight: 44 }}
      {...props}
    >
      {t('enterViewAsStudent')}
    </CoreButton>
  );
}

/**
 * Asks for a pupil at each click, whether or not the activity is shared, and keeps its own flag
 * for the dialog. Without students the dialog opens with an empty list.
 */
export function ViewAsStudentButton({ students = [] }: { students?: PersonRecord[] }) {
  const [isChoosing, setChoosing] = useState(false);
  return (
    <>
      <StudentViewBarButton instrument="clickViewAsAStudent" onClick={() => setChoosing(true)} />
      <ChooseStudentDialog
        open={isChoosing}
        students={students}
        onClose={() => setChoosing(false)}
      />
    </>
  );
}

/** @public */
export function ChooseStudentDialog({
  students,
  ...props
}: DialogProps & { students: PersonRecord[] }) {
  // A choice opens a tab but does not close the dialog, so several pupils can be opened one after
  // the other.
  const { t } = useTranslation('common');
  // Wraps the click handler of each row, since a plain `ListItemButton` has no `instrument` prop
  // as `CoreButton` does.
  const { instrument } = useTracking();
  return (
    <Dialog fullWidth maxWidth="sm" pageTitle={t('selectStudentTitle')} {...props}>
      <DialogTitle>{t('selectStudentTitle')}</DialogTitle>
      <List component="div" sx={{ paddingTop: 0 }}>
        {students.map((student) => (
          <ListItemButton
            key={student.person_id}
            data-testid=":chooseStudentButton"
            sx={{ gap: 2, paddingX: 3 }}
            onClick={instrument('chooseSwitchUser', () =>
              openThisPageInNewTab('switchUserId', student.person_id),
            )}
          >
            <PersonAvatar person={student} imageOnly />
            {student.display_name}
          </ListItemButton>
        ))}
      </List>
    </Dialog>
  );
}
