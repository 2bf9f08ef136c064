import { type ReactNode, useState } from 'react';
import { createRoot } from 'react-dom/client';
import { Button } from '../buttons/button';
import { OutsideClickTarget } from '../input/outside_click_handler';
import { LAYER_Z_INDEX, zIndexOnTop } from '../layers';
import type { PressEvent } from '../primitives/press_tracker';
import type { Style, StyleValue } from '../primitives/style';
import { Colors } from '../style/colors';
import { StyleSheet } from '../style/discrete';
import { Screen } from '../views/screen';
import { View } from '../views/view';
import { FocusHolder } from './focus_holder';

const OVER_HOST_MODALS = 2000;

const wholeWindow: Style = { ...StyleSheet.absoluteFill, position: 'fixed' };

const styles = StyleSheet.create({
  // What is higher than the window scrolls, and the backdrop stays.
  container: { ...wholeWindow, outlineStyle: 'none', overflowY: 'auto' },
  overlay: { ...wholeWindow, cursor: 'auto' },
  backdrop: { backgroundColor: Colors.transparentBlack50 },
  verticalCenter: { alignItems: 'center', justifyContent: 'center', minHeight: '100%' },
  // Has no place among the page's layers, so that the dialog in it stands as high as it asks to.
  screen: { zIndex: 'auto' },
});

export interface ModalProps {
  children?: ReactNode;
  /** Without it, a press on the backdrop does nothing. */
  onOutsideClick?: (event: PressEvent) => void;
  /** Called only while no other layer covers the dialog. */
  onEscape?: () => void;
  /** For the phone's back key, which else does what Escape does. */
  onBack?: () => void;
  /** Leaves the page behind the dialog as bright as it is. */
  disableBackdrop?: boolean;
  style?: StyleValue;
  backdropStyle?: StyleValue;
  /** Lies on the backdrop, behind the dialog. */
  backdropContent?: ReactNode;
  /** A dialog that shows itself for a moment may leave the keyboard to the page. */
  trapFocus?: boolean;
  zIndexAboveHostModals?: boolean;
}

/** A layer over the whole window with a dialog in its middle. */
export const Modal = Object.assign(
  function Modal({
    children,
    onOutsideClick,
    onEscape,
    onBack,
    disableBackdrop = false,
    style,
    backdropStyle,
    backdropContent,
    trapFocus = true,
    zIndexAboveHostModals = false,
  }: ModalProps) {
    const [zIndex] = useState(() =>
      zIndexOnTop(zIndexAboveHostModals ? OVER_HOST_MODALS : LAYER_Z_INDEX),
    );
    const backdrop = {
      testID: ':modal-backdrop-overlay',
      accessibilityLabel: 'Close modal',
      importantForAccessibility: 'no',
      pointerEvents: disableBackdrop ? 'none' : 'auto',
      style: [styles.overlay, !disableBackdrop && styles.backdrop, backdropStyle],
      children: backdropContent,
    } as const;
    return (
      <FocusHolder isActive={trapFocus} onEscape={() => onEscape?.()} onBack={onBack}>
        <OutsideClickTarget target="Modal" style={[styles.container, { zIndex }]}>
          {onOutsideClick ? (
            <Button {...backdrop} onPress={onOutsideClick} />
          ) : (
            <View {...backdrop} />
          )}
          <View pointerEvents="box-none" style={[styles.verticalCenter, style]}>
            {children}
          </View>
        </OutsideClickTarget>
      </FocusHolder>
    );
  },
  { appendToDOM, appendToDOMWithPromise },
);

/** Shows a dialog apart from the page's own tree, whose providers it doesn't see. Returns its remover. */
function appendToDOM(node: ReactNode, onError?: (error: unknown) => void): () => void {
  const host = document.body.appendChild(document.createElement('div'));
  const root = createRoot(host, { onUncaughtError: onError });
  // A dialog of MUI below this one would hear that the focus went, and take it back.
  host.addEventListener('focusin', (event) => event.stopPropagation());
  root.render(<Screen style={styles.screen}>{node}</Screen>);
  return () => {
    host.remove();
    root.unmount();
  };
}

/**
 * Shows what `render` returns until it calls one of the two functions, or throws while rendering.
 * The dialog is gone when the promise settles.
 */
async function appendToDOMWithPromise<Value = void>(
  render: (resolve: (value: Value) => void, reject: (error: unknown) => void) => ReactNode,
): Promise<Value> {
  let remove = () => {};
  try {
    return await new Promise<Value>((resolve, reject) => {
      remove = appendToDOM(render(resolve, reject), reject);
    });
  } finally {
    remove();
  }
}
