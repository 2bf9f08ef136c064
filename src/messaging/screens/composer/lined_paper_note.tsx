/*
 * Draws a text on ruled paper with a red margin line, the rules being a repeated background that
 * has to match the height of the text's lines.
 */
import { styled } from '@mui/material/styles';
import type { CSSProperties } from 'react';
import { LinkedText } from '../linked_text';

const LINE_HEIGHT = 25;
const MARGIN_LINE_LEFT = 24;
const MARGIN_COLOR = 'rgba(255, 0, 0, 0.4)';
const RULE_COLOR = '#91d1d3';

/**
 * Each tile is 24 pixels of white and 1 of rule, 25 like a line of text. Padding at the top would
 * shift the text off the rules. `local` lets the rules scroll along with the text. The text starts
 * at 24 + 10 = 34 pixels, clear of the margin line.
 */
const Paper = styled('div')(({ theme }) => ({
  boxSizing: 'border-box',
  width: '100%',
  height: '100%',
  padding: `0 8px 0 ${MARGIN_LINE_LEFT + 10}px`,
  fontFamily: theme.typography.fontFamily,
  lineHeight: `${LINE_HEIGHT}px`,
  textAlign: 'left',
  whiteSpace: 'pre-wrap',
  overflowWrap: 'anywhere',
  color: theme.palette.text.primary,
  background: [
    `linear-gradient(${MARGIN_COLOR}, ${MARGIN_COLOR}) ${MARGIN_LINE_LEFT}px 0 / 1px 100% no-repeat`,
    `linear-gradient(white ${LINE_HEIGHT - 1}px, ${RULE_COLOR} 0) 0 0 / 100% ${LINE_HEIGHT}px local`,
  ].join(),
}));

export interface LinedPaperNoteProps {
  text: string;
  scrollable?: boolean;
  /** For a note that lies on a button. */
  disableLinks?: boolean;
  style?: CSSProperties;
  className?: string;
}

export function LinedPaperNote({
  text,
  scrollable = false,
  disableLinks = false,
  style,
  className,
}: LinedPaperNoteProps) {
  // A scrollable note takes the focus so that keys can scroll it. The caller's `style` comes last
  // and can override the overflow.
  return (
    <Paper
      className={className}
      tabIndex={scrollable ? 0 : undefined}
      style={{ overflow: scrollable ? 'auto' : 'hidden', ...style }}
    >
      {disableLinks ? text : <LinkedText text={text} />}
    </Paper>
  );
}
