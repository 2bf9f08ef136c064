/*
 * The card offers one button that leads to the route on which a response is made. It adds
 * `/respond` to the activity's path and names no tool, since the screen there redirects to the
 * drawing tool when the address has none. `push` keeps the current page in the history, so Back
 * returns to it.
 */
import { mdiPencil } from '@mdi/js';
import { useTranslation } from '../../services/texts/i18n';
import { CoreButton } from '../../web_kit/controls/core_button';
import { PathIcon } from '../../web_kit/path_icon';
import { activityPath, type PostRecord } from '../posts/post_record';
import { useHistory } from '../session/routes/router';
import { TitledCard } from '../widgets/titled_card';

export function AddResponseCard({ activityPost }: { activityPost: PostRecord }) {
  const { t } = useTranslation('common');
  const history = useHistory();
  return (
    <TitledCard title={t('activityPageAddResponseCardTitle')}>
      <CoreButton
        variant="contained"
        color="secondary"
        size="large"
        aria-label="Respond to activity"
        data-testid=":addResponseButton"
        instrument="clickRespondToActivity"
        startIcon={<PathIcon path={mdiPencil} />}
        onClick={() => history.push(`${activityPath(activityPost)}/respond`)}
      >
        {t('activityPostAddResponseButtonTitle')}
      </CoreButton>
    </TitledCard>
  );
}
