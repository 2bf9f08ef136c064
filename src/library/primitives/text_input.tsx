/*
 * Renders an `input` or, when `multiline`, a `textarea` from one set of attributes, and turns DOM
 * events into callbacks that carry text, selection or size. Two hooks work on the same field
 * through a shared ref. One applies the caller's selection and hands back a flag that the
 * composition events set and clear; the other measures the content after each render and hands
 * back a function that measures on demand.
 */
import {
  type FocusEvent,
  type KeyboardEvent,
  type Ref,
  type RefObject,
  useLayoutEffect,
  useRef,
} from 'react';
import { type PrimitiveProps, toAttributes } from './attributes';
import { useSharedRef } from './page_element';
import './primitives.css';

type Field = HTMLInputElement | HTMLTextAreaElement;

export interface Selection {
  start: number;
  end: number;
}

export interface Size {
  width: number;
  height: number;
}

type Replaced =
  | 'autoCorrect'
  | 'onBlur'
  | 'onChange'
  | 'onCompositionEnd'
  | 'onCompositionStart'
  | 'onFocus'
  | 'onKeyDown'
  | 'onKeyPress'
  | 'onSelect';

export interface TextInputProps extends Omit<PrimitiveProps, Replaced> {
  ref?: Ref<Field>;
  value?: string;
  defaultValue?: string;
  placeholder?: string;
  maxLength?: number;
  autoComplete?: string;
  autoCorrect?: boolean;
  editable?: boolean;
  multiline?: boolean;
  selection?: Selection;
  onChangeText?: (text: string) => void;
  onSelectionChange?: (selection: Selection) => void;
  /** Told in what height the whole text can be seen, at first and whenever that changes. */
  onContentSizeChange?: (size: Size) => void;
  onKeyPress?: (event: KeyboardEvent<Field>) => void;
  /** Enter in a field of one line. The focus stays there. */
  onSubmitEditing?: (event: KeyboardEvent<Field>) => void;
  onFocus?: (event: FocusEvent<Field>) => void;
  onBlur?: (event: FocusEvent<Field>) => void;
}

export function TextInput({
  ref,
  value,
  defaultValue,
  placeholder,
  maxLength,
  autoComplete,
  autoCorrect = true,
  editable = true,
  multiline = false,
  selection,
  onChangeText,
  onSelectionChange,
  onContentSizeChange,
  onKeyPress,
  onSubmitEditing,
  onFocus,
  onBlur,
  ...props
}: TextInputProps) {
  const field = useSharedRef(ref);
  const isComposing = useSelection(field, selection);
  const reportSize = useContentSize(field, onContentSizeChange);

  // The order matters: a caller's props may replace `autoCapitalize` and `dir`, but not the
  // entries that follow the spread.
  const attributes = {
    autoCapitalize: 'sentences',
    dir: 'auto',
    ...toAttributes('orvane-text-input', undefined, props),
    value,
    defaultValue,
    placeholder,
    maxLength,
    autoComplete,
    onFocus,
    onBlur,
    autoCorrect: autoCorrect ? 'on' : 'off',
    readOnly: !editable,
    onChange: ({ currentTarget }: { currentTarget: Field }) => {
      onChangeText?.(currentTarget.value);
      // Without a `value` from the caller, typing need not cause a render, so the layout effect
      // that measures might not run. With one, the size is measured when the new value is
      // rendered.
      if (value === undefined) reportSize();
    },
    onSelect: ({ currentTarget }: { currentTarget: Field }) => {
      const { selectionStart, selectionEnd } = currentTarget;
      onSelectionChange?.({ start: selectionStart ?? 0, end: selectionEnd ?? 0 });
    },
    onKeyDown: (event: KeyboardEvent<Field>) => {
      // The caller hears of the key first, so that its `preventDefault` can hold back the submit
      // below.
      onKeyPress?.(event);
      // Enter during composition confirms the word being composed and must not submit the field.
      const isSubmit = event.key === 'Enter' && !multiline && !event.nativeEvent.isComposing;
      if (isSubmit && !event.defaultPrevented) onSubmitEditing?.(event);
    },
    onCompositionStart: () => {
      isComposing.current = true;
    },
    onCompositionEnd: () => {
      isComposing.current = false;
    },
  };
  return multiline ? (
    <textarea {...attributes} ref={field as RefObject<HTMLTextAreaElement | null>} />
  ) : (
    <input {...attributes} ref={field as RefObject<HTMLInputElement | null>} />
  );
}

/**
 * Puts the selection where the caller says, when the caller says something new. An input method that
 * composes a word holds the selection itself, and would lose the word.
 */
function useSelection(field: RefObject<Field | null>, selection: Selection | undefined) {
  const isComposing = useRef(false);
  const { start, end } = selection ?? {};
  // Runs only when `start` or `end` changes, so a render that repeats the old numbers leaves the
  // user's caret alone. A selection that arrives during composition is skipped and not applied
  // afterwards, unless the numbers change again.
  useLayoutEffect(() => {
    if (start === undefined || end === undefined || isComposing.current) return;
    const { selectionStart, selectionEnd } = field.current ?? {};
    if (selectionStart !== start || selectionEnd !== end) {
      field.current?.setSelectionRange(start, end);
    }
  }, [field, start, end]);
  return isComposing;
}

function useContentSize(
  field: RefObject<Field | null>,
  onContentSizeChange: ((size: Size) => void) | undefined,
) {
  // The size last reported. The effect below runs after every render, so without this check a
  // callback that sets state could render and report without end.
  const last = useRef<Size>(null);
  const reportSize = () => {
    if (!field.current || !onContentSizeChange) return;
    const size = contentSize(field.current);
    if (size.width === last.current?.width && size.height === last.current.height) return;
    last.current = size;
    onContentSizeChange(size);
  };
  useLayoutEffect(reportSize);
  return reportSize;
}

/** A field never says that it needs less than it has, so a twin without any height is asked. */
function contentSize(field: Field): Size {
  // The copy is shallow but keeps attributes such as the class, so the same style rules apply to
  // it.
  const twin = field.cloneNode() as Field;
  twin.value = field.value;
  Object.assign(twin.style, {
    height: '0',
    minHeight: '0',
    overflow: 'hidden',
    position: 'absolute',
    visibility: 'hidden',
    width: `${field.offsetWidth}px`,
  });
  // The twin needs a place in the page to be laid out, and as a sibling it inherits the same
  // styles. It is gone again before the browser paints.
  field.after(twin);
  // `scrollHeight` covers text and padding but no borders, which the difference adds. With a
  // `scrollHeight` of 60, an `offsetHeight` of 18 and a `clientHeight` of 16, the height is 62.
  const height = twin.scrollHeight + twin.offsetHeight - twin.clientHeight;
  twin.remove();
  return { width: field.offsetWidth, height };
}
