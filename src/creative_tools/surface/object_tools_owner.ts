/*
 * Builds the object through which menus and buttons of canvas objects reach the surface. It passes
 * on the surface's props and binds functions from several modules to that one surface, so callers
 * need not know it.
 */
import type { ObjectToolsOwner } from '../objects/object_tools_owner';
import { duplicateObject } from './clipboard/duplicate_object';
import { flashLinkDetails } from './importing/links';
import { pickAudio } from './importing/pickers';
import { whileRequesting } from './importing/place_asset';
import { admitVoice } from './page_limits';
import type { Surface } from './surface';
import { showAudioDisabledPill } from './video/playback';

/** What the surface does for the menus and buttons of the objects. */
export function objectToolsOwnerOf(surface: Surface): ObjectToolsOwner {
  // The props are spread first, so the entries below win over props of the same name.
  return {
    ...surface.props,
    flashingLinkFabricObject: surface.state.flashingLinkFabricObject,
    flashLinkDetails: (object) => flashLinkDetails(surface, object),
    onDuplicateObject: (object) => duplicateObject(surface, object),
    whileRequesting: (request) => whileRequesting(surface, request),
    onPressUploadAudio: (...request) => pickAudio(surface, ...request),
    admitVoice: () => admitVoice(surface),
    showAudioDisabledPill: () => showAudioDisabledPill(surface),
  };
}
