/*
 * Shows a re-record button inside a video player through a React portal. A hook adds an empty
 * component to the player while it is paused and keeps that component's element in state, and the
 * portal renders the button into it. The player's "play" and "pause" events drive this, so the
 * button goes when playback starts and comes back when it pauses.
 */
import { useEffect, useState } from 'react';
import { createPortal } from 'react-dom';
import { BasicButtonStyles } from '../../library/buttons/basic_button_styles';
import { Button } from '../../library/buttons/button';
import { Images } from '../../library/pictures/images';
import type { ImageSource } from '../../library/primitives/image';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import { square } from '../../library/style/squares';
import { Image } from '../../library/views/image';
import { Text } from '../../library/views/text';
import { View } from '../../library/views/view';
import type { LibraryPlayer } from '../../media/players/video_js_player';

/**
 * Both `add` and `remove` look the child up by this name, so no reference to it has to be kept.
 */
const CHILD_NAME = 'vjsContextMenu';

const styles = StyleSheet.create({
  button: {
    alignItems: 'center',
    backgroundColor: Colors.white,
    borderRadius: 100,
    height: 60,
    justifyContent: 'center',
    left: '50%',
    position: 'absolute',
    // Below the player's big play button, as far as a low window allows.
    top: 'min(50% + 12em, 100% - 62px)',
    transform: 'translate(-50%, -50%)',
    width: 90,
  },
  frame: {
    alignItems: 'center',
    borderColor: Colors.border,
    borderRadius: 100,
    borderWidth: 1,
    justifyContent: 'center',
    ...square(36),
  },
  icon: square(30),
  text: { fontSize: 12, fontWeight: 'bold' },
});

export interface VideoContextMenuProps {
  /** The ready player of the page's own recording. */
  player: LibraryPlayer;
  onReRecord: () => void;
  icon?: ImageSource;
}

/** The "Re-Record" button inside a player, there while the video is not playing. */
export function VideoContextMenu({
  player,
  onReRecord,
  icon = Images.Icons.re_record_black,
}: VideoContextMenuProps) {
  const element = useChildWhilePaused(player);
  if (!element) return null;
  return createPortal(
    <Button
      testID=":re-record"
      onPress={() => onReRecord()}
      style={[styles.button, BasicButtonStyles.darkGrayShadow]}
    >
      {(status) => (
        <>
          <View style={[styles.frame, status !== 'inactive' && BasicButtonStyles.blueShadow]}>
            <Image source={icon} resizeMode="contain" style={styles.icon} />
          </View>
          <Text style={styles.text}>Re-Record</Text>
        </>
      )}
    </Button>,
    element,
  );
}

/** The element of an empty child of the player. The player doesn't dispose of a child that is removed. */
function useChildWhilePaused(player: LibraryPlayer): Element | undefined {
  const [element, setElement] = useState<Element>();
  useEffect(() => {
    if (player.isDisposed()) return;
    // Without a child this leaves the player alone. Clearing the state makes the component return
    // null, which takes the portal down.
    const remove = () => {
      const child = player.getChild(CHILD_NAME);
      if (child) player.removeChild(child);
      child?.dispose();
      setElement(undefined);
    };
    const add = () => {
      const options = { name: CHILD_NAME };
      // A child that is already there is used again, so a second "pause" event adds no duplicate.
      setElement((player.getChild(CHILD_NAME) ?? player.addChild('Component', options)).el());
    };
    // A player that is already paused when the effect runs fires no event for it, so its state is
    // read once here.
    if (player.paused()) add();
    player.on('play', remove);
    player.on('pause', add);
    return () => {
      // The player may have been disposed of before this cleanup runs, and then its listeners and
      // child are left alone.
      if (player.isDisposed()) return;
      player.off('play', remove);
      player.off('pause', add);
      remove();
    };
  }, [player]);
  return element;
}
