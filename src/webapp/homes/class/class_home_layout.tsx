/*
 * Frames the home of a class: a bar with the class's name, avatar and a link for switching, above
 * the sections that the caller passes in. `ClassHomeLayout` looks up the class from the current
 * route or sign-in and hands the record down to `ClassBar`. Until that record is there, the bar
 * holds only a loading text.
 */
import MuiLink from '@mui/material/Link';
import Typography from '@mui/material/Typography';
import type { ReactNode } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { LabeledAvatar } from '../../../web_kit/labeled_avatar';
import { useIsWide } from '../../../web_kit/theme/use_is_wide';
import { AccountMenu } from '../../frame/account_menu';
import { useClassId } from '../../frame/use_class_id';
import type { ClassRecord } from '../../session/auth/records';
import { useClassInfo } from '../../session/auth/use_auth';
import { Link } from '../../session/routes/router';
import { type HomeSection, SectionedScreen } from '../sections/sectioned_screen';

interface ClassHomeLayoutProps {
  sections: HomeSection[];
  /** Stands in the bar, before the account menu. */
  barButton?: ReactNode;
}

/** The sections under a bar that names the class. */
export function ClassHomeLayout({ sections, barButton }: ClassHomeLayoutProps) {
  const { t } = useTranslation('common');
  const { classInfo } = useClassInfo(useClassId());
  // Without `classInfo` the title falls back to a general one, and neither `barButton` nor the
  // account menu is shown yet.
  return (
    <SectionedScreen
      title={classInfo?.name ?? t('classScreenFallbackTitle')}
      navBar={classInfo ? <ClassBar classObj={classInfo}>{barButton}</ClassBar> : 'Loading'}
      sections={sections}
    />
  );
}

/**
 * `useIsWide` has to stay on the left of the `||`. On the right it would be skipped whenever there
 * is no button, and React needs the same hooks in every render.
 */
function ClassBar({ classObj, children }: { classObj: ClassRecord; children?: ReactNode }) {
  // Beside a button on a phone it would cut off the class's name and the link.
  const hasRoomForAvatar = useIsWide() || !children;
  // On a phone with a button the avatar goes, and its margin with it. `minWidth: 0` on both boxes
  // lets them shrink below the width of their text, without which a long name would push the
  // account menu out instead of being cut off.
  return (
    <Box sx={{ flex: 1, minWidth: 0, alignItems: 'center' }}>
      {hasRoomForAvatar && <ClassAvatar classObj={classObj} imageOnly />}
      <Box
        sx={{
          flex: 1,
          minWidth: 0,
          flexDirection: 'column',
          marginLeft: hasRoomForAvatar ? { xs: 1, sm: 2.5 } : 0,
        }}
      >
        <Typography noWrap component="h1" sx={{ fontWeight: 700 }}>
          {classObj.name}
        </Typography>
        <ClassSwitcher />
      </Box>
      {children}
      <AccountMenu />
    </Box>
  );
}

/** @public */
export function ClassSwitcher() {
  const { t } = useTranslation('common');
  // `alignSelf` keeps the link as wide as its text, so a tap on the empty space beside it does
  // nothing. `maxWidth` still lets a long translation be cut off.
  return (
    <MuiLink
      noWrap
      component={Link}
      to="/"
      variant="body2"
      color="inherit"
      data-testid=":switchClassLink"
      sx={{ alignSelf: 'flex-start', maxWidth: '100%' }}
    >
      {t('switchClassTitle')}
    </MuiLink>
  );
}

interface ClassAvatarProps {
  classObj: ClassRecord;
  /** Leaves out the name that a tap shows. */
  imageOnly?: boolean;
}

/** @public */
export function ClassAvatar({ classObj, imageOnly = false }: ClassAvatarProps) {
  // The class's name remains as alternative text when `imageOnly` drops the label. A class without
  // a theme gets no background color of its own.
  return (
    <LabeledAvatar
      variant="rounded"
      src={classObj.icon_url}
      altText={classObj.name}
      label={imageOnly ? undefined : classObj.name}
      style={{ backgroundColor: classObj.theme?.color }}
    />
  );
}
