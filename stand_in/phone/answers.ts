import { generateUuid } from '../../src/bridge/uuid';
import { change, forgetAll, recall, remember } from './memory';
import { linkDetailsOf } from './pickers/link_details';
import { type FileRequest, pickerAnswers } from './pickers/picker_answers';
import { SAMPLE_POST } from './sample_post';

/** Whoever holds the phone: a person in `npm start`, or nobody, for whom the defaults below stand. */
export interface Person {
  confirms(title: string, message: string): boolean | Promise<boolean>;
  reads(title: string, message: string): void | Promise<void>;
  picksFiles(request: FileRequest): Promise<File[]>;
}

const NOBODY: Person = {
  confirms: () => true,
  reads: () => {},
  picksFiles: async () => [],
};

type Parameters = Record<string, unknown>;
export type Answers = Record<string, ((parameters: Parameters) => unknown) | undefined>;

/** The answers of a phone on which everything goes well. Notices have none. */
export function defaultAnswers(person: Person = NOBODY): Answers {
  const says = async (parameters: Parameters) => {
    const { alertTitle, alertMessage } = parameters;
    await person.reads(String(alertTitle ?? ''), String(alertMessage ?? ''));
    return 'read';
  };
  return {
    confirmAlertRequested: async (parameters) => {
      const { alertTitle, alertMessage } = parameters;
      const confirmed = await person.confirms(String(alertTitle ?? ''), String(alertMessage ?? ''));
      return confirmed ? 'confirmed' : 'denied';
    },
    okAlertRequested: says,
    errorAlertRequested: says,

    requestInitialCanvasData: initialCanvasData,
    autosavePagesData: async ({ pages }) => {
      await remember('pages', pages);
    },
    autosaveCurrentPageId: async ({ currentPageId }) => {
      await remember('currentPageId', currentPageId);
    },
    autosaveCompositeImageURLs: (parameters) => {
      const { compositeImageURLsToUpdate, compositeImageURLsPageIdsToDelete } = parameters;
      return updateMap('pictures', compositeImageURLsToUpdate, compositeImageURLsPageIdsToDelete);
    },
    autosaveCompositeImageScaleMappings: (parameters) => {
      const { compositeImageScaleMappingsToUpdate, compositeImageScaleMappingsToDelete } =
        parameters;
      return updateMap(
        'scales',
        compositeImageScaleMappingsToUpdate,
        compositeImageScaleMappingsToDelete,
      );
    },
    onDoneButtonPressed: uploadAssets,
    onSaveDraft: uploadAssets,
    finishDraftingDrawingItem: async () => {
      await forgetAll();
      return 'uploaded';
    },

    ...pickerAnswers(person),
    onCameraPictureAdded: ({ imageDataUrl }) => ({ assetUrl: imageDataUrl }),
    onCameraVideoAdded: keepRecording,
    onScreenRecordingAdded: keepRecording,
    fetchLinkDetails: ({ linkURL }) => linkDetailsOf(String(linkURL)),
    audioRecordingPermissionsRequested: () => 'granted',
    startAudioRecordingRequested: () => 'started',
    stopAudioRecordingRequested: (parameters) => parameters.audioDataUrl,

    requestOneUpData: () => ({
      item: SAMPLE_POST,
      featureFlags: { 'video-captions-mode': 'view' },
    }),
  };
}

async function initialCanvasData() {
  const pages = (await recall('pages')) as unknown[] | undefined;
  const work = {
    autosavedPagesDataArray: pages,
    autosavedCurrentPageId: await recall('currentPageId'),
    autosavedCompositeImageURLs: (await recall('pictures')) ?? {},
    autosavedCompositeImageScaleMappings: (await recall('scales')) ?? {},
  };
  return {
    featureFlags: { 'max-pages-creative-tools': 20 },
    account: { currentRole: 'student', personId: 'person.1' },
    initialCreativeTool: 'drawing',
    showSaveAsDraft: true,
    ...(pages?.length ? work : {}),
  };
}

async function updateMap(name: string, changes: unknown, removed: unknown): Promise<void> {
  await change(name, (known) => {
    const map: Parameters = { ...(known as object), ...(changes as object) };
    for (const pageId of (removed as string[] | undefined) ?? []) delete map[pageId];
    return map;
  });
}

const keepRecording = ({ videoDataUrl, thumbnailDataUrl }: Parameters) => ({
  assetUrl: videoDataUrl,
  thumbnailUrl: thumbnailDataUrl,
});

/** The uploader's answer: for each local address the id under which the file is now stored. */
function uploadAssets(parameters: Parameters): Record<string, string> {
  const { outstandingAssets } = parameters as { outstandingAssets?: string[] };
  return Object.fromEntries(
    (outstandingAssets ?? []).map((address) => [address, `stored-asset-${generateUuid()}`]),
  );
}
