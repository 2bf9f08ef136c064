import { SAMPLE_POST } from '../../phone/sample_post.ts';

export interface ItemPage {
  id: string;
  linkRefId?: string;
  compositeImageUrl?: string;
  compositeImageMapJson?: string;
  compositeImageSize?: { width?: number; height?: number } | null;
  caption?: string;
  audioCaptionUrl?: string;
  videoUrl?: string;
}

/** A piece of work that can be attached to a message. */
export interface Item {
  id: string;
  /** "collection", "text", or an older kind. */
  primaryType: string;
  version: number;
  text?: string;
  audioCaptionUrl?: string;
  attachment?: { url?: string; sourceUrl?: string };
  pages: ItemPage[];
  /** What the creative tool needs to edit it. Only the native app reads it. */
  source?: unknown;
}

const GARDEN_PAGES: ItemPage[] = (SAMPLE_POST.pages?.objects ?? []).map((page, index) => ({
  id: `item_page.${index + 1}`,
  linkRefId: page.link_ref_id,
  compositeImageUrl: page.composite_image_url,
  compositeImageSize: page.composite_image_size,
  compositeImageMapJson: JSON.stringify(page.composite_image_map),
}));

/** The picture of a page of the sample post, without its areas. */
function plainPage(id: string, number: number, fields: Partial<ItemPage> = {}): ItemPage {
  const { compositeImageUrl, compositeImageSize } = GARDEN_PAGES[number - 1] ?? {};
  return { id, compositeImageUrl, compositeImageSize, ...fields };
}

const SAMPLES: Omit<Item, 'version'>[] = [
  { id: 'item.1', primaryType: 'collection', pages: GARDEN_PAGES.slice(0, 3) },
  {
    id: 'item.note',
    primaryType: 'text',
    text: 'Water the beans every second day.\nOne can for each bed is enough.\nThe key hangs in the shed.',
    audioCaptionUrl: '/media/voice_note.mp3',
    pages: [],
  },
  {
    id: 'item.video',
    primaryType: 'collection',
    pages: [plainPage('item_page.video', 2, { videoUrl: '/media/bean.webm' })],
  },
  {
    id: 'item.voice',
    primaryType: 'collection',
    pages: [
      plainPage('item_page.voice', 4, {
        caption: 'What we liked best',
        audioCaptionUrl: '/media/voice_note.mp3',
      }),
    ],
  },
  {
    id: 'item.file',
    primaryType: 'collection',
    attachment: { url: 'https://farm.example/visit.pdf' },
    pages: [plainPage('item_page.file', 5)],
  },
  { id: 'item.older', primaryType: 'image', pages: [plainPage('item_page.older', 6)] },
];

/** One item of every kind, and those that phones have made since. */
export class Items {
  readonly #items = new Map(SAMPLES.map((sample) => [sample.id, { ...sample, version: 1 }]));
  #made = 0;

  get(id = ''): Item | undefined {
    return this.#items.get(id);
  }

  /** As the native app does when its creative tool is done. With an id it is a new version of that item. */
  save({ id = `item.made-${++this.#made}`, ...fields }: Partial<Item> = {}): Item {
    const known = this.get(id) ?? { primaryType: 'collection', pages: GARDEN_PAGES.slice(0, 3) };
    const item = { ...known, ...fields, id, version: (this.get(id)?.version ?? 0) + 1 };
    this.#items.set(id, item);
    return item;
  }

  delete(id: string): boolean {
    return this.#items.delete(id);
  }
}
