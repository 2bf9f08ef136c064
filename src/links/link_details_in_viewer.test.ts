/*
 * Checks that on a page other than the creative tool, a caller's answer is completed with the
 * requested address and a showable picture, even when the lookup fails.
 */
import { expect, it } from 'vitest';

// Set before the dynamic imports, since static ones would load the modules first, without this
// page name.
document.documentElement.dataset.page = 'one_up';
const { getURLLinkDetails } = await import('./canvas_link_utils');
const { Images } = await import('../library/pictures/images');

const URL = 'https://garden.example/beans';

it.each([
  {
    answer: { encoded_image: 'QUJD', image_filetype: 'image/png' },
    source: 'data:image/png;base64,QUJD',
  },
  { answer: null, source: Images.Graphics.no_image },
])('completes what a caller looked up: $answer', async ({ answer, source }) => {
  const lookup = async () => {
    if (!answer) throw new Error('offline');
    return { url_status: 'ok_url' as const, url: 'https://other.example', ...answer };
  };
  const details = await getURLLinkDetails(URL, lookup, true);
  expect(details).toMatchObject({ url: URL, encoded_image: source });
});
