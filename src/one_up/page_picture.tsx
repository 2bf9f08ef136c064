/*
 * Shows a picture and mounts it anew after a failure, once the connection is back. An error sets a
 * flag and is logged; when isOnline turns true, the effect clears the flag and raises the attempt.
 * As the attempt is the key of the image, React then builds a new element, which loads the address
 * afresh.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Image } from '../library/image';
import type { ImageErrorEvent } from '../library/primitives/image';
import type { Style } from '../library/primitives/style';
import { useLogging } from '../services/logging_container';
import { useNetworkConnection } from '../services/network_connection_container';
import type { Size } from './picture_fit';

interface PagePictureProps {
  address: string | undefined;
  testID: `:item-${string}` | undefined;
  accessibilityLabel: string;
  style: Style;
  logData: Record<string, unknown>;
  onLoad: (ownSize: Size) => void;
}

/** The picture of a page. One that didn't load is tried again when the device is back online. */
export function PagePicture({ address, logData, onLoad, ...picture }: PagePictureProps) {
  const logging = useLogging();
  const [isOnline] = useNetworkConnection();
  const [hasFailed, setHasFailed] = useState(false);
  const [attempt, setAttempt] = useState(1);

  // An effect event sees the latest hasFailed without making the effect depend on it. As a
  // dependency, each failure while online would start the next attempt at once, without end.
  const tryAgain = useEffectEvent(() => {
    // The effect also runs on mount, when there is nothing to repeat.
    if (!hasFailed) return;
    setHasFailed(false);
    setAttempt(attempt + 1);
  });
  useEffect(() => {
    if (isOnline) tryAgain();
  }, [isOnline]);

  function fail({ nativeEvent }: ImageErrorEvent) {
    setHasFailed(true);
    logging.error('Error loading composite image', {
      ...logData,
      assetUrl: address,
      imageErrorMessage: nativeEvent.error,
      isOnline,
      origin: 'Collection feed item page',
    });
  }

  return (
    <Image
      {...picture}
      key={attempt}
      source={address}
      resizeMode="contain"
      onError={fail}
      onLoad={({ currentTarget: { naturalWidth: width, naturalHeight: height } }) =>
        onLoad({ width, height })
      }
    />
  );
}
