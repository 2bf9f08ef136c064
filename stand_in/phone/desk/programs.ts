import { mdiDraw, mdiForumOutline, mdiImageOutline } from '@mdi/js';

export const VIEWER = 'one_up.html';
export const TOOL = 'creative_tool.html';
export const MESSAGING = 'messaging.html';

interface Program {
  name: string;
  icon?: string;
  /** What is worth trying there. */
  hint: string;
}

/** By their address, without the first "/". */
type ProgramGroup = Record<string, Program>;

export const PROGRAMS: ProgramGroup = {
  [VIEWER]: {
    name: 'One-up viewer',
    icon: mdiImageOutline,
    hint: 'Swipe through the post, zoom in, and press the small buttons: they play voices and videos, and follow links.',
  },
  [TOOL]: {
    name: 'Creative tool',
    icon: mdiDraw,
    hint: 'Draw, then start again: it is all still there. After Done the viewer shows your post.',
  },
  [MESSAGING]: {
    name: 'Messaging',
    icon: mdiForumOutline,
    hint: 'Add an attachment to draw one, and watch it arrive on a second phone.',
  },
};

/** Nobody has to be signed in for them. Whoever is then chosen to hold the phone sees them too. */
export const SHARED_LINKS: ProgramGroup = {
  'activity/AbC123': {
    name: 'An activity',
    hint: 'A shared link, opened without an account. Add a response, or choose who holds the phone.',
  },
  'lesson/L1': { name: 'A lesson', hint: 'A shared link, opened without an account.' },
};

export const SHOWCASES: ProgramGroup = {
  'showcase/library.html': { name: 'Library', hint: 'The parts that every screen is drawn with.' },
  'showcase/webapp.html': {
    name: 'Web app',
    hint: 'The homes, feeds and activities of whoever holds the phone.',
  },
};

export const hintOf = (address: string): string | undefined =>
  ({ ...PROGRAMS, ...SHARED_LINKS, ...SHOWCASES })[address]?.hint;

/** Every address that names no file is the messaging page's. */
export const isMessagingPage = (address: string): boolean =>
  address === MESSAGING || !address.includes('.html');
