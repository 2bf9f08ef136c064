/*
 * Lists the situations in which the creative tool can be opened, each with a name and a function
 * for the initial data peculiar to it. The answer to requestInitialCanvasData calls the chosen
 * function and lays its result over the defaults and the autosaved work, so a key returned here
 * wins over both. The flags below are the base to which an opening's own flags are added.
 */
import type { InitialCanvasData } from '../../../src/creative_tools/screen/android/initial_canvas_data';
import { loadSavedPost, SAMPLE_ITEM } from './stored_post';

interface Opening {
  name: string;
  data(): Partial<InitialCanvasData> | Promise<Partial<InitialCanvasData>>;
}

/** What the native app can open the creative tool with. */
export const OPENINGS = {
  drawing: { name: 'A new drawing', data: () => ({}) },
  post: {
    name: 'A stored post',
    // A post saved earlier comes first; the sample stands in until there is one.
    data: async () => ({ item: (await loadSavedPost()) ?? SAMPLE_ITEM }),
  },
  activity: {
    name: 'An activity',
    data: () => ({
      promptInfo: {
        prompt_id: 'prompt.1',
        preview_item: { name: 'Draw your bean', versioned_asset_base_url: '/media/garden_2.jpg' },
      },
    }),
  },
  pictures: {
    name: 'Background pictures',
    // Each id is the address without its leading slash, as in "media/garden_4.jpg".
    data: () => ({
      imagesForFullScreenBackground: [1, 4, 6].map((number) => ({
        imgUrl: `/media/garden_${number}.jpg`,
        s3id: `media/garden_${number}.jpg`,
      })),
    }),
  },
  photo: {
    name: 'The photo camera',
    data: () => ({ initialCreativeTool: 'photo_camera' as const }),
  },
  video: {
    name: 'The video camera',
    data: () => ({ initialCreativeTool: 'video_camera' as const }),
  },
  link: { name: 'A link', data: () => ({ initialCreativeTool: 'link' as const }) },
} satisfies Record<string, Opening>;

export type OpeningName = keyof typeof OPENINGS;

export const TOOL_FLAGS = {
  'enable-tool-keyboard-shortcuts': true,
  'canvas-keyboard-navigation': true,
  'canvas-aspect-ratio-behavior': 'editable',
  'canvas-custom-alt-text': true,
  'enable-lock-size': true,
  'enable-mirrorcam-button': true,
  'enable-per-change-frame-capture': true,
  'video-captions-mode': 'edit',
  'max-pages-creative-tools': 20,
  'max-audio-objects-per-page': 5,
  'max-audio-recording-duration': 300,
  'max-video-recording-duration': 300,
  'max-video-size-creative-tools': 200_000_000,
};
