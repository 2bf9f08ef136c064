import { mdiClose } from '@mdi/js';
import { useTranslation } from '../../services/texts/i18n';
import { PathIcon } from '../path_icon';
import { IconButton } from './icon_button';

/** The first thing in a dialog that has no buttons of its own. */
export function CloseDialogButton({ onClose }: { onClose(): void }) {
  const { t } = useTranslation('common');
  return (
    <IconButton
      aria-label={t('closeModal')}
      data-testid=":closeDialogButton"
      instrument={false}
      sx={{ alignSelf: 'flex-end', margin: 0.5 }}
      onClick={() => onClose()}
    >
      <PathIcon path={mdiClose} />
    </IconButton>
  );
}
