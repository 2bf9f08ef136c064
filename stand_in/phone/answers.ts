import type { ActionOn, Channel } from '../../src/bridge/host_contract';
import type { CanvasItem } from '../../src/creative_tools/screen/canvas_item';
import { loadSavedPost, SAMPLE_ITEM } from './creative_tool/stored_post';
import { linkDetailsOf } from './pickers/link_details';
import { type FileRequest, pickerAnswers } from './pickers/picker_answers';
import { RECORDING_ANSWERS } from './recording_answers';
import { SAMPLE_POST } from './sample_post';

/** Whoever holds the phone: a person in `npm start`, or nobody, for whom the defaults below stand. */
export interface Person {
  confirms(title: string, message: string): boolean | Promise<boolean>;
  reads(title: string, message: string): void | Promise<void>;
  picksFiles(request: FileRequest): Promise<File[]>;
  /** Makes a post in the creative tool, or edits that one. Nothing if they leave the tool. */
  usesTool(edited?: CanvasItem): Promise<CanvasItem | undefined>;
}

export const NOBODY: Person = {
  confirms: () => true,
  reads: () => {},
  picksFiles: async () => [],
  usesTool: async (edited) => edited ?? (await loadSavedPost()) ?? SAMPLE_ITEM,
};

type Parameters = Record<string, unknown>;
type Action = { [On in Channel]: ActionOn<On> }[Channel];
export type Answers = { [Name in Action]?: (parameters: Parameters) => unknown };

/** The answers of a phone on which everything goes well. Notices have none. */
export function defaultAnswers(person: Person): Answers {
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

    ...pickerAnswers(person),
    ...RECORDING_ANSWERS,
    fetchLinkDetails: ({ linkURL }) => linkDetailsOf(String(linkURL)),

    requestOneUpData: () => ({
      item: SAMPLE_POST,
      featureFlags: { 'video-captions-mode': 'view' },
    }),
  };
}
