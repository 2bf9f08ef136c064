import type { Ref } from 'react';
import { type PrimitiveProps, toAttributes } from './attributes';
import type { PressEvent } from './press_tracker';
import type { Style } from './style';
import { usePress } from './use_press';
import './primitives.css';

export interface TextProps extends PrimitiveProps {
  ref?: Ref<HTMLSpanElement>;
  /** Makes the text a control of its own, also inside another text. */
  onPress?: (event: PressEvent) => void;
  /** Cuts a longer text with an ellipsis. */
  numberOfLines?: number;
  /** Whether the reader may select the text. Without it, what surrounds the text decides. */
  selectable?: boolean;
}

/** A run of text that keeps its line breaks and blanks, and reads as its language does. */
export function Text({ onPress, ...props }: TextProps) {
  return onPress ? <PressableText {...props} onPress={onPress} /> : <PlainText {...props} />;
}

function PressableText({ onPress, className = '', ...props }: TextProps) {
  const listeners = usePress({ onPress });
  return (
    <PlainText
      accessibilityRole="button"
      focusable
      {...props}
      {...listeners}
      className={`orvane-pressable ${className}`}
    />
  );
}

function PlainText({ ref, numberOfLines = 0, selectable, style, ...props }: TextProps) {
  const own: Style = {};
  if (numberOfLines > 1) own.WebkitLineClamp = numberOfLines;
  if (selectable !== undefined) own.userSelect = selectable ? 'text' : 'none';
  const lines = ['', ' orvane-text-line', ' orvane-text-lines'][Math.min(numberOfLines, 2)];
  const attributes = toAttributes(`orvane-text${lines}`, 'group', {
    ...props,
    style: [own, style],
  });
  return <span dir="auto" {...attributes} ref={ref} />;
}
