import { styled } from '@mui/material/styles';
import type { ComponentProps, CSSProperties } from 'react';

interface GrowingTextareaProps extends ComponentProps<'textarea'> {
  maxRows?: number;
}

/**
 * As high as its text, from `rows` to `maxRows`. It lies over a copy of the text that gives the frame its
 * height, since measuring the text at every key would lay the page out several times.
 */
export function GrowingTextarea({ maxRows, onInput, ...props }: GrowingTextareaProps) {
  return (
    <Frame data-text={props.defaultValue} style={{ '--max-rows': maxRows } as CSSProperties}>
      <textarea
        {...props}
        onInput={(event) => {
          const { parentElement, value } = event.currentTarget;
          if (parentElement) parentElement.dataset.text = value;
          onInput?.(event);
        }}
      />
    </Frame>
  );
}

/** Its lines have the height that MUI gives to those of its inputs. */
const Frame = styled('div')({
  display: 'grid',
  flex: 1,
  minWidth: 0,
  '& > textarea, &::after': { gridArea: '1 / 1', font: 'inherit' },
  '&::after': {
    // A last line that is empty has a height only with something on it.
    content: 'attr(data-text) " "',
    visibility: 'hidden',
    overflow: 'hidden',
    maxHeight: 'calc(var(--max-rows) * 1.4375em)',
    whiteSpace: 'pre-wrap',
    overflowWrap: 'break-word',
  },
});
