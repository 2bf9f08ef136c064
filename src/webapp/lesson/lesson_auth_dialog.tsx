/*
 * Switches one dialog between a teacher sign-up form and a teacher login form. A single flag picks
 * the form, the title and the wording of the link that leads to the other form.
 */
import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';
import Link from '@mui/material/Link';
import Typography from '@mui/material/Typography';
import { useState } from 'react';
import { useTranslation } from '../../services/texts/i18n';
import { Dialog, type DialogProps } from '../../web_kit/dialog';
import type { AfterLoginContext } from '../session/auth/auth_state';
import { LoginForm } from '../sign_in/login_form';
import { TeacherSignupForm } from '../sign_in/teacher_signup_form';

/**
 * The dialog's own onCancel is replaced by one without arguments, which is called when the dialog
 * closes. The remaining props are spread last, so they override the defaults set here.
 */
interface LessonAuthDialogProps extends Omit<DialogProps, 'onCancel'> {
  signupTitle: string;
  loginTitle: string;
  /**
   * Given to whichever form is showing, so switching between them doesn't lose it.
   */
  afterLoginContext?: AfterLoginContext;
  onCancel(): void;
}

/** Lets a visitor sign up as a teacher, or sign in as one. */
export function LessonAuthDialog({
  signupTitle,
  loginTitle,
  afterLoginContext,
  onCancel,
  ...props
}: LessonAuthDialogProps) {
  const { t } = useTranslation('common');
  // Lives here and not inside the dialog, so it outlasts closing. On the lesson page, which keeps
  // this component mounted, a reopened dialog shows the form that was last chosen.
  const [isSigningUp, setSigningUp] = useState(true);
  const title = isSigningUp ? signupTitle : loginTitle;
  // The form that is not showing. During sign-up this is 'login', which gives the keys
  // loginLinkText1 and loginLinkText2 and the test id ':loginLink'.
  const otherWay = isSigningUp ? 'login' : 'signup';
  return (
    <Dialog fullWidth maxWidth="sm" pageTitle={title} onClose={onCancel} {...props}>
      <DialogTitle>{title}</DialogTitle>
      <DialogContent>
        {isSigningUp ? (
          <TeacherSignupForm afterSignupContext={afterLoginContext} />
        ) : (
          // biome-ignore lint/a11y/useValidAriaRole: this is the person's role, not the element's
          <LoginForm role="teacher" afterLoginContext={afterLoginContext} />
        )}
        <Typography align="center" sx={{ marginTop: 2 }}>
          {t(`${otherWay}LinkText1`)}{' '}
          <Link
            component="button"
            data-testid={`:${otherWay}Link`}
            sx={{ font: 'inherit', fontWeight: 700, verticalAlign: 'baseline' }}
            onClick={() => setSigningUp(!isSigningUp)}
          >
            {t(`${otherWay}LinkText2`)}
          </Link>
        </Typography>
      </DialogContent>
    </Dialog>
  );
}
