/*
 * Signs in with email and password for the role its parent chooses. useForm holds and judges the
 * two values, submitting hands them to the session's login, and loginRequest brings back the
 * loading state and a failure.
 */
import { useTranslation } from '../../services/texts/i18n';
import { useNewFailureAlert } from '../../web_kit/alerts/use_new_failure_alert';
import type { AfterLoginContext } from '../session/auth/auth_state';
import { useAuth } from '../session/auth/use_auth';
import { isEmail, isPassword } from './field_rules';
import { FormColumn, FormField, SubmitButton } from './form_parts';
import { useForm } from './use_form';
import { VisitEndsNotice } from './visit_ends_notice';

interface LoginFormProps {
  role: 'teacher' | 'student' | 'family';
  /**
   * Handed to login untouched; the login screen gives none.
   */
  afterLoginContext?: AfterLoginContext;
}

export function LoginForm({ role, afterLoginContext }: LoginFormProps) {
  const { t } = useTranslation('common');
  const [{ loginRequest }, { login }] = useAuth();
  // Both rules must hold before anything is sent. A password of seven characters keeps the button
  // disabled, and Enter doesn't get past it either, as submitting checks isValid again.
  const { field, isValid, submitting } = useForm({ email: isEmail, password: isPassword });
  // The teacher sign-up form watches this same request, so its loading state and failures aren't
  // particular to this form.
  useNewFailureAlert('userAction', loginRequest);
  return (
    <FormColumn
      {...submitting('attemptLogin', ({ email, password }) =>
        login(role, email, password, afterLoginContext),
      )}
    >
      <VisitEndsNotice />
      <FormField
        {...field('email')}
        autoFocus
        type="email"
        autoComplete="username"
        testId=":loginFormEmailField"
        label={t('loginFormEmailFieldLabel')}
        errorText={t('loginInvalidEmail')}
      />
      <FormField
        {...field('password')}
        type="password"
        autoComplete="current-password"
        testId=":loginFormPasswordField"
        label={t('loginFormPasswordFieldLabel')}
        errorText={t('loginInvalidPasswordLength')}
      />
      <SubmitButton disabled={!isValid} isLoading={loginRequest.isLoading}>
        {t('loginButtonTitle')}
      </SubmitButton>
    </FormColumn>
  );
}
