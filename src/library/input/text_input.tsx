/*
 * Puts the library's text defaults under the caller's style on the primitive text input, and in
 * development builds checks that a test id was given.
 */
import { checkProps, LibraryPropTypes } from '../library_prop_types';
import type { TestID } from '../primitives/attributes';
import {
  TextInput as PrimitiveTextInput,
  type TextInputProps as PrimitiveTextInputProps,
} from '../primitives/text_input';
import { Discrete } from '../style/discrete';
import { textDefaults } from '../style/text_defaults';

export interface TextInputProps extends PrimitiveTextInputProps {
  testID: TestID;
}

export const TextInput = Discrete(function TextInput({ style, ...props }: TextInputProps) {
  if (import.meta.env.DEV) {
    // A failed check is logged and not thrown, so the field still renders.
    checkProps('TextInput', props, { testID: LibraryPropTypes.testID.isRequired });
  }
  return <PrimitiveTextInput {...props} style={[textDefaults, style]} />;
});
