/*
 * Decides whether a user gets the banner about the browser extension, and logs what they do with
 * it. The feature flag, the teacher's role, Chrome on the web platform and the lack of the
 * extension must all come together. `NotificationBanner` keeps the permanent dismissal, so it may
 * still render nothing when the conditions here hold.
 */
import { useEffect } from 'react';
import { Environment } from '../../../bridge/environment';
import { ServiceSettings } from '../../../bridge/service_settings';
import { Images } from '../../../library/pictures/images';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { Text } from '../../../library/views/text';
import { useAccount } from '../../../services/containers/account_container';
import { useFeatureFlag } from '../../../services/containers/feature_flags_container';
import { useLogging } from '../../../services/containers/logging_container';
import { openAddress } from '../../../web_kit/controls/open_address';
import { NotificationBanner } from './notification_banner';

const styles = StyleSheet.create({
  text: { color: Colors.white, flexShrink: 1, fontSize: 16 },
  link: { color: Colors.white, fontSize: 16, textDecorationLine: 'underline' },
});

/** Tells a teacher whose browser could have the extension about it. */
export function ExtensionPromotion() {
  const isPromoted = useFeatureFlag('show-chrome-extension-promo');
  const [account] = useAccount();
  const logging = useLogging();
  // The conditions are tried in order, so the check for an installed extension runs only when the
  // others hold.
  const isShown =
    Boolean(isPromoted) &&
    account?.currentRole === 'teacher' &&
    Environment.isChrome &&
    Environment.platform === Environment.WEB &&
    !Environment.hasOrvaneChromeExtension();

  // Builds the full event name, so `clicked` is logged as `chrome_extension_promo_clicked`.
  const log = (event: string) =>
    logging.info(`chrome_extension_promo_${event}`, {
      person_id: account?.personId,
      category: 'chrome_extension',
    });
  useEffect(() => {
    if (isShown) log('displayed');
  });

  function openStore() {
    log('clicked');
    // Opens a new tab, so the page with the chooser stays where it is.
    openAddress(ServiceSettings.extensionStoreAddress, '_blank');
  }

  // Stands after the hooks, since React needs the same hooks in every render, shown or not.
  if (!isShown) return null;
  return (
    <NotificationBanner
      iconURL={Images.Icons.notification}
      dismissPermanentlyID="show_chrome_extension_promo"
      onDismiss={() => log('dismissed')}
    >
      <Text style={styles.text}>
        {
          'Get the Gatherwick Chrome extension and give students a quick way to bring work from any website into Orvane. '
        }
        <Text testID=":download-extension" style={styles.link} onPress={openStore}>
          Download now!
        </Text>
      </Text>
    </NotificationBanner>
  );
}
