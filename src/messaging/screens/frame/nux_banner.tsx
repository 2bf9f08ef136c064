/*
 * Decides from the signed-in user, their classes and the screen width whether to show a hint with
 * an optional link. Closing it is recorded twice: in local state, which hides it at once, and on
 * the server, whose list of seen keys is part of the user and keeps it hidden later.
 */
import { mdiClose } from '@mdi/js';
import Link from '@mui/material/Link';
import Typography from '@mui/material/Typography';
import { useState } from 'react';
import { post } from '../../../services/rest/rest_client';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { IconButton } from '../../../web_kit/controls/icon_button';
import { PathIcon } from '../../../web_kit/path_icon';
import { LOW_SCREEN } from '../../../web_kit/theme/low_screen';
import { useIsWide } from '../../../web_kit/theme/use_is_wide';
import { useAuth, useClasses } from '../../../webapp/session/auth/use_auth';
import { StudentSignInMode } from '../../../webapp/session/shared_enums';

/**
 * A minimum: text that wraps makes the banner taller.
 */
const HEIGHT = 64;

interface NuxBannerProps {
  /** Of its title and subtitle in the messaging texts. */
  stringKey: 'sharedDeviceTeacherBanner';
  /** Under this name the server remembers that it was closed. */
  nuxKey: string;
  /**
   * Without it the subtitle stands alone, with neither the space nor the link after it.
   */
  learnMoreURL?: string;
}

/** A hint for teachers with a class on shared devices, shown until they close it. */
export function NuxBanner({ stringKey, nuxKey, learnMoreURL }: NuxBannerProps) {
  const { t } = useTranslation('messaging');
  const [{ user, role }] = useAuth();
  // One such class among several is enough, and a user without classes gets false.
  const hasSharedDevices = useClasses().some(
    (own) => own.student_sign_in_mode === StudentSignInMode.CLASS_CODE_SHARED_DEVICE,
  );
  const isWide = useIsWide();
  const [isDismissed, setDismissed] = useState(false);
  // Without a user this is undefined and counts as not seen, so it is the checks of role and
  // classes that must keep the banner away then.
  const isSeen = isDismissed || user?.seen_feature_nux?.includes(nuxKey);
  // Has to stay below the hooks, which React needs to run in the same order at every render, also
  // when nothing is shown.
  if (!isWide || isSeen || role !== 'teacher' || !hasSharedDevices) return null;

  function dismiss() {
    // Doesn't wait for the request, and isn't taken back if that fails: the banner stays closed
    // for as long as it is mounted.
    setDismissed(true);
    post('/api/person/add_seen_feature_nux', { seen_feature: nuxKey });
  }

  return (
    <Box
      as="aside"
      data-testid=":nuxBanner"
      sx={{
        // The banner would leave no room for the messages.
        [LOW_SCREEN]: { display: 'none' },
        flexShrink: 0,
        minHeight: HEIGHT,
        alignItems: 'center',
        gap: 2,
        paddingX: 3,
        paddingY: 1,
        backgroundColor: 'primary.light',
      }}
    >
      <div style={{ flex: 1 }}>
        <Typography sx={{ fontWeight: 700 }}>{t(`${stringKey}.title`)}</Typography>
        <Typography variant="body2">
          {t(`${stringKey}.subtitle`)}
          {learnMoreURL && (
            <>
              &nbsp;
              <Link
                href={learnMoreURL}
                target="_blank"
                rel="noreferrer"
                data-testid=":nuxLearnMoreLink"
                sx={{ color: 'primary.dark', fontWeight: 700, whiteSpace: 'nowrap' }}
              >
                Learn more
              </Link>
            </>
          )}
        </Typography>
      </div>
      <IconButton
        edge="end"
        size="large"
        aria-label={t('common:closeBanner')}
        data-testid=":closeNuxBannerButton"
        instrument="clickCloseButton"
        onClick={dismiss}
      >
        <PathIcon path={mdiClose} />
      </IconButton>
    </Box>
  );
}
