import { useEffect, useRef, useState } from 'react';
import { TextInput, type TextInputProps } from './text_input';

const LOWEST = 90;
/** The sheet around the field takes the focus when it opens. The field takes it after that. */
const FOCUS_DELAY_MS = 100;

export interface ExpandableTextInputProps extends Omit<TextInputProps, 'ref' | 'value'> {
  textcaption: string;
  maxheight?: number;
}

/** A text field that is as high as its text, within bounds. */
export function ExpandableTextInput({
  textcaption,
  maxheight = 400,
  autoFocus = true,
  style,
  ...props
}: ExpandableTextInputProps) {
  const field = useRef<HTMLTextAreaElement>(null);
  const [height, setHeight] = useState(LOWEST);
  const [selection, setSelection] = useState({
    start: textcaption.length,
    end: textcaption.length,
  });

  useEffect(() => {
    if (!autoFocus) return;
    const timer = setTimeout(() => field.current?.focus(), FOCUS_DELAY_MS);
    return () => clearTimeout(timer);
  }, [autoFocus]);

  const updateSize = (contentHeight: number) => {
    if (contentHeight >= LOWEST && contentHeight <= maxheight) setHeight(contentHeight);
  };
  return (
    <TextInput
      spellCheck
      maxLength={5000}
      {...props}
      ref={field}
      multiline
      value={textcaption}
      selection={selection}
      style={[{ height }, style]}
      onContentSizeChange={(size) => updateSize(size.height)}
      onSelectionChange={setSelection}
    />
  );
}
