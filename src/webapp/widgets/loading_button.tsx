import { CircularProgress } from '../../web_kit/circular_progress';
import { CoreButton, type CoreButtonProps } from '../../web_kit/controls/core_button';

const SPINNER_SIZE = 24;

export type LoadingButtonProps = CoreButtonProps & { isLoading?: boolean };

/** Turns into a spinner, and takes no clicks, while its request runs. */
export function LoadingButton({ isLoading, disabled, children, ...props }: LoadingButtonProps) {
  return (
    <CoreButton {...props} disabled={isLoading || disabled}>
      {isLoading ? <CircularProgress size={SPINNER_SIZE} /> : children}
    </CoreButton>
  );
}
