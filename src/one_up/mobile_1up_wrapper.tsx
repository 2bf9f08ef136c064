/** The host's answer to "requestOneUpData". */
export interface OneUpData {
  item: FeedItemRecord;
  featureFlags: Record<string, unknown>;
}

export interface FeedItemRecord {
  item_id: string;
  num_pages: number;
  pages: { objects: { item_page_id: string; composite_image_url: string }[] };
}

/** The pictures of a post's pages, one below the other. */
export function Mobile1upWrapper({ itemData }: { itemData: FeedItemRecord }) {
  return (
    <main style={{ flex: 1, overflow: 'auto' }}>
      {itemData.pages.objects.map((page, index) => (
        <img
          key={page.item_page_id}
          src={page.composite_image_url}
          alt={`Page ${index + 1} of ${itemData.num_pages}`}
          style={{ display: 'block', width: '100%' }}
        />
      ))}
    </main>
  );
}
