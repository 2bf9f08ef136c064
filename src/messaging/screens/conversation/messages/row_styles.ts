import { styled } from '@mui/material/styles';

export const AVATAR_SIZE = 34;
export const SMALL_ICON_SIZE = 15;
const WIDEST_MESSAGE = 440;

/**
 * The message list's scroller, with the styles of its rows. Rows mount in the middle of a fling,
 * so they are plain elements with class names rather than a styled component each.
 */
export const Scroller = styled('section')(({ theme: { palette, typography, spacing } }) => ({
  ...typography.body1,
  display: 'flex',
  flexDirection: 'column-reverse',
  flex: '1 1 0',
  overflow: 'hidden auto',
  overflowAnchor: 'none',
  contain: 'strict',
  // Scrolled by the compositor, without a repaint for every frame.
  willChange: 'scroll-position',
  outlineOffset: -2,
  color: palette.text.primary,

  '.content': { flex: 'none' },
  '.row': {
    // Painted by itself: a row that comes or goes repaints no other.
    contain: 'layout',
    display: 'flex',
    flexDirection: 'column',
    padding: spacing(0.5, 2),
    // A button of the row above may reach into the padding.
    pointerEvents: 'none',
    '> *': { pointerEvents: 'auto' },
  },
  '.message': {
    display: 'flex',
    alignItems: 'flex-end',
    alignSelf: 'flex-start',
    gap: spacing(1),
    maxWidth: `min(${WIDEST_MESSAGE}px, 85%)`,
  },
  '.parts': {
    display: 'flex',
    flexDirection: 'column',
    alignItems: 'flex-start',
    gap: spacing(0.5),
    minWidth: 0,
    '> *': { maxWidth: '100%' },
  },
  '.message.own': { alignSelf: 'flex-end', '.parts': { alignItems: 'flex-end' } },

  '.avatar': { position: 'relative', flex: 'none', lineHeight: 0 },
  '.blockBadge': {
    position: 'absolute',
    right: -4,
    bottom: -4,
    padding: 1,
    borderRadius: '50%',
    background: palette.common.white,
    color: palette.error.main,
  },
  '.icon': { flex: 'none', width: '1em', height: '1em', fill: 'currentColor' },
  '.icon.quiet': { color: palette.action.active },
  '.icon.seen': { color: palette.primary.main },
  '.smallIcon': { flex: 'none', fontSize: SMALL_ICON_SIZE },

  '.caption': { ...typography.caption, lineHeight: 1.3, overflowWrap: 'anywhere' },
  '.bubble': { display: 'flex', flexDirection: 'column', padding: spacing(1, 1.5, 0.5) },
  '.text': { margin: 0, whiteSpace: 'pre-wrap', overflowWrap: 'anywhere', textAlign: 'start' },
  'a.fromMe': { color: palette.primary.contrastText },
  'a.fromThem': { color: palette.text.primary },
  '.footer': { display: 'flex', alignItems: 'center', justifyContent: 'space-between', gap: 5 },
  '.menuButton': {
    flex: 'none',
    margin: spacing(-1, -1.5, -1, 0),
    padding: spacing(1),
    borderRadius: '50%',
    fontSize: 24,
    transition: 'background-color 150ms',
    '@media (hover: hover)': {
      '&:hover': { background: palette.action.hover },
    },
  },

  '.status': {
    ...typography.caption,
    display: 'flex',
    alignItems: 'center',
    gap: 5,
    color: palette.text.secondary,
  },
  // Room for a finger, without making the row taller.
  'button.status': { margin: spacing(-1, 0), padding: spacing(1, 0) },
  '.underlined': { textDecoration: 'underline' },
}));
