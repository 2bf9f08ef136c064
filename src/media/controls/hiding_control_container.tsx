import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet } from '../../library/style/discrete';
import { View } from '../../library/views/view';
import { useRestartableTimeout } from '../element/hooks';
import { useMediaPlayer } from '../element/media_player_context';

/**
 * How long the pointer rests before the controls fade, in milliseconds.
 *
 * @public
 */
export const DEFAULT_IDLE = 3000;

const styles = StyleSheet.create({
  controls: {
    ...StyleSheet.absoluteFill,
    transitionDuration: '0.5s',
    transitionProperty: 'opacity',
  },
});

interface HidingControlContainerProps {
  idleDelay?: number;
  children: ReactNode;
}

/** Lays its controls over a video and takes them away while nobody needs them. */
export function HidingControlContainer({
  idleDelay = DEFAULT_IDLE,
  children,
}: HidingControlContainerProps) {
  const [, { paused }] = useMediaPlayer();
  const [isHovered, setIsHovered] = useState(true);
  const [isFocused, setIsFocused] = useState(false);
  const [isIdle, setIsIdle] = useState(false);
  const [, , restartIdleTimer] = useRestartableTimeout(() => setIsIdle(true), idleDelay);
  const isShown = paused || isFocused || (isHovered && !isIdle);
  const meetsHidden = useRef(false);

  function wake() {
    setIsHovered(true);
    setIsIdle(false);
    restartIdleTimer();
  }

  // A player can wait long, and unseen, before it is told to play.
  const greet = useEffectEvent(wake);
  useEffect(() => {
    if (!paused) greet();
  }, [paused]);

  return (
    <View
      style={StyleSheet.absoluteFill}
      onPointerMove={wake}
      onClick={wake}
      onTouchStart={({ currentTarget, target }) => {
        // The captions' menu tells of its touches too, from elsewhere on the page.
        meetsHidden.current = !isShown && currentTarget.contains(target as Node);
      }}
      onTouchEnd={(event) => {
        // A tap on hidden controls only shows them: the click that follows would meet one.
        if (meetsHidden.current && event.cancelable) event.preventDefault();
        wake();
      }}
      onMouseLeave={() => {
        setIsHovered(false);
        setIsFocused(false);
      }}
      onFocus={({ target }) => setIsFocused(target.matches(':focus-visible'))}
      onBlur={() => setIsFocused(false)}
    >
      <View
        style={[styles.controls, { opacity: isShown ? 1 : 0 }]}
        pointerEvents={isShown ? 'auto' : 'none'}
      >
        {children}
      </View>
    </View>
  );
}
