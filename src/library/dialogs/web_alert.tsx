/*
 * Shows alerts as dialogs in the page and answers through promises. `ask` and `tell` each give
 * Modal.appendToDOMWithPromise a function that draws an AlertDialog, and hand its `resolve` to the
 * buttons and to the back key, so the first answer settles the promise and takes the dialog away.
 * The dialog lives in a React root of its own, so what it shows has to come in through the
 * arguments.
 */
import type { ReactNode } from 'react';
import { Button, type ButtonProps } from '../buttons/button';
import { ModalButtonStyles } from '../buttons/modal_button_styles';
import type { TestID } from '../primitives/attributes';
import type { StyleValue } from '../primitives/style';
import { Colors } from '../style/colors';
import { StyleSheet } from '../style/discrete';
import { Text } from '../views/text';
import { View } from '../views/view';
import type { AlertService } from './alert_service';
import { Modal } from './modal';

const styles = StyleSheet.create({
  box: {
    backgroundColor: Colors.white,
    borderColor: Colors.border,
    borderRadius: 8,
    borderWidth: 1,
    gap: 16,
    margin: 12,
    // The name of a file has no blanks to break at, and would widen the box beyond a phone's edges.
    maxWidth: 'min(440px, 100% - 24px)',
    minWidth: 280,
    padding: 16,
    shadowColor: Colors.transparentBlack30,
    shadowRadius: 10,
  },
  title: { fontSize: 20, fontWeight: 'bold', textAlign: 'center' },
  message: { fontSize: 16, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12, justifyContent: 'space-between' },
  button: { flexShrink: 1, minWidth: 110, paddingHorizontal: 10 },
  onlyButton: { marginHorizontal: 'auto' },
  buttonText: { fontSize: 16, fontWeight: 'bold', textAlign: 'center' },
});

interface AlertButtonProps extends Pick<ButtonProps, 'testID' | 'onPress' | 'style'> {
  label: string;
  look: 'primary' | 'danger' | 'secondary';
}

function AlertButton({ label, look, style, ...props }: AlertButtonProps) {
  // Each look needs two entries in ModalButtonStyles: "danger" also reads "dangerHover". Hovering
  // and pressing share that second one.
  const pressedStyle = ModalButtonStyles[`${look}Hover`];
  return (
    <Button
      {...props}
      style={[ModalButtonStyles.button, styles.button, ModalButtonStyles[look], style]}
      hoverStyle={pressedStyle}
      activeStyle={pressedStyle}
    >
      <Text style={[styles.buttonText, look !== 'secondary' && ModalButtonStyles.text]}>
        {label}
      </Text>
    </Button>
  );
}

interface AlertDialogProps {
  title?: string;
  message?: ReactNode;
  /**
   * Left out, it counts as false: Modal then gets `disableBackdrop` as true, and the page stays
   * bright.
   */
  useBackdrop?: boolean;
  style?: StyleValue;
  /** Answers without a choice, for the phone's back key. */
  onBack: () => void;
  /** The buttons. */
  children: ReactNode;
}

/**
 * Modal gets neither `onEscape` nor `onOutsideClick`, so Escape and a press on the backdrop leave
 * the question open; the buttons and the back key answer it. A message that is markup can't serve
 * as the accessible label, so without a title such a dialog has none.
 */
function AlertDialog({ title, message, useBackdrop, style, onBack, children }: AlertDialogProps) {
  return (
    <Modal disableBackdrop={!useBackdrop} onBack={onBack}>
      <View
        accessibilityRole="alertdialog"
        accessibilityLabel={title || (typeof message === 'string' ? message : undefined)}
        aria-modal
        style={[styles.box, style]}
      >
        {title && <Text style={styles.title}>{title}</Text>}
        {message && <Text style={styles.message}>{message}</Text>}
        <View style={styles.buttons}>{children}</View>
      </View>
    </Modal>
  );
}

/**
 * The look is fixed once, and the function that comes back is the service's method. Its promise
 * gives true for the confirm button, false for cancel or the back key, and rejects if the dialog
 * throws while rendering.
 */
const ask =
  (look: 'primary' | 'danger'): AlertService['confirm'] =>
  (title, message, options, useBackdrop) => {
    // The options may be missing altogether. Further down, `||` makes an empty label or test ID
    // fall back to the default too.
    const { confirmLabel, cancelLabel, confirmTestID, cancelTestID, additionalStyles } =
      options ?? {};
    return Modal.appendToDOMWithPromise<boolean>((resolve) => (
      <AlertDialog
        {...{ title, message, useBackdrop }}
        style={additionalStyles}
        onBack={() => resolve(false)}
      >
        <AlertButton
          testID={cancelTestID || ':confirm-alert-cancel-button'}
          label={cancelLabel || 'Cancel'}
          look="secondary"
          onPress={() => resolve(false)}
        />
        <AlertButton
          testID={confirmTestID || ':confirm-alert-confirm-button'}
          label={confirmLabel || 'OK'}
          look={look}
          onPress={() => resolve(true)}
        />
      </AlertDialog>
    ));
  };

/**
 * The back key resolves just as the OK button does, so a caller can't tell the two apart.
 */
const tell = (title: string, message?: ReactNode, okTestID?: TestID, useBackdrop?: boolean) =>
  Modal.appendToDOMWithPromise<void>((resolve) => (
    <AlertDialog {...{ title, message, useBackdrop }} onBack={() => resolve()}>
      <AlertButton
        testID={okTestID || ':ok-alert-ok-button'}
        label="OK"
        look="primary"
        style={styles.onlyButton}
        onPress={() => resolve()}
      />
    </AlertDialog>
  ));

/** Alerts inside the page. Unlike the host's, the message of an error may hold markup. */
export const web_alert = {
  confirm: ask('primary'),
  danger: ask('danger'),
  ok: tell,
  // The error object is accepted for the service's signature and not shown. `useBackdrop` isn't
  // passed on, so an error leaves the page undimmed.
  error: (title: string, message?: ReactNode, _errorObject?: unknown, okTestID?: TestID) =>
    tell(title, message, okTestID),
} satisfies AlertService;
