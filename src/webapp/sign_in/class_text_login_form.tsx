/*
 * Sends a single typed code to the session's classTextLogin. The form state blocks sending while
 * the field is empty, and the session's request feeds the button's loading state and the failure
 * alert.
 */
import { useTranslation } from '../../services/texts/i18n';
import { useNewFailureAlert } from '../../web_kit/alerts/use_new_failure_alert';
import { useAuth } from '../session/auth/use_auth';
import { isFilled } from './field_rules';
import { FormColumn, FormField, SubmitButton } from './form_parts';
import { useForm } from './use_form';

export function ClassTextLoginForm() {
  const { t } = useTranslation('common');
  const [{ classTextLoginRequest }, { classTextLogin }] = useAuth();
  // The rule's key is also the id and name of the input.
  const { field, isValid, submitting } = useForm({ text_code: isFilled });
  useNewFailureAlert('userAction', classTextLoginRequest);
  // error={false} must follow the spread, whose own error it overrides, so that this field is
  // never marked as wrong.
  return (
    <FormColumn
      {...submitting('attemptClassTextLogin', ({ text_code }) => classTextLogin(text_code))}
      sx={{ flexDirection: 'row', paddingTop: 0 }}
    >
      <FormField
        {...field('text_code')}
        error={false}
        autoComplete="off"
        testId=":classTextLoginField"
        label="text code"
        placeholder={t('classTextLoginPlaceholderText')}
      />
      <SubmitButton
        data-testid="classTextLoginSubmitButton"
        disabled={!isValid}
        isLoading={classTextLoginRequest.isLoading}
      >
        {t('classTextLoginButtonTitle')}
      </SubmitButton>
    </FormColumn>
  );
}
