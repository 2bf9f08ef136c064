/*
 * Adds size-class styles to the primitive text and puts shared defaults ahead of the caller's
 * style.
 */
import { Text as PrimitiveText, type TextProps } from '../primitives/text';
import { Discrete } from '../style/discrete';
import { textDefaults } from '../style/text_defaults';

export const Text = Discrete(function Text({ style, ...props }: TextProps) {
  return <PrimitiveText {...props} style={[textDefaults, style]} />;
});
