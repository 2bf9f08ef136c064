/*
 * A coloured bar with an optional icon, content of the caller's choice and a dismiss button. With
 * a `dismissPermanentlyID` it starts hidden, asks the persistent storage and appears unless a
 * dismissal is found there. Without a key it shows at once, and nothing is read or stored.
 */
import { type ReactNode, useEffect, useState } from 'react';
import type { StyleValue } from '../../../library/primitives/style';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { Image } from '../../../library/views/image';
import { View } from '../../../library/views/view';
import { persistentStorage } from '../../../services/persistent_storage';
import { DismissButton } from './dismiss_button';

/**
 * Any other stored value, or none, counts as not dismissed.
 */
const DISMISSED = '1';
/** When the banner is removed after its dismissal: a little later than the end of its fade. */
const REMOVAL_MS = 350;

/**
 * Shared by `top` and `bottom`, whose names have to match the values of `float`, as
 * `styles[float]` looks them up.
 */
const floating = { position: 'absolute', left: 0, right: 0, zIndex: 9999 } as const;

const styles = StyleSheet.create({
  banner: {
    alignItems: 'center',
    backgroundColor: Colors.primary,
    flexDirection: 'row',
    padding: 10,
    transitionDuration: '0.3s',
    transitionProperty: 'opacity',
  },
  top: { ...floating, top: 0 },
  bottom: { ...floating, bottom: 0 },
  faded: { opacity: 0 },
  icon: { height: 30, marginRight: 10, width: 30 },
  content: { alignItems: 'center', flex: 1, flexDirection: 'row' },
});

interface NotificationBannerProps {
  iconURL?: string;
  /** Unless it is given, a banner that can do anything with a dismissal has the button. */
  showDismissButton?: boolean;
  float?: 'top' | 'bottom';
  onDismiss?(): void;
  /** A banner that was dismissed under this key never comes back. */
  dismissPermanentlyID?: string;
  style?: StyleValue;
  children?: ReactNode;
}

export function NotificationBanner({
  iconURL,
  float,
  onDismiss,
  dismissPermanentlyID: key,
  showDismissButton = Boolean(onDismiss || key),
  style,
  children,
}: NotificationBannerProps) {
  // Hidden at first when there is a key, so that a banner closed on an earlier visit doesn't flash
  // up before the storage answers.
  const [wasDismissed, setDismissed] = useState(Boolean(key));
  const [isFaded, setFaded] = useState(false);
  useEffect(() => {
    if (!key) return;
    // A failed read is only logged, and the banner then stays hidden.
    persistentStorage
      .getHashed(key)
      .then((value) => setDismissed(value === DISMISSED), console.error);
  }, [key]);

  function dismiss() {
    setFaded(true);
    if (key) {
      persistentStorage.setHashed(key, DISMISSED);
      setTimeout(() => setDismissed(true), REMOVAL_MS);
    }
    // Called at once, while the fade is still running, and not after the removal.
    onDismiss?.();
  }

  if (wasDismissed) return null;
  return (
    <View style={[styles.banner, float && styles[float], isFaded && styles.faded, style]}>
      {iconURL && <Image source={iconURL} resizeMode="contain" style={styles.icon} />}
      <View style={styles.content}>{children}</View>
      {showDismissButton && <DismissButton foregroundMotif="light" onPress={dismiss} />}
    </View>
  );
}
