import { Colors } from './colors';
import { StyleSheet } from './discrete';
import { StyleConstants } from './style_constants';

/** What every text and text field draws in unless its style says otherwise. */
export const { textDefaults } = StyleSheet.create({
  textDefaults: { fontFamily: StyleConstants.font, color: Colors.textPrimary },
});
