/*
 * Loads one picture and follows it from loading to loaded or failed. A load hands the picture's
 * natural size to onLoad; an error goes to onFail and into the log, together with the state of the
 * connection. Nothing here leads back to loading, so another attempt needs a fresh element, which
 * the parent gets by changing the React key.
 */
import { useState } from 'react';
import type { ImageErrorEvent, ImageProps } from '../../library/primitives/image';
import type { Style } from '../../library/primitives/style';
import { ActivityIndicator } from '../../library/status/activity_indicator';
import { StyleSheet } from '../../library/style/discrete';
import { Delayed } from '../../library/views/delayed';
import { Image } from '../../library/views/image';
import { useLogging } from '../../services/containers/logging_container';
import { useNetworkConnection } from '../../services/containers/network_connection_container';
import type { Size } from './picture_fit';

interface PagePictureProps {
  address: string | undefined;
  testID: `:item-${string}` | undefined;
  accessibilityLabel: string;
  style: Style;
  decoding: ImageProps['decoding'];
  logData: Record<string, unknown>;
  onLoad: (ownSize: Size) => void;
  onFail: () => void;
}

/** The picture of a page. One that failed is tried again under another React key. */
export function PagePicture({ address, logData, onLoad, onFail, ...picture }: PagePictureProps) {
  const logging = useLogging();
  const [isOnline] = useNetworkConnection();
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');

  function fail({ nativeEvent }: ImageErrorEvent) {
    // Failed also withdraws the source below, so this element stops asking for an address that
    // didn't work.
    setState('failed');
    onFail();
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
      source={state === 'failed' ? undefined : address}
      resizeMode="contain"
      onError={fail}
      onLoad={({ currentTarget: { naturalWidth: width, naturalHeight: height } }) => {
        // Leaving the loading state unmounts the spinner together with its delay, so a quick
        // picture isn't followed by a late spinner.
        setState('loaded');
        onLoad({ width, height });
      }}
    >
      {address && state === 'loading' && (
        <Delayed delay={250}>
          <ActivityIndicator size="large" style={StyleSheet.absoluteFill} />
        </Delayed>
      )}
    </Image>
  );
}
