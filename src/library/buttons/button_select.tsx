/*
 * Makes a list of buttons act as one choice. The select holds no state: it clones each option with
 * whether its value is the chosen one and with handlers that add that value to the event. A press
 * thus runs from the button through `onSelect` to the caller's `onChange`, and the look changes
 * when the caller passes a new `value`.
 */
import { Children, cloneElement, isValidElement, type ReactElement, type ReactNode } from 'react';
import { nameOfComponent } from '../../services/containers/component_name';
import { checkProps } from '../library_prop_types';
import type { TestID } from '../primitives/attributes';
import type { PressEvent } from '../primitives/press_tracker';
import type { ViewProps } from '../primitives/view';
import { View } from '../views/view';
import { Button, type ButtonProps } from './button';

type Value = string | number | symbol;

export interface ButtonSelectOptionProps extends Omit<ButtonProps, 'onPress' | 'onSelect'> {
  value: Value;
  /** The select around the option gives it these three. */
  isSelected?: boolean;
  onSelect?: (event: PressEvent) => void;
  onHover?: () => void;
}

/** One choice of a `ButtonSelect`. The selected one keeps its pressed look. */
export function ButtonSelectOption({
  value: _value,
  isSelected = false,
  onSelect,
  onHover,
  style,
  activeStyle,
  ...props
}: ButtonSelectOptionProps) {
  // `activeStyle` goes in twice: within `style` it marks the selected option at rest, and as
  // itself it marks a press. A `hoverStyle` still lies over the first of these. The value is held
  // back from the button.
  return (
    <Button
      {...props}
      accessibilityRole="option"
      accessibilityStates={isSelected ? ['selected'] : []}
      onPress={onSelect}
      onHoverStart={onHover}
      style={[style, isSelected && activeStyle]}
      activeStyle={activeStyle}
    />
  );
}

export interface ButtonSelectProps<V extends Value> extends Omit<ViewProps, 'onChange'> {
  testID: TestID;
  value: V;
  onChange?: (value: V, event: PressEvent) => void;
  onHover?: (value: V) => void;
  /** `ButtonSelectOption`s. */
  children?: ReactNode;
}

/** A row of buttons of which one is chosen. Its caller owns the choice. */
export function ButtonSelect<V extends Value>({
  value,
  onChange,
  onHover,
  style,
  children,
  ...props
}: ButtonSelectProps<V>) {
  return (
    <View accessibilityRole="listbox" {...props} style={[{ flexDirection: 'row' }, style]}>
      {Children.map(children, (option) => {
        // Text, numbers and empty children pass through as they are, since they have no props to
        // add to.
        if (!isValidElement<ButtonSelectOptionProps & { value: V }>(option)) return option;
        if (import.meta.env.DEV) checkProps('ButtonSelect', { option }, { option: checkOption });
        const own = option.props.value;
        // These replace what an option was given under the same names, even with undefined:
        // without `onChange`, an option's own `onSelect` is not called either.
        const given: Partial<ButtonSelectOptionProps> = {
          isSelected: own === value,
          onSelect: onChange && ((event) => onChange(own, event)),
          onHover: onHover && (() => onHover(own)),
        };
        return cloneElement(option, given);
      })}
    </View>
  );
}

/**
 * Returns the error instead of throwing it, or null if the option is fine.
 */
function checkOption({ option }: { [name: string]: ReactElement<{ value?: Value }> }) {
  if (option?.type !== ButtonSelectOption) {
    return new Error(
      `Invalid child supplied to ButtonSelect. ButtonSelect must have an array of ButtonSelectOptions as children, but got an element of ${nameOfComponent(option?.type ?? '')}`,
    );
  }
  // Only a missing value is refused; 0 and an empty string are values like others.
  return option.props.value === undefined
    ? new Error(
        'Invalid ButtonSelectOption supplied to ButtonSelect. A ButtonSelectOption must have a `value` prop.',
      )
    : null;
}
