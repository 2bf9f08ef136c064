/*
 * Renders an announcement, and cuts a text of more than a few lines to a beginning followed by a
 * button that toggles the rest. The cut is computed by clampText from the real paragraph, and is
 * taken again when the paragraph's size, the loaded fonts, the text or the button's label changes.
 * Whether the button exists depends on that measurement alone; whether the whole text shows is a
 * separate state.
 */
import Card from '@mui/material/Card';
import Typography from '@mui/material/Typography';
import { useLayoutEffect, useRef, useState } from 'react';
import { textOf } from '../../basics/outside_values';
import { useTranslation } from '../../services/texts/i18n';
import { CoreButtonBase } from '../../web_kit/controls/core_button_base';
import type { PostRecord } from '../posts/post_record';
import { clampText, ELLIPSIS, LINK_WEIGHT } from './clamp_text';

/**
 * The button counts too: the beginning, the ellipsis and the label together fit into these lines.
 */
const COLLAPSED_LINES = 4;

/**
 * clampText measures the label with the same LINK_WEIGHT and in the paragraph's font. If the
 * button were drawn wider than that, it could spill onto a fifth line.
 */
const link = {
  font: 'inherit',
  fontWeight: LINK_WEIGHT,
  verticalAlign: 'baseline',
  color: 'primary.main',
  '&.Mui-focusVisible': { textDecoration: 'underline' },
  // A finger gets more to hit than the line is high.
  '&::after': { content: '""', position: 'absolute', inset: -10 },
};

/** The text of an announcement. A long one is shown whole only on request. */
export function AnnouncementText({ post }: { post: PostRecord }) {
  const { t } = useTranslation('common');
  // Blank lines at the end would otherwise count as lines and could bring up a button that reveals
  // nothing.
  const text = textOf(post.main_content?.text)?.trimEnd() ?? '';
  const readMore = t('announcementTextExpand');
  const paragraph = useRef<HTMLParagraphElement>(null);
  // Undefined both before the first measurement and for a text that fits; either way the text is
  // shown whole and without a button. An empty string is still a cut.
  const [beginning, setBeginning] = useState<string>();
  const [isExpanded, setExpanded] = useState(false);

  // A layout effect measures before the browser paints, so a long text doesn't flash up whole
  // first.
  useLayoutEffect(() => {
    const element = paragraph.current;
    if (!element) return;
    const measure = () => setBeginning(clampText(element, text, COLLAPSED_LINES, readMore));
    measure();
    // Toggling changes the paragraph's height and so triggers a measurement too. That ends there,
    // since the cut is taken from the full text in a separate probe: at the same width it is the
    // same string, and setting it again changes nothing.
    const observer = new ResizeObserver(measure);
    observer.observe(element);
    document.fonts.addEventListener('loadingdone', measure);
    return () => {
      observer.disconnect();
      document.fonts.removeEventListener('loadingdone', measure);
    };
  }, [text, readMore]);

  return (
    <Card data-testid=":announcement" sx={{ padding: 2 }}>
      <Typography ref={paragraph} sx={{ whiteSpace: 'pre-wrap', overflowWrap: 'anywhere' }}>
        {isExpanded ? text : (beginning ?? text)}
        {beginning !== undefined && (
          <span style={{ whiteSpace: isExpanded ? 'normal' : 'nowrap' }}>
            {isExpanded ? ' ' : `${ELLIPSIS} `}
            <CoreButtonBase
              aria-expanded={isExpanded}
              data-testid=":toggleAnnouncementButton"
              instrument={
                isExpanded ? 'collapseFullAnnouncementText' : 'expandFullAnnouncementText'
              }
              sx={link}
              onClick={() => setExpanded(!isExpanded)}
            >
              {isExpanded ? t('announcementTextCollapse') : readMore}
            </CoreButtonBase>
          </span>
        )}
      </Typography>
    </Card>
  );
}
