/*
 * Creates a teacher's account from four fields. RULES decides when the form may be sent,
 * submitting passes the values to the session's signupTeacher, and the outcome comes back through
 * loginRequest, the request that signing in uses too. The fields take their names from the keys of
 * RULES, so the two must change together.
 */
import { useTranslation } from '../../services/texts/i18n';
import { useNewFailureAlert } from '../../web_kit/alerts/use_new_failure_alert';
import { Box } from '../../web_kit/box';
import type { AfterLoginContext } from '../session/auth/auth_state';
import { useAuth } from '../session/auth/use_auth';
import { isEmail, isFilled, isPassword } from './field_rules';
import { FormColumn, FormField, SubmitButton } from './form_parts';
import { type Rules, useForm } from './use_form';
import { VisitEndsNotice } from './visit_ends_notice';

const SIGNUP_SOURCE = 'falvendo';

/**
 * The names listed in the type bind both sides: a missing rule, or a call of field() with another
 * name, doesn't compile. Standing outside the component, the object is the same at every render.
 */
const RULES: Rules<'displayName' | 'email' | 'password' | 'confirmPassword'> = {
  displayName: isFilled,
  email: isEmail,
  password: isPassword,
  // Judged against the present password at each render, so changing the first field after the
  // second makes the form unsendable again until both agree. Two empty fields agree as well; it is
  // the rule for password that holds them back.
  confirmPassword: (value, { password }) => value === password,
};

export function TeacherSignupForm({
  afterSignupContext,
}: {
  /**
   * Reaches signupTeacher as its last argument, undefined when the parent gives none.
   */
  afterSignupContext?: AfterLoginContext;
}) {
  const { t } = useTranslation('common');
  const [{ loginRequest }, { signupTeacher }] = useAuth();
  const { field, isValid, submitting } = useForm(RULES);
  useNewFailureAlert('userAction', loginRequest);
  // confirmPassword isn't taken from the values here: it serves the comparison alone and never
  // reaches the session.
  return (
    <FormColumn
      {...submitting('clickSignUp', ({ displayName, email, password }) =>
        signupTeacher(displayName, email, password, SIGNUP_SOURCE, afterSignupContext),
      )}
    >
      <VisitEndsNotice />
      <FormField
        {...field('displayName')}
        autoFocus
        autoComplete="name"
        testId=":signupFormDisplayNameField"
        label={t('signupFormDisplayNameFieldLabel')}
        errorText={t('signupInvalidDisplayName')}
      />
      <FormField
        {...field('email')}
        type="email"
        autoComplete="username"
        testId=":signupFormEmailField"
        label={t('loginFormEmailFieldLabel')}
        errorText={t('loginInvalidEmail')}
      />
      {/* Half a phone's width would cut off the second label. */}
      <Box sx={{ flexDirection: { xs: 'column', sm: 'row' }, columnGap: 2, rowGap: 1 }}>
        <FormField
          {...field('password')}
          type="password"
          autoComplete="new-password"
          testId=":signupFormPasswordField"
          label={t('loginFormPasswordFieldLabel')}
          errorText={t('loginInvalidPasswordLength')}
        />
        <FormField
          {...field('confirmPassword')}
          type="password"
          autoComplete="new-password"
          testId=":signupFormConfirmPasswordField"
          label={t('signupFormConfirmPasswordFieldLabel')}
          errorText={t('signupPasswordsDoNotMatch')}
        />
      </Box>
      <SubmitButton disabled={!isValid} isLoading={loginRequest.isLoading}>
        {t('signupButtonTitle')}
      </SubmitButton>
    </FormColumn>
  );
}
