/*
 * Mounts the carousel as a small view of a single page in a real browser and presses its video
 * button, then the picture itself. The callbacks are mocks, so the test reads from their calls
 * what each press led to.
 */
import { expect, it, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { mount } from '../../../tests/mount';
import { calculateRectangularCoordsAroundCenter } from '../../canvas/engine/base/fabric_coordinates';
import type { ClickMapAction, ClickMapArea, FeedItemPageRecord } from '../page/feed_item_record';
import { CollectionFeedItemCarousel } from './collection_feed_item_carousel';

/**
 * Centred on 400, 300, the middle of the 800 by 600 picture below.
 */
const area = (...actions: ClickMapAction[]): ClickMapArea => ({
  actions,
  coords: calculateRectangularCoordsAroundCenter({ x: 400, y: 300 }, 300, 200, 0),
  angle: 0,
});

/**
 * The address ends in # so that the size query added to it falls into the fragment and leaves the
 * SVG intact. The area without actions comes first to give the video's area an index other than 0.
 */
const PAGE: FeedItemPageRecord = {
  item_page_id: 'page.1',
  composite_image_resizable_url: 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"/>#',
  composite_image_size: { width: 800, height: 600 },
  composite_image_map: {
    compositeImageMap: [
      area(),
      area(
        { action: 'video', payload: { videoSrc: '/bean.webm' } },
        {
          action: 'link',
          payload: { type: 'relative_page', destination: 'next_page', externalLinkDetails: {} },
        },
      ),
    ],
  },
};

it('opens the full view for whatever is pressed in a small one', async () => {
  const onOpenItemModal = vi.fn();
  const onPress = vi.fn();
  const { host, unmount } = mount(
    <CollectionFeedItemCarousel
      style={{ height: 300, width: 400 }}
      item={{ num_pages: 1 }}
      pages={[PAGE]}
      pageIndex={0}
      freshOpen
      feedThumbnailImageSize={1080}
      {...{ onOpenItemModal, onPress, goToIndex: vi.fn(), requestErrorAlert: vi.fn() }}
    />,
  );
  expect(host.querySelector('img')?.src).toMatch('?w=1080&h=1080&mode=clip');
  expect(host.querySelector('video')).toBeNull();

  await userEvent.click(page.getByTestId(':watch-video'));
  // Comparing the whole list of calls also proves that there was just one.
  expect(onOpenItemModal.mock.calls).toEqual([[{ pageIndex: 0, activePayloadIndex: 1 }]]);

  await expect.element(page.getByTestId(':follow-link')).toBeDisabled();
  await userEvent.click(page.getByTestId(':open-item-modal'), { position: { x: 114, y: 150 } });
  // Counted over both clicks: had the press on the video button come through as well, there would
  // be two.
  expect(onPress).toHaveBeenCalledOnce();
  unmount();
});
