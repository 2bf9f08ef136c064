/*
 * The bar above an activity. It shows the viewer on the left and, on the right, the tools handed
 * in by the page and an account menu for a known user. Both halves read the same auth store, so
 * they change together when the user signs in or out.
 */
import Typography from '@mui/material/Typography';
import type { ReactNode } from 'react';
import { Box } from '../../web_kit/box';
import { CoreButtonBase } from '../../web_kit/controls/core_button_base';
import { AccountMenu } from '../frame/account_menu';
import { PersonAvatar } from '../frame/person_avatar';
import { useAuth } from '../session/auth/use_auth';

/**
 * Without `minWidth: 0` a flex item does not shrink below its content, and a long name could not
 * be cut short.
 */
const chip = { alignItems: 'center', gap: 1, minWidth: 0, borderRadius: 5, paddingRight: 1 };

/** Who looks at the activity, on the left. The children stand on the right, before the account menu. */
export function ActivityBar({ children }: { children?: ReactNode }) {
  const [{ user }] = useAuth();
  return (
    <Box sx={{ flex: 1, minWidth: 0, alignItems: 'center', justifyContent: 'space-between' }}>
      <Viewer />
      <Box sx={{ flexShrink: 0, alignItems: 'center', gap: 1 }}>
        {children}
        {user && <AccountMenu />}
      </Box>
    </Box>
  );
}

function Viewer() {
  const [{ user, hasAccount }] = useAuth();
  if (!user) {
    return (
      <CoreButtonBase to="/" data-testid=":homeLink" instrument="clickTemporaryUserButton">
        <Typography variant="h6" component="span">
          Orvane
        </Typography>
      </CoreButtonBase>
    );
  }
  const person = (
    <>
      <PersonAvatar person={user} imageOnly />
      <Typography noWrap component="span">
        {user.display_name}
      </Typography>
    </>
  );
  // A user without an account sees the same chip, but it leads nowhere.
  if (!hasAccount) return <Box sx={chip}>{person}</Box>;
  return (
    <CoreButtonBase to="/" data-testid=":homeLink" instrument="clickPermenantUserButton" sx={chip}>
      {person}
    </CoreButtonBase>
  );
}
