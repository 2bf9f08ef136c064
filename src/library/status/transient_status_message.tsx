import { useEffect, useEffectEvent, useState } from 'react';
import type { StyleValue } from '../primitives/style';
import { Colors, ColorUtils } from '../style/colors';
import { StyleSheet } from '../style/discrete';
import { Text } from '../views/text';
import { View } from '../views/view';

/** In milliseconds. The pill also waits this long before it fades in. */
const FADE_ANIMATION_DURATION = 250;

export interface StatusMessage {
  text: string;
  /** Milliseconds until it begins to fade out. */
  duration: number;
}

export interface TransientStatusMessageProps {
  statusMessage: StatusMessage;
  style?: StyleValue;
  textStyle?: StyleValue;
  /** The pill is invisible again: time to drop the message. */
  onFadeOutStatusMessage?: () => void;
}

const styles = StyleSheet.create({
  pill: {
    backgroundColor: ColorUtils.setAlpha(Colors.white, 0.85),
    borderRadius: 50,
    padding: 8,
    shadowColor: Colors.transparentBlack30,
    shadowRadius: 5,
    transitionDuration: `${FADE_ANIMATION_DURATION}ms`,
    transitionProperty: 'opacity',
  },
  text: {
    color: Colors.black,
    fontSize: 14,
    fontWeight: 'bold',
    marginHorizontal: 20,
    whiteSpace: 'nowrap',
  },
});

/** One line in a pill that fades in, stays and fades out. Only a new text starts it again. */
export function TransientStatusMessage({
  statusMessage: { text, duration },
  style,
  textStyle,
  onFadeOutStatusMessage,
}: TransientStatusMessageProps) {
  const [visible, setVisible] = useState(false);
  const currentDuration = useEffectEvent(() => duration);
  const finish = useEffectEvent(() => onFadeOutStatusMessage?.());

  // biome-ignore lint/correctness/useExhaustiveDependencies: each text gets its full time.
  useEffect(() => {
    const fadeIn = () => {
      setVisible(true);
      timer = setTimeout(fadeOut, currentDuration());
    };
    const fadeOut = () => {
      setVisible(false);
      timer = setTimeout(() => finish(), FADE_ANIMATION_DURATION);
    };
    let timer = setTimeout(fadeIn, FADE_ANIMATION_DURATION);
    return () => clearTimeout(timer);
  }, [text]);

  return (
    <View
      accessibilityRole="alert"
      pointerEvents="none"
      style={[styles.pill, style, { opacity: visible ? 1 : 0 }]}
    >
      <Text style={[styles.text, textStyle]}>{text}</Text>
    </View>
  );
}
