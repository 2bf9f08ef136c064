import type { FabricObject } from 'fabric';
import type { AudioRecording } from '../../canvas/document/drawing_page';
import type { ObjectRecord } from '../../canvas/engine/base/page_record';
import type { StylePreset } from '../../canvas/engine/objects/style_preset';
import type { CanvasView } from '../../canvas/view/canvas_view';
import type { FetchLinkDetails } from '../../links/canvas_link_utils';
import type { PickAudio } from '../assets/host_assets';
import type { PageLinks } from './page_links';

/** What the menus and buttons of the objects need beyond the canvas view. */
export interface ObjectToolsOwner extends PageLinks {
  labelStylePreset: StylePreset;
  shapeStylePreset: StylePreset;
  /** A new preset restyles the selected label or shape. */
  onLabelStylePresetChange(preset: StylePreset): void;
  onShapeStylePresetChange(preset: StylePreset): void;
  onDuplicateObject(object: FabricObject): void;
  /** Changes objects that are no longer on the canvas. `update` answers the same record for all others. */
  onLeftObjectChanged?(pageId: string, update: (record: ObjectRecord) => ObjectRecord): void;
  /** The page is not complete without the answer, so Done is held back for a limited time. */
  whileRequesting<Answer>(request: Promise<Answer>): Promise<Answer>;

  fetchLinkDetails?: FetchLinkDetails;
  /** Without it a web link opens in a new window. */
  followExternalLink?(url: string): void;
  /** Has the details of a new link shown for a moment, by making its object the flashing one. */
  flashLinkDetails(object: FabricObject): void;
  flashingLinkFabricObject: FabricObject | null;

  /** Returns the address to store for a voice. */
  uploadAudio?(audio: AudioRecording): Promise<string | null | undefined>;
  onPressUploadAudio: PickAudio;
  /** Whether the page has room for another voice. If not, the user is told. */
  admitVoice(): boolean;
  showAudioDisabledPill(): void;

  /** The page's caption button then leaves its corner free. */
  showCaptionButtonInMoreMenu?: boolean;
}

/** The object that an action began with. It stays that one, whatever is selected meanwhile. */
export interface MenuTarget {
  view: CanvasView;
  owner: ObjectToolsOwner;
  object: FabricObject;
}
