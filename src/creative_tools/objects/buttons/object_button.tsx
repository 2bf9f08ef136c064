/*
 * Draws one round button around a point of the canvas, with whatever pops out of it inside the
 * same element. Hover and focus are both reported through onPointedAt, and the parent answers by
 * setting isHighlighted, which shows the children. Being pressed shows them as well, without the
 * parent's help.
 */
import type { ReactNode } from 'react';
import type { ButtonRef } from '../../../canvas/view/keyboard/focus_order';
import { Button, type ButtonProps } from '../../../library/buttons/button';
import { ActionButton } from '../../../library/buttons/canvas_action_button';
import type { ImageSource } from '../../../library/primitives/image';
import { StyleSheet } from '../../../library/style/discrete';
import { square } from '../../../library/style/squares';
import { View } from '../../../library/views/view';
import { keepElementIn } from '../button_element';
import type { ButtonPlace } from './button_layout';

const styles = StyleSheet.create({
  button: { borderRadius: 100, position: 'absolute' },
  canvasCorner: { position: 'absolute' },
});

export interface ObjectButtonProps
  extends Pick<
    ButtonProps,
    'testID' | 'accessibilityLabel' | 'onPress' | 'focusable' | 'isDisabled'
  > {
  /**
   * Receives the button's element through keepElementIn, and null when the button goes away.
   */
  buttonRef: ButtonRef;
  /**
   * Gives the middle of the button, not its corner.
   */
  place: ButtonPlace;
  /**
   * Used for the hovered look too.
   */
  picture: ImageSource;
  isHighlighted: boolean;
  /** The mouse or the keyboard focus came or went. */
  onPointedAt(isPointedAt: boolean): void;
  /** Shows while the button is highlighted or pressed, and is part of it. Placed in pixels of the canvas. */
  children?: ReactNode;
}

/** The round button for an object's voice or link. */
export function ObjectButton({
  buttonRef,
  place,
  picture,
  isHighlighted,
  onPointedAt,
  children,
  ...props
}: ObjectButtonProps) {
  const radius = place.diameter / 2;
  // A place at 381, 280 with a diameter of 30 gives left 366 and top 265. The wrapper of the
  // children is moved back by the same amounts, so their own left and top count from the canvas's
  // corner and not from the button's.
  const [left, top] = [place.x - radius, place.y - radius];
  return (
    <Button
      {...props}
      ref={keepElementIn(buttonRef)}
      style={[styles.button, square(place.diameter), { left, top }]}
      onHoverStart={() => onPointedAt(true)}
      onHoverEnd={() => onPointedAt(false)}
      onFocus={() => onPointedAt(true)}
      onBlur={() => onPointedAt(false)}
    >
      {(status) => (
        <>
          {children && (isHighlighted || status === 'active') && (
            <View style={[styles.canvasCorner, { left: -left, top: -top }]}>{children}</View>
          )}
          <ActionButton
            buttonSize={place.diameter}
            position={{ x: radius, y: radius }}
            imageSrc={picture}
            imageHoverSrc={picture}
            isHovered={isHighlighted}
            isActive={status === 'active'}
          />
        </>
      )}
    </Button>
  );
}
