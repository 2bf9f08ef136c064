/*
 * Gives the owner of an activity a bar button for seeing it as a pupil, and the instructions for
 * getting pupils to it. Both parts rely on `useViewAsStudent`, which returns an action together
 * with a dialog. The dialog has to be rendered as well, or the action would show nothing for an
 * unshared activity. The instructions also run the request that enables sharing and, once it
 * brings a short code, go to the activity's new address.
 */
import { useState } from 'react';
import { useApiPostWithAlert } from '../../../services/alerting_requests';
import { useTranslation } from '../../../services/texts/i18n';
import { CloseDialogButton } from '../../../web_kit/controls/close_dialog_button';
import { Dialog } from '../../../web_kit/dialog';
import { activityPath, type PostRecord } from '../../posts/post_record';
import { Redirect, useParams } from '../../session/routes/router';
import { HowToCard } from './how_to_card';
import {
  StudentViewBarButton,
  useStudentsOf,
  useViewAsStudent,
  ViewAsStudentButton,
} from './student_view';

/**
 * With a class the owner always picks one of its pupils, even if the activity is shared too.
 * Without one the hook decides. Both hooks run before the early return, because React needs the
 * same hooks in the same order at each render.
 */
export function OwnerBarButton({ activity }: { activity: PostRecord }) {
  const students = useStudentsOf(activity);
  const { viewAsStudent, chooser } = useViewAsStudent(activity);
  if (activity.class_id) return <ViewAsStudentButton students={students} />;
  return (
    <>
      <StudentViewBarButton instrument="clickViewAsStudent" onClick={viewAsStudent} />
      {chooser}
    </>
  );
}

/** How pupils get to the activity, with the dialogs that this opens. */
export function OwnerInstructions({
  activityId,
  activity,
}: {
  activityId: string;
  activity: PostRecord;
}) {
  const { t } = useTranslation('common');
  const { activityShortCode } = useParams();
  const { viewAsStudent, chooser } = useViewAsStudent(activity);
  // Opens the dialog that shows the pupils' card in large.
  const [isShowingToStudents, setShowingToStudents] = useState(false);
  const close = () => setShowingToStudents(false);
  const sharing = useApiPostWithAlert<{ updated_post?: PostRecord }>(
    '/api/falvendo/post/share/enable',
    { post_id: activityId },
  );

  const shared = sharing.data?.result?.updated_post;
  // A page opened by its short code is already at the right address. Without the first check it
  // would redirect to itself at each render after the answer.
  if (!activityShortCode && shared?.short_code) return <Redirect to={activityPath(shared)} />;
  return (
    <>
      <HowToCard
        activityPost={activity}
        mode="teacherInstructions"
        isRunningEnableSharingRequest={sharing.isLoading}
        onClickEnableSharing={() => sharing.run()}
        onClickShowStudentInstructions={() => setShowingToStudents(true)}
        onClickViewAsStudent={viewAsStudent}
      />
      <Dialog
        open={isShowingToStudents}
        fullWidth
        maxWidth="xl"
        pageTitle={t('activityPageTeacherInstructionsTitle')}
        slotProps={{ paper: { 'aria-label': t('activityPageStudentInstructionsTitle') } }}
        onClose={close}
      >
        <div style={{ position: 'absolute', right: 4, top: 4 }}>
          <CloseDialogButton onClose={close} />
        </div>
        <div>
          <HowToCard activityPost={activity} mode="studentInstructions" />
        </div>
      </Dialog>
      {chooser}
    </>
  );
}
