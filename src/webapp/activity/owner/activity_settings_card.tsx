/*
 * Shows the date on which the activity was assigned, above a fixed checkbox. The date comes from
 * `publish_date`.
 */
import Card from '@mui/material/Card';
import FormControlLabel from '@mui/material/FormControlLabel';
import Typography from '@mui/material/Typography';
import { fromServerTime } from '../../../services/texts/date_lib';
import { useTranslation } from '../../../services/texts/i18n';
import { CoreCheckbox } from '../../../web_kit/controls/core_checkbox';
import type { PostRecord } from '../../posts/post_record';

/** In English and local time, with the day and the hour padded by a blank: "Monday, March  2 at  9:06 am". */
function formatAssignedDate(time: number | string): string {
  // Weekday and month names follow the locale, so English is set here to match the fixed "at".
  const date = fromServerTime(time).locale('en');
  // Only a single digit gets the blank: "2" becomes " 2", while "12" stays as it is.
  const padded = (token: string) => date.format(token).padStart(2);
  return `${date.format('dddd, MMMM')} ${padded('D')} at ${padded('h')}:${date.format('mm a')}`;
}

export function ActivitySettingsCard({ activityPost }: { activityPost: PostRecord }) {
  const { t } = useTranslation('common');
  // The check below is for null or undefined, so a time of 0 still gives a date.
  const { publish_date: time } = activityPost;
  return (
    <Card sx={{ marginTop: 3, padding: 2, textAlign: 'center' }}>
      {time != null && (
        <Typography>{`${t('activityPageAssignedDateCaption')} ${formatAssignedDate(time)}`}</Typography>
      )}
      <FormControlLabel
        label="Accept Responses"
        control={<CoreCheckbox checked readOnly data-testid=":acceptResponsesCheckbox" />}
      />
    </Card>
  );
}
