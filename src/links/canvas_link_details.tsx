import type { StyleValue } from '../library/primitives/style';
import { Colors } from '../library/style/colors';
import { type SizedStyle, StyleSheet } from '../library/style/discrete';
import { Text } from '../library/views/text';
import { View } from '../library/views/view';

/** The title of a link to a page that no longer exists. */
export const DELETED_PAGE = 'Deleted Page';

/** The accessible name of a link's button. */
export function labelOfLink({ title }: { title?: string }): string {
  if (title === DELETED_PAGE) return DELETED_PAGE;
  return title ? `Follow Link to ${title}` : 'Follow Link';
}

const oneLine: SizedStyle = {
  overflow: 'hidden',
  textAlign: 'start',
  textOverflow: 'ellipsis',
  whiteSpace: 'nowrap',
};

const styles = StyleSheet.create({
  container: {
    backgroundColor: Colors.white,
    borderColor: Colors.black,
    borderRadius: 6,
    display: 'flex',
    flexDirection: 'column',
    height: 55,
    justifyContent: 'center',
    paddingLeft: 10,
    paddingVertical: 5,
    position: 'absolute',
    shadowColor: Colors.transparentBlack20,
    shadowRadius: 6,
  },
  titleText: {
    ...oneLine,
    color: Colors.primary,
    fontWeight: 'bold',
    small: { fontSize: 14 },
    medium: { fontSize: 15 },
    large: { fontSize: 16 },
  },
  deletedTitleText: { color: Colors.textDisabled, cursor: 'default', fontWeight: 'bold' },
  urlText: {
    ...oneLine,
    color: Colors.textPrimary,
    paddingTop: 5,
    small: { fontSize: 12 },
    medium: { fontSize: 13 },
  },
});

export interface CanvasLinkDetailsProps {
  /** Links to pages have no address. */
  linkDetails?: { title?: string; url?: string } | null;
  /** The place beside the link's button, worked out by whoever renders that. */
  calculatedStyles?: StyleValue;
}

/** Shows where a link leads. */
export function CanvasLinkDetails({ linkDetails, calculatedStyles }: CanvasLinkDetailsProps) {
  const { title, url } = linkDetails ?? {};
  return (
    <View style={[styles.container, calculatedStyles]}>
      {linkDetails && (
        <Text style={[styles.titleText, title === DELETED_PAGE && styles.deletedTitleText]}>
          {title}
        </Text>
      )}
      {url && <Text style={styles.urlText}>{url}</Text>}
    </View>
  );
}
