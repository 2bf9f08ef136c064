/*
 * Draws the seek bar and turns touches and keys into commands for the player. A touch pauses the
 * player, its moves seek to the point under the finger, and its end plays on if the player was
 * running before. The new time comes back through the player's context and widens or narrows the
 * played part, while the playhead stays with the finger until it lifts. The playhead is also the
 * element that takes the focus and the keys.
 */
import { type FocusEvent, type KeyboardEvent, useRef, useState } from 'react';
import { clamp } from '../../library/clamp';
import { TouchableView } from '../../library/input/touchable_view';
import type { Gesture } from '../../library/primitives/pan_tracker';
import type { StyleValue } from '../../library/primitives/style';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import { View } from '../../library/views/view';
import { useMediaPlayer } from '../element/media_player_context';

const TOUCH_HEIGHT = 25;
const PLAYHEAD_SIZE = 14;

export interface ScrubberProps {
  /** The colour of the whole track. */
  fillColor?: string;
  /** The colour of the played part and of the playhead. */
  progressColor?: string;
  style?: StyleValue;
  onFocus?: (event: FocusEvent<HTMLElement>) => void;
  onBlur?: (event: FocusEvent<HTMLElement>) => void;
  /** How far the player is turned on the page, in degrees clockwise. */
  angle?: number;
  /** The thickness of the track. */
  height?: number;
}

/**
 * The rail's top of -7 and the track's top of minus its radius centre both on the same line, so
 * the playhead sits in the middle of the track at any thickness. Its left margin of -7 does the
 * same sideways.
 */
const styles = StyleSheet.create({
  touchArea: { cursor: 'pointer', height: TOUCH_HEIGHT, width: '100%' },
  track: { position: 'absolute', left: 0, right: 0, overflow: 'hidden' },
  played: { height: '100%' },
  rail: { position: 'absolute', top: -PLAYHEAD_SIZE / 2, left: 0, right: 0, height: PLAYHEAD_SIZE },
  playhead: {
    position: 'absolute',
    marginLeft: -PLAYHEAD_SIZE / 2,
    borderRadius: PLAYHEAD_SIZE / 2,
    height: PLAYHEAD_SIZE,
    width: PLAYHEAD_SIZE,
  },
});

const inPercent = (share: number) => `${share * 100}%`;

