import { useRef, useState } from 'react';
import { Mobile1upBridge } from '../bridge/mobile_1up_bridge';
import type { FeedItemRecord } from './feed_item_record';
import { PageStrip } from './page_strip';
import { PanZoom, type PanZoomHandle } from './pan_zoom';
import { Swipeable } from './swipeable';

export interface OneUpData {
  item: FeedItemRecord;
  initialPageIndex?: number;
  featureFlags: Record<string, unknown>;
}

export function Mobile1upWrapper({ itemData }: { itemData: FeedItemRecord }) {
  const [pageIndex, setPageIndex] = useState(0);
  const [isZoomed, setIsZoomed] = useState(false);
  const panZoom = useRef<PanZoomHandle>(null);
  const pages = itemData.pages?.objects ?? [];
  const go = (index: number) => {
    Mobile1upBridge.helpers.send(null, 'didPage', { pageIndex: index });
    setPageIndex(index);
  };
  return (
    <div style={{ height: '100%', width: '100%', overflow: 'hidden' }}>
      <PanZoom ref={panZoom} onZoomChange={setIsZoomed} picture={{ width: 800, height: 600 }}>
        <Swipeable
          style={{ height: '100%' }}
          isSwipeDisabled={isZoomed}
          swipeFns={{
            onSwipedLeft: () => go((pageIndex + 1) % pages.length),
            onSwipedRight: () => go((pageIndex - 1 + pages.length) % pages.length),
          }}
        >
          <PageStrip index={pageIndex} count={pages.length} hasNeighbours={!isZoomed}>
            {(index) => (
              <img
                src={pages[index]?.composite_image_url}
                alt=""
                draggable={false}
                style={{ width: '100%', height: '100%', objectFit: 'contain' }}
              />
            )}
          </PageStrip>
        </Swipeable>
      </PanZoom>
    </div>
  );
}
