/*
 * Lets its children through when `useClassId` finds a class, and otherwise shows a screen of class
 * links. A choice puts the class into the query of the same path, where `useClassId` finds it on
 * the next render.
 */
import Typography from '@mui/material/Typography';
import type { ReactNode } from 'react';
import { useTranslation } from '../../services/texts/i18n';
import { useLocation } from '../session/routes/router';
import { setQueryParam } from '../session/routes/url_utils';
import { ClassLinks } from './class_links';
import { ScreenLayout } from './screen_layout';
import { useClassId } from './use_class_id';

/** Shows its children once it is known which class they are about, and asks for one until then. */
export function ClassPicker({ children }: { children?: ReactNode }) {
  const { t } = useTranslation('common');
  const classId = useClassId();
  const { pathname } = useLocation();
  // An id that isn't among the person's classes comes back as undefined, so it leads to the picker
  // too.
  if (classId) return children;
  // The links start from an empty search, so other query parameters are not carried over.
  return (
    <ScreenLayout title={t('classPickerTitle')}>
      <Typography variant="h6" component="h1" align="center" sx={{ paddingTop: 3 }}>
        {t('classPickerTitle')}
      </Typography>
      <ClassLinks pathOf={(chosen) => setQueryParam({ pathname, search: '' }, 'class', chosen)} />
    </ScreenLayout>
  );
}
