export const INLINE_ITEM_HEIGHT = 400;
export const ONE_UP_ITEM_HEIGHT = '70vh';
export const MODAL_ITEM_SIZE = { height: '85vh', width: '90vw' };

/** The side of the square in which the pictures of the inline card are asked for. */
export const THUMBNAIL_SIZE = 1080;

/** The item's card in a message bubble. */
export const INLINE_CARD = {
  display: 'flex',
  flexDirection: 'column',
  alignSelf: 'center',
  boxSizing: 'border-box',
  width: { xs: '75vw', sm: '35vw', md: '55vw', lg: '75vw' },
  maxWidth: 'min(425px, 100%)',
  mt: 0.5,
  mb: 1,
} as const;
