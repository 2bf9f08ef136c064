/*
 * Offers to make a class out of the activity and keeps the one flag that says whether the dialog
 * for it is there. The dialog is mounted only while the flag is set, not merely hidden. Closing it
 * therefore drops what was typed, and the next opening starts with a new form and a new request.
 */
import Typography from '@mui/material/Typography';
import { useState } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { CoreButton } from '../../../web_kit/controls/core_button';
import type { PostRecord } from '../../posts/post_record';
import { TitledCard } from '../../widgets/titled_card';
import { CreateClassDialog } from './create_class_dialog';

export function CreateClassCard({ activityPost }: { activityPost: PostRecord }) {
  const { t } = useTranslation('common');
  const [isCreating, setCreating] = useState(false);
  return (
    <TitledCard>
      <Typography align="center">{t('activityPageCreateClassCardText')}</Typography>
      <CoreButton
        variant="outlined"
        data-testid=":createClassButton"
        instrument="createClassFromActivity"
        sx={{ alignSelf: 'center' }}
        onClick={() => setCreating(true)}
      >
        {t('activityPageCreateClassCardButton')}
      </CoreButton>
      {isCreating && (
        <CreateClassDialog open fromActivity={activityPost} onClose={() => setCreating(false)} />
      )}
    </TitledCard>
  );
}