/** The seek bar, which is also the player's slider for the keyboard. */
export function Scrubber({
  fillColor = Colors.mediumDarkGray,
  progressColor = Colors.white,
  style,
  onFocus,
  onBlur,
  angle = 0,
  height = 6,
}: ScrubberProps) {
  const [, { time, duration, paused }, controls] = useMediaPlayer();
  const track = useRef<HTMLDivElement>(null);
  // Remembers across the touch whether the player was running, because the touch itself pauses it.
  // A ref will do, as nothing drawn depends on it.
  const playsOnAfterwards = useRef(false);
  const [isHovered, setIsHovered] = useState(false);
  const [isFocused, setIsFocused] = useState(false);
  /** Where the finger is along the bar, from 0 to 1, while it is down. */
  const [touched, setTouched] = useState<number | null>(null);

  function follow(gesture: Gesture) {
    if (!track.current) return;
    // A finger a quarter of the way along a video of 80 seconds gives 0.25 and seeks to 20.
    const position = positionAlong(track.current, angle, gesture);
    setTouched(position);
    controls.seek(position * duration);
  }

  const toggle = paused ? controls.play : controls.pause;
  // Made anew at each render, so that the space bar's action fits the current paused value. Older
  // browsers call that key "Spacebar".
  const actions = new Map<string, () => void>([
    ['ArrowRight', controls.nudgeForward],
    ['ArrowUp', controls.nudgeForward],
    ['ArrowLeft', controls.nudgeBackward],
    ['ArrowDown', controls.nudgeBackward],
    [' ', toggle],
    ['Spacebar', toggle],
  ]);
  function onKeyDown(event: KeyboardEvent<HTMLElement>) {
    const act = actions.get(event.key);
    if (!act) return;
    // Keys without an action have already returned and keep their usual effect, such as Tab. For
    // the others this stops the page from scrolling, and the next two lines keep the key from
    // handlers further out and from other native listeners on the node where React listens.
    event.preventDefault();
    event.stopPropagation();
    event.nativeEvent.stopImmediatePropagation();
    act();
  }

  // The length may be NaN before the video's data has loaded, or infinite for a live stream. Both,
  // and zero, leave the played share at 0 instead of dividing by them; 30 of 120 seconds gives
  // 0.25.
  const isLengthKnown = duration > 0 && Number.isFinite(duration);
  const played = isLengthKnown ? time / duration : 0;
  // An endless stream has no share to show, so its bar is filled completely once time has passed.
  const isEndless = duration === Number.POSITIVE_INFINITY && time > 0;
  const radius = height / 2;
  return (
    <TouchableView
      style={[styles.touchArea, style]}
      onMouseEnter={() => setIsHovered(true)}
      onMouseLeave={() => setIsHovered(false)}
      onTouchStart={(_event, gesture) => {
        // This paused value is from the last render, so it tells how the player was before the
        // touch.
        playsOnAfterwards.current = !paused;
        controls.pause();
        follow(gesture);
      }}
      onTouchMove={(_event, gesture) => follow(gesture)}
      onTouchEnd={(_event, gesture) => {
        // The last seek comes before playing on, so that the player resumes from where the finger
        // lifted. Clearing the touch hands the playhead back to the player's time.
        follow(gesture);
        setTouched(null);
        if (playsOnAfterwards.current) controls.play();
      }}
    >
      <View
        ref={track}
        style={[
          styles.track,
          { top: -radius, borderRadius: radius, height, backgroundColor: fillColor },
        ]}
      >
        <View
          style={[
            styles.played,
            { width: inPercent(isEndless ? 1 : played), backgroundColor: progressColor },
          ]}
        />
      </View>
      <View className="ov-media-scrubber" style={styles.rail}>
        <View
          testID=":seek-media"
          accessibilityRole="adjustable"
          accessibilityLabel="Seek"
          aria-valuemin={0}
          aria-valuemax={isLengthKnown ? duration : time}
          aria-valuenow={time}
          aria-valuetext={`${Math.floor(time)} seconds`}
          focusable
          style={[
            styles.playhead,
            {
              backgroundColor: progressColor,
              left: inPercent(touched ?? played),
              opacity: isHovered || isFocused || touched !== null ? 1 : 0,
            },
          ]}
          onKeyDown={onKeyDown}
          onFocus={(event) => {
            setIsFocused(true);
            onFocus?.(event);
          }}
          onBlur={(event) => {
            setIsFocused(false);
            onBlur?.(event);
          }}
        />
      </View>
    </TouchableView>
  );
}

/** From 0 at the bar's start to 1 at its end, however the bar is turned and zoomed on the page. */
function positionAlong(bar: HTMLElement, angle: number, { x0, y0, dx, dy }: Gesture): number {
  const cos = Math.cos((angle * Math.PI) / 180);
  const sin = Math.sin((angle * Math.PI) / 180);
  const { offsetWidth, offsetHeight } = bar;
  const { left, top, width, height } = bar.getBoundingClientRect();
  // The offset sizes ignore transforms, while the box around the bar includes them. Width and
  // height of that box add up to the bar's own two sides times the sum of |cos| and |sin|, times
  // the zoom. A bar of 200 by 6 turned by 90 degrees and zoomed twice has a box of 12 by 400: 412
  // / 206 = 2.
  const zoom = (width + height) / ((offsetWidth + offsetHeight) * (Math.abs(cos) + Math.abs(sin)));
  // The middle of the bar is the middle of the box around it, whatever the angle.
  const x = x0 + dx - window.scrollX - (left + width / 2);
  // The gesture counts from the page's corner and the box from the window's, so the scroll
  // distance is taken off.
  const y = y0 + dy - window.scrollY - (top + height / 2);
  // Only the distance along the bar's own direction counts. With a bar 200 long and no zoom, a
  // finger 50 to the right of the middle gives 0.5 + 50 / 200 = 0.75; turned by 90 degrees, 50
  // below the middle gives the same. A finger beyond an end stays at 0 or 1.
  return clamp(0.5 + (x * cos + y * sin) / (offsetWidth * zoom), 0, 1);
}
