/*
 * Draws the menu button at the end of the bar, the menu that it opens and the dialog that shows a
 * class code. What the menu offers follows from the sign-in: settings for a user, the code for a
 * teacher with a known class, a switch for each other role, an exit where the native side can do
 * it, and signing out. Two pieces of local state steer it, the element that the menu hangs from
 * and the wish to see the code. The code itself comes from a request that starts only on a click.
 */
import { mdiMenu } from '@mdi/js';
import DialogContent from '@mui/material/DialogContent';
import Menu from '@mui/material/Menu';
import Typography from '@mui/material/Typography';
import { useState } from 'react';
import { NativeNamespace, useNativeAction } from '../../bridge/native_bridge';
import { useApiPostWithAlert } from '../../services/alerting_requests';
import { useTranslation } from '../../services/texts/i18n';
import type { TextKey } from '../../services/texts/text_tables';
import { IconButton } from '../../web_kit/controls/icon_button';
import { MenuItem } from '../../web_kit/controls/menu_item';
import { Dialog } from '../../web_kit/dialog';
import { PathIcon } from '../../web_kit/path_icon';
import { CLASS_LIST_OF_ROLE } from '../session/auth/own_classes';
import { type Auth, useAuth, useClassInfo } from '../session/auth/use_auth';
import { useHistory } from '../session/routes/router';
import { ClosableDialogTitle } from '../widgets/closable_dialog_title';
import { useClassId } from './use_class_id';

/** The roles, apart from the current one, in which the signed-in person has a class. */
function otherRoles({ status, authUser, role }: Auth): string[] {
  // Any other status, a class sign-in among them, offers no roles to switch to.
  if (status !== 'AUTHED_USER') return [];
  // Each entry pairs a role with the name of the list that holds its classes. For a teacher who
  // also has classes in the student's list this gives ['student']. If that list is empty or
  // absent, it gives [], and the menu shows no switch.
  return [...CLASS_LIST_OF_ROLE].flatMap(([other, listName]) =>
    other && other !== role && authUser?.[listName]?.objects.length ? [other] : [],
  );
}

export function AccountMenu() {
  const { t } = useTranslation('common');
  const [auth, { setUserRole, logout }] = useAuth();
  const history = useHistory();
  const exit = useNativeAction(NativeNamespace.AppDelegate, 'exit');
  const { classInfo, classId } = useClassInfo(useClassId());
  // Bound to the class of the current render. Nothing is sent until `run` is called.
  const codeRequest = useApiPostWithAlert<{ class_code: string }>('/api/class/class_code', {
    class_id: classId,
  });
  // Both the open state and the position of the menu: undefined means closed.
  const [anchor, setAnchor] = useState<HTMLElement>();
  // Records only that the dialog was asked for. It opens once `classCode` is there too, so a slow
  // answer never shows an empty dialog.
  const [isCodeWanted, setCodeWanted] = useState(false);
  // While a request runs, the result is still that of the one before it, perhaps of another class.
  const classCode = codeRequest.isLoading ? undefined : codeRequest.data?.result?.class_code;

  // Wraps a handler so that the menu is closed before the action runs, which may change the route,
  // the role or the sign-in.
  const closing = (action: () => void) => () => {
    setAnchor(undefined);
    action();
  };

  // Asks the server again on each click, even if an earlier code is still held. It doesn't go
  // through `closing`, so the menu stays open beneath the dialog.
  function showClassCode() {
    codeRequest.run();
    setCodeWanted(true);
  }
  // Drops the wish and leaves the answer in `codeRequest`. The next click starts a new request,
  // which hides the old answer while it runs.
  const hideClassCode = () => setCodeWanted(false);

  // Settings are a person's. Before a sign-in in a browser there is nothing left to offer.
  if (auth.status === 'LOGGED_OUT' && !exit.canDoAction) return null;

  // The menu is mounted only while it has an anchor. Exit and sign-out are handed to
  // `history.askToExit` as functions and not run directly, so the history decides when they go
  // ahead.
  return (
    <>
      <IconButton
        edge="end"
        color="inherit"
        aria-label={t('accountMenu')}
        aria-haspopup="menu"
        data-testid=":navBarAuthUserIcon"
        onClick={(event) => setAnchor(event.currentTarget)}
      >
        <PathIcon path={mdiMenu} />
      </IconButton>
      {anchor && (
        <Menu open anchorEl={anchor} onClose={() => setAnchor(undefined)}>
          {auth.user && (
            <MenuItem
              data-testid=":settingsMenuItem"
              onClick={closing(() => history.push('/settings'))}
            >
              {t('settings')}
            </MenuItem>
          )}
          {auth.role === 'teacher' && classInfo && (
            <MenuItem
              data-testid=":showClassCodeMenuItem"
              instrument="showClassCode"
              onClick={showClassCode}
            >
              {t('showClassCodeMenuItem')}
            </MenuItem>
          )}
          {otherRoles(auth).map((role) => (
            <MenuItem
              key={role}
              data-testid=":switchRoleMenuItem"
              instrument="clickSwitchRole"
              eventProperties={{ role }}
              onClick={closing(() => setUserRole(role))}
            >
              {t('switchToUserRole', { role: t(role as TextKey) })}
            </MenuItem>
          ))}
          {exit.canDoAction && (
            <MenuItem
              data-testid=":exitAppMenuItem"
              instrument="exitApp"
              onClick={closing(() => history.askToExit(() => exit.doAction().catch(console.error)))}
            >
              Return to main app
            </MenuItem>
          )}
          {auth.status !== 'LOGGED_OUT' && (
            <MenuItem
              data-testid=":signOutMenuItem"
              instrument="clickSignOut"
              onClick={closing(() => history.askToExit(logout))}
            >
              {t('signOut')}
            </MenuItem>
          )}
        </Menu>
      )}
      <Dialog
        open={isCodeWanted && classCode !== undefined}
        fullWidth
        maxWidth="sm"
        pageTitle={t('showClassCodeMenuItem')}
        onClose={hideClassCode}
      >
        <ClosableDialogTitle title={t('classCodeDialogInstructions')} onClose={hideClassCode} />
        <DialogContent sx={{ paddingTop: 0 }}>
          <Typography variant="h1" component="p" align="center" sx={{ overflowWrap: 'anywhere' }}>
            {classCode}
          </Typography>
        </DialogContent>
      </Dialog>
    </>
  );
}
