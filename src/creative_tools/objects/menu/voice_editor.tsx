/*
 * Places the audio editor by the object's menu and connects its events: recording, saving and
 * uploading go to the attachment functions with the same target, and leaving collapses the menu.
 */
import { useRef } from 'react';
import { AudioEditor } from '../../recording/captions/audio_editor';
import { useKeptInView } from '../kept_in_view';
import type { MenuTarget } from '../object_tools_owner';
import { dropAwaitedFile, pickVoice, saveVoice } from './attachments';
import { EDITOR_SHADOW, getEditorStyle, type MenuPlace } from './menu_layout';

/** The audio editor below the object's menu button. It renders on a layer over the whole window. */
export function VoiceEditor({ target, place }: { target: MenuTarget; place: MenuPlace }) {
  const { view, object } = target;
  const box = useRef<HTMLDivElement>(null);
  useKeptInView(() => box.current);
  // `place` counts from the canvas but the editor lies in the window, so the canvas's corner is
  // needed to convert. It is measured on each render, as the canvas may have moved.
  const canvasCorner = view._canvas.upperCanvasEl.getBoundingClientRect();
  return (
    <AudioEditor
      ref={box}
      originalAudio={object.audioSrc}
      onStartedRecording={() => dropAwaitedFile(target)}
      onSave={(recording) => saveVoice(target, recording)}
      onExit={() => view.changeObjectContextMenuMode('collapsed')}
      onPressUpload={(event) => pickVoice(target, event)}
      style={[EDITOR_SHADOW, getEditorStyle(place, canvasCorner)]}
    />
  );
}
