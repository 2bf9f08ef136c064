import type { TestID } from '../primitives/attributes';
import type { StyleValue } from '../primitives/style';

/** The look of an alert. A host that draws it gets these too, and applies those that it knows. */
export interface AlertOptions {
  confirmLabel?: string;
  cancelLabel?: string;
  confirmTestID?: TestID;
  cancelTestID?: TestID;
  additionalStyles?: StyleValue;
}

type Ask = (
  title: string,
  message?: string,
  options?: AlertOptions,
  useBackdrop?: boolean,
) => Promise<boolean>;

/** Each promise settles when its alert is closed. */
export interface AlertService {
  /** Returns whether the user confirmed. */
  confirm: Ask;
  /** As `confirm`, for what can't be taken back. */
  danger: Ask;
  ok(title: string, message?: string, okTestID?: TestID, useBackdrop?: boolean): Promise<unknown>;
  /** The host may note the error object; the user sees only the texts. */
  error(
    title: string,
    message?: string,
    errorObject?: unknown,
    okTestID?: TestID,
  ): Promise<unknown>;
}
