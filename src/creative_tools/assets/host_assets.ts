/** What a host's pickers and cameras are asked, and what they answer. */

import type { ValueOf } from '../../basics/value_of';
import type { TriggeringEvent } from '../../bridge/bridge_message';
import type { AudioRecording } from '../../canvas/document/drawing_page';
import type { LockStatus } from '../../canvas/engine/base/saved_keys';
import type { VideoOrigin } from '../../canvas/engine/objects/orvane_fabric_video';

export const AssetTypeFilters = {
  image: 'image',
  video: 'video',
  audio: 'audio',
  document: 'document',
} as const;

export type AssetType = ValueOf<typeof AssetTypeFilters>;

/** How a host wants an asset placed. */
export interface AssetOptions {
  /** 1 fits it into the canvas, 0.5 makes it half that size. */
  scale?: number;
  /** In page units, to the right and down. */
  offset?: number;
  setAsActiveObject?: boolean;
  lockStatus?: LockStatus;
  /** Set on the new object. */
  metadata?: { origin?: VideoOrigin };
}

/** A camera video that new work begins with fills its page, and stays where it is. */
export const VIDEO_AS_PAGE: AssetOptions = {
  metadata: { origin: 'VIDEO_RECORDING' },
  scale: 1,
  lockStatus: 'locked',
};

export interface CanvasAssetInfo {
  type: 'image' | 'video' | 'audio';
  assetUrl: string;
  /** The poster of a video. */
  thumbnailUrl?: string;
  options?: AssetOptions;
}

/** The request for a voice file has the filters alone. */
export interface CurrentPageAssetsInfo {
  assetTypeFilters: AssetType[];
  currentPageHasVideo?: boolean;
  alreadyHasVideoAlertTitle?: string;
  alreadyHasVideoAlertMessage?: string;
}

export interface PickedAssets {
  assets: CanvasAssetInfo[];
  /** A video was left out because the page has one. */
  showAlreadyHasVideoAlertMessage?: boolean;
}

/** A key starts a picker or a camera without an event. Both reject when the user backs out. */
export type PickAssets = (
  event: TriggeringEvent | undefined,
  request: CurrentPageAssetsInfo,
) => Promise<PickedAssets>;

export type CaptureAsset = (event?: TriggeringEvent) => Promise<CanvasAssetInfo>;

/** Has the user choose one audio file for a voice caption. It is neither placed nor uploaded. */
export type PickAudio = (
  event: TriggeringEvent | undefined,
  saveAudio: (audio: AudioRecording) => void,
  onAudioSelected?: () => void,
  onError?: () => void,
) => Promise<void>;
