/*
 * Creates a class from a name and a grade level and, if it was opened from an activity, can pass
 * that activity along with the request. Submitting only starts the request. The answer comes back
 * through `data`, and an effect then adds the class to the signed-in user's list and moves on to
 * the class's page. The dialog does not call `onClose` on success, as the change of page takes its
 * place.
 */
import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';
import FormControlLabel from '@mui/material/FormControlLabel';
import TextField from '@mui/material/TextField';
import { useEffect, useState } from 'react';
import { useApiPostWithAlert } from '../../../services/alerting_requests';
import { trackScreen } from '../../../services/analytics/tracking';
import { useTranslation } from '../../../services/texts/i18n';
import { CoreCheckbox } from '../../../web_kit/controls/core_checkbox';
import { MenuItem } from '../../../web_kit/controls/menu_item';
import { Dialog, type DialogProps } from '../../../web_kit/dialog';
import { activityPath, type PostRecord } from '../../posts/post_record';
import type { ClassRecord } from '../../session/auth/records';
import { useAuth } from '../../session/auth/use_auth';
import { classPath } from '../../session/routes/class_path';
import { useHistory } from '../../session/routes/router';
import { GradeLevel } from '../../session/shared_enums';
import { isFilled } from '../../sign_in/field_rules';
import { FormColumn, FormField, SubmitButton } from '../../sign_in/form_parts';
import { useForm } from '../../sign_in/use_form';

/**
 * `OTHER` is taken out and put back at the end, so it is the last choice wherever the enum has it.
 */
const { OTHER, ...SCHOOL_YEARS } = GradeLevel;
const GRADE_LEVELS = [...Object.values(SCHOOL_YEARS), OTHER];

interface CreateClassDialogProps extends DialogProps {
  /** Its respondents and their work can become the new class's. */
  fromActivity?: PostRecord;
}

export const CreateClassDialog = trackScreen('createClassDialog')(function CreateClassDialog({
  fromActivity,
  onClose,
  ...props
}: CreateClassDialogProps) {
  // The second namespace holds the names of the grade levels, which are looked up below with the
  // `gradeLevels:` prefix.
  const { t } = useTranslation(['common', 'gradeLevels']);
  const [{ user, authUser }, { addNewClass }] = useAuth();
  // An empty list counts as a list. Only where `teaches` is undefined, or there is no `authUser`,
  // is the new class not added.
  const hasClassList = authUser?.teaches !== undefined;
  const history = useHistory();
  // Starts ticked, and stays true when there is no activity and so no checkbox. That does no harm,
  // as `fromActivity?.post_id` is then undefined anyway.
  const [usesActivity, setUsesActivity] = useState(true);
  const { field, isValid, submitting } = useForm(
    { class_name: isFilled, grade_level: isFilled },
    {
      class_name: t('createClassDefaultClassName', { teacherName: user?.display_name }),
      grade_level: GradeLevel.FIRST,
    },
  );
  const { run, data, isLoading } = useApiPostWithAlert<{ class: ClassRecord }>(
    '/api/falvendo/class/create',
  );

  // Stays undefined until an answer brings a class, so a failed request leaves the form open with
  // its values for another try.
  const created = data?.result?.class;
  useEffect(() => {
    if (!created) return;
    if (hasClassList) addNewClass(created);
    // This depends on the activity alone, not on the checkbox: the class page is told where the
    // user came from even if no work was taken over.
    const state = fromActivity && { fromActivity: activityPath(fromActivity) };
    // `replace` puts the class page in the place of the current history entry, so Back does not
    // return to the page that had the dialog.
    history.replace(classPath(created.class_id), state);
  }, [created, hasClassList, fromActivity, addNewClass, history]);

  return (
    <Dialog
      fullWidth
      maxWidth="sm"
      pageTitle={t('createClassDialogTitle')}
      {...props}
      // Whoever closes it before the answer would make the class a second time.
      onClose={(...event) => isLoading || onClose?.(...event)}
    >
      <DialogTitle align="center">{t('createClassDialogTitle')}</DialogTitle>
      <DialogContent>
        <FormColumn
          {...submitting('clickCreateClass', (values) =>
            run({ ...values, post_id: usesActivity ? fromActivity?.post_id : undefined }),
          )}
          sx={{ gap: 2 }}
        >
          <FormField
            {...field('class_name')}
            testId=":createClassClassNameField"
            label="Class Name"
          />
          <TextField
            {...field('grade_level')}
            select
            required
            data-testid=":createClassGradeLevelSelector"
            slotProps={{ select: { SelectDisplayProps: { 'aria-label': 'Grade Level' } } }}
          >
            {GRADE_LEVELS.map((level) => (
              <MenuItem key={level} value={level} data-testid=":gradeLevelOption">
                {t(`gradeLevels:gradeLevel${level}`)}
              </MenuItem>
            ))}
          </TextField>
          {fromActivity && (
            <FormControlLabel
              label="Automatically add students and responses from this activity"
              control={
                <CoreCheckbox
                  data-testid=":createClassUseActivityCheckbox"
                  checked={usesActivity}
                  onChange={({ target }) => setUsesActivity(target.checked)}
                />
              }
            />
          )}
          <SubmitButton disabled={!isValid} isLoading={isLoading}>
            Create Class
          </SubmitButton>
        </FormColumn>
      </DialogContent>
    </Dialog>
  );
});
