/*
 * Draws links to an attachment's file and its source in one centred line, which wraps where the
 * room is narrow. Both addresses pass through webAddressOf first, and a press hands the result to
 * openWebLink. Without a file address nothing is drawn.
 */
import { webAddressOf } from '../../../../basics/web_address';
import { ServiceSettings } from '../../../../bridge/service_settings';
import { BasicButtonStyles } from '../../../../library/buttons/basic_button_styles';
import { Button } from '../../../../library/buttons/button';
import type { TestID } from '../../../../library/primitives/attributes';
import { Colors } from '../../../../library/style/colors';
import { StyleSheet } from '../../../../library/style/discrete';
import { Text } from '../../../../library/views/text';
import { View } from '../../../../library/views/view';
import { openWebLink } from '../../../../links/open_web_link';
import type { FeedItemRecord } from '../../../../one_up/page/feed_item_record';

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 10,
    justifyContent: 'center',
    marginTop: 15,
  },
  button: {
    backgroundColor: Colors.white,
    borderColor: Colors.border,
    borderRadius: 100,
    borderWidth: 1,
    paddingHorizontal: 10,
    paddingVertical: 5,
  },
  text: { color: Colors.black, fontSize: 14 },
});

/** Open the file that an item was made from, and the document that this was a copy of. */
export function AttachmentButtons({ attachment }: Pick<FeedItemRecord, 'attachment'>) {
  // An absent attachment gives two undefined entries, which webAddressOf has to accept.
  const [url, source] = [attachment?.url, attachment?.source_url].map(webAddressOf);
  // The source alone is not enough: without a file address its button is left out too.
  if (!url) return null;
  // Chooses only the label. Without a source it is undefined, which has no effect because it is
  // read only inside the source branch.
  const isGoogleDoc = source?.includes(ServiceSettings.googleDocsDomain);
  return (
    <View style={styles.line}>
      <OpenButton testID=":view-attachment-button" label="View Original" url={url} />
      {source && (
        <OpenButton
          testID=":view-attachment-source-button"
          label={isGoogleDoc ? 'View Google Doc' : 'View Source Document'}
          url={source}
        />
      )}
    </View>
  );
}

/**
 * The label is both the visible text and the accessible name, so the two can't drift apart.
 */
function OpenButton({ testID, label, url }: { testID: TestID; label: string; url: string }) {
  return (
    <Button
      testID={testID}
      accessibilityLabel={label}
      style={styles.button}
      hoverStyle={BasicButtonStyles.hover}
      activeStyle={BasicButtonStyles.active}
      onPress={() => openWebLink(url)}
    >
      <Text style={styles.text}>{label}</Text>
    </Button>
  );
}
