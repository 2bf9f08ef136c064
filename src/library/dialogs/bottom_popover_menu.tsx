import type { ReactNode } from 'react';
import { Button } from '../buttons/button';
import { ExitButton } from '../buttons/exit_button';
import type { PressEvent } from '../primitives/press_tracker';
import { Colors } from '../style/colors';
import { StyleSheet } from '../style/discrete';
import { View } from '../views/view';
import { FocusHolder } from './focus_holder';

const styles = StyleSheet.create({
  layer: { bottom: 0, left: 0, outlineStyle: 'none', position: 'fixed', right: 0, zIndex: 1000 },
  overlay: { ...StyleSheet.absoluteFill, cursor: 'auto', position: 'fixed' },
  container: {
    backgroundColor: Colors.white,
    borderColor: Colors.lightGray,
    borderRadius: 2,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    borderWidth: 1,
    bottom: 0,
    height: 'auto',
    // Above an open keyboard a phone on its side has hardly any height left: the rest scrolls.
    maxHeight: '100vh',
    minHeight: 140,
    overflowX: 'hidden',
    overflowY: 'auto',
    position: 'absolute',
    shadowColor: Colors.darkGray,
    shadowOffset: { width: 0, height: 2 },
    shadowRadius: 8,
    width: '100%',
  },
  close: { alignSelf: 'flex-end', padding: 8, position: 'sticky', top: 0, zIndex: 1 },
});

export interface BottomPopoverMenuProps {
  /** Called for the close button, a press on the backdrop and Escape. */
  onOutsideClick: (event: PressEvent | KeyboardEvent) => void;
  /** The sheet would not close now. */
  isCloseDisabled?: boolean;
  width?: number;
  children?: ReactNode;
}

/** A sheet along the bottom edge, for choices that belong to the whole page. */
export function BottomPopoverMenu({
  onOutsideClick,
  isCloseDisabled = false,
  width,
  children,
}: BottomPopoverMenuProps) {
  return (
    <FocusHolder onEscape={onOutsideClick}>
      <View style={styles.layer}>
        <Button
          testID=":modal-backdrop-overlay"
          accessibilityLabel="Close modal"
          importantForAccessibility="no"
          onPress={onOutsideClick}
          style={styles.overlay}
        />
        <View style={[styles.container, { width }]}>
          <View style={styles.close}>
            <ExitButton
              testID=":close-sheet"
              accessibilityLabel="Close"
              isDisabled={isCloseDisabled}
              onPress={onOutsideClick}
            />
          </View>
          {children}
        </View>
      </View>
    </FocusHolder>
  );
}
