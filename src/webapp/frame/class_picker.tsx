import Typography from '@mui/material/Typography';
import type { ReactNode } from 'react';
import { useTranslation } from '../../services/texts/i18n';
import { Box } from '../../web_kit/box';
import { CoreButton } from '../../web_kit/controls/core_button';
import { useClasses } from '../session/auth/use_auth';
import { useLocation } from '../session/routes/router';
import { setQueryParam } from '../session/routes/url_utils';
import { ScreenLayout } from './screen_layout';
import { useClassId } from './use_class_id';

/** Shows its children once it is known which class they are about, and asks for one until then. */
export function ClassPicker({ children }: { children?: ReactNode }) {
  const { t } = useTranslation('common');
  const classId = useClassId();
  const classes = useClasses();
  const { pathname } = useLocation();
  if (classId) return children;
  return (
    <ScreenLayout title={t('classPickerTitle')}>
      <Box sx={{ flexDirection: 'column', gap: 1, padding: 2 }}>
        <Typography variant="h6" component="h1" align="center">
          {t('classPickerTitle')}
        </Typography>
        {classes.map(({ class_id, name }) => (
          <CoreButton
            key={class_id}
            size="large"
            data-testid=":pickClassLink"
            to={setQueryParam({ pathname, search: '' }, 'class', class_id)}
          >
            {name}
          </CoreButton>
        ))}
      </Box>
    </ScreenLayout>
  );
}
