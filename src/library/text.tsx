/*
 * Draws text in the default font and colour; the caller's style comes later in the list and so
 * wins.
 */
import { Discrete } from './discrete';
import { Text as PrimitiveText, type TextProps } from './primitives/text';
import { textDefaults } from './text_defaults';

export const Text = Discrete(function Text({ style, ...props }: TextProps) {
  return <PrimitiveText {...props} style={[textDefaults, style]} />;
});
