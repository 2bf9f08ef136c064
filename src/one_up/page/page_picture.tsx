import { useEffect, useState } from 'react';
import type { ImageErrorEvent, ImageProps } from '../../library/primitives/image';
import type { Style } from '../../library/primitives/style';
import { ActivityIndicator } from '../../library/status/activity_indicator';
import { ErrorWithIcon } from '../../library/status/error_with_icon';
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
}

const styles = StyleSheet.create({
  // Between the paging buttons.
  error: { ...StyleSheet.absoluteFill, paddingHorizontal: 50 },
});

const describeFailure = (isOnline?: boolean) =>
  isOnline === false
    ? 'Cannot load picture. Check your internet connection.'
    : 'This picture could not be loaded.';

/** The picture of a page. One that didn't load is tried again when the device is back online. */
export function PagePicture({ address, logData, onLoad, ...picture }: PagePictureProps) {
  const logging = useLogging();
  const [isOnline] = useNetworkConnection();
  const [outcome, setOutcome] = useState<{ address?: string; state: 'loaded' | 'failed' }>();
  const state = outcome && outcome.address === address ? outcome.state : 'loading';
  useEffect(() => {
    if (isOnline) setOutcome((last) => (last?.state === 'failed' ? undefined : last));
  }, [isOnline]);

  function fail({ nativeEvent }: ImageErrorEvent) {
    setOutcome({ address, state: 'failed' });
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
        setOutcome({ address, state: 'loaded' });
        onLoad({ width, height });
      }}
    >
      {address && state === 'loading' && (
        <Delayed delay={250}>
          <ActivityIndicator size="large" style={StyleSheet.absoluteFill} />
        </Delayed>
      )}
      {state === 'failed' && (
        <ErrorWithIcon error={describeFailure(isOnline)} style={styles.error} />
      )}
    </Image>
  );
}
