import { styled } from '@mui/material/styles';
import TextField, { type OutlinedTextFieldProps } from '@mui/material/TextField';
import { LoadingButton, type LoadingButtonProps } from '../widgets/loading_button';

export const FormColumn = styled('form')(({ theme }) => ({
  display: 'flex',
  flexDirection: 'column',
  // A field's floating label stands above its border.
  gap: theme.spacing(1.5),
  paddingTop: theme.spacing(1.5),
}));

interface FormFieldProps extends Omit<OutlinedTextFieldProps, 'variant'> {
  testId: string;
  /** Shown while `error` is set. */
  errorText?: string;
}

/** Keeps the line for its error free: a link below must not move away under the finger that left the field. */
export function FormField({ testId, errorText, ...props }: FormFieldProps) {
  return (
    <TextField
      required
      fullWidth
      helperText={errorText && (props.error ? errorText : ' ')}
      slotProps={{ htmlInput: { 'data-testid': testId } }}
      {...props}
    />
  );
}

export function SubmitButton(props: LoadingButtonProps) {
  return (
    <LoadingButton
      type="submit"
      variant="contained"
      size="large"
      data-testid=":loginFormSubmitButton"
      {...props}
    />
  );
}
