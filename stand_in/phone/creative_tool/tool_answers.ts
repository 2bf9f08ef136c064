import type { InitialCanvasData } from '../../../src/creative_tools/screen/android/initial_canvas_data';
import type { CanvasItem } from '../../../src/creative_tools/screen/canvas_item';
import type { UploadData } from '../../../src/creative_tools/screen/saving/upload_records';
import type { Answers, Person } from '../answers';
import { keptFilesIn } from '../files';
import { HOLDERS, type Holder, roleOf } from '../holders';
import { OPENINGS, type OpeningName, TOOL_FLAGS } from './openings';
import type { SavedWork } from './saved_work';
import { loadSavedPost, savePost, uploadFiles } from './stored_post';

export interface ToolOptions {
  /** A new drawing unless told otherwise. */
  opening?: OpeningName;
  /** Goes over what the opening says. Its flags are added to the phone's own. */
  data?: Partial<InitialCanvasData>;
  /** The viewer gets the post that was saved last, and not the sample. */
  showsSavedPost?: boolean;
  /** Under which name the work is autosaved: that of the opening unless told otherwise. */
  workName?: string;
  /** The native app has closed the tool. Without a post the work was given up. */
  onClose?(savedPost?: CanvasItem): void;
}

/** How the native app opens the creative tool, keeps its autosave and takes the finished work. */
export function toolAnswers(
  work: SavedWork,
  person: Person,
  holder: Holder,
  { opening = 'drawing', data: given, showsSavedPost, onClose }: ToolOptions = {},
): Answers {
  let opened: Partial<InitialCanvasData> = {};
  let hasLoaded = false;

  /** The page takes an http address for a stored file, so the phone looks for its own ones itself. */
  const upload = async ({ outstandingAssets }: Record<string, unknown>) =>
    uploadFiles([...(outstandingAssets as string[]), ...keptFilesIn(await work.pages())]);

  return {
    async requestInitialCanvasData(): Promise<InitialCanvasData> {
      opened = { ...(await OPENINGS[opening].data()), ...given };
      return {
        account: {
          currentRole: roleOf(HOLDERS[holder].accountId),
          personId: HOLDERS[holder].accountId,
        },
        initialCreativeTool: 'drawing',
        showSaveAsDraft: true,
        ...(await work.read()),
        ...opened,
        featureFlags: { ...TOOL_FLAGS, ...opened.featureFlags },
      };
    },
    didFinishLoadingCanvas() {
      hasLoaded = true;
    },
    async viewPromptInstructions() {
      const name = opened.promptInfo?.preview_item?.name ?? 'Instructions';
      await person.reads(name, 'Draw the plant as it looks today, and name its parts.');
    },

    autosavePagesData: ({ pages }) => work.set('autosavedPagesDataArray', pages),
    autosaveCurrentPageId: ({ currentPageId }) => work.set('autosavedCurrentPageId', currentPageId),
    autosaveCompositeImageURLs: (report) =>
      work.update(
        'autosavedCompositeImageURLs',
        report.compositeImageURLsToUpdate,
        report.compositeImageURLsPageIdsToDelete,
      ),
    autosaveCompositeImageScaleMappings: (report) =>
      work.update(
        'autosavedCompositeImageScaleMappings',
        report.compositeImageScaleMappingsToUpdate,
        report.compositeImageScaleMappingsToDelete,
      ),
    setCurrentCreativeTool: ({ currentCreativeTool }) =>
      work.set('currentCreativeTool', currentCreativeTool),

    onDoneButtonPressed: upload,
    onSaveDraft: upload,
    async finishDraftingDrawingItem({ uploadData }) {
      const post = await savePost(uploadData as UploadData, opened.item);
      await work.forget();
      onClose?.(post);
      return 'uploaded';
    },
    async cancelDraftingDrawingItem({ shouldSkipGoBackAlert }) {
      const isWanted =
        shouldSkipGoBackAlert || (await person.confirms('Leave?', 'Your changes will be lost.'));
      if (!isWanted) return;
      // Nobody has given up work that the tool could not show.
      if (hasLoaded) await work.forget();
      onClose?.();
    },

    ...(showsSavedPost && {
      requestOneUpData: async () => ({ item: await loadSavedPost(), featureFlags: TOOL_FLAGS }),
    }),
  };
}
