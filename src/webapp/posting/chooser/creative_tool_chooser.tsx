/*
 * Draws a grid of buttons, one for each way to begin a post, below the promotion of the extension.
 * One table drives the buttons and the type of the choice, so a new way starts there. The
 * component keeps no state: a button's status picks its picture and the colour of its pill, and
 * the caller decides where a choice leads.
 */
import { Button } from '../../../library/buttons/button';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { FlexImage } from '../../../library/views/flex_image';
import { Spacer } from '../../../library/views/spacer';
import { Text } from '../../../library/views/text';
import { View } from '../../../library/views/view';
import { ExtensionPromotion } from './extension_promotion';

/**
 * `as const` keeps the literal types that the union below is made of. `picture` is a file name
 * without its ending, and each one needs a second file for hovering: `photo` stands for
 * `photo.svg` and `photo_hover.svg`.
 */
const OPTIONS = [
  { type: 'image', label: 'Photo', testID: ':choose-type-photo', picture: 'photo' },
  { type: 'collection', label: 'Drawing', testID: ':choose-type-canvas', picture: 'drawing' },
  { type: 'video', label: 'Video', testID: ':choose-type-video', picture: 'video' },
  { type: 'upload_file', label: 'Upload', testID: ':choose-type-upload', picture: 'upload' },
  { type: 'text', label: 'Note', testID: ':choose-type-note', picture: 'note' },
  { type: 'link', label: 'Link', testID: ':choose-type-link', picture: 'link' },
] as const;

/**
 * A new row widens this union, and `TOOL_FOR_CHOICE` then fails to compile until it names a tool
 * for it.
 */
export type PostMakingType = (typeof OPTIONS)[number]['type'];

/**
 * Vite turns the pattern into a map from relative path to the picture's address. The keys keep
 * their `./pictures/` prefix, so the lookup has to spell it the same way; a name without a file
 * gives undefined and no error.
 */
const PICTURES = import.meta.glob<string>('./pictures/*.svg', { eager: true, import: 'default' });

const styles = StyleSheet.create({
  grid: {
    alignSelf: 'center',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    maxWidth: 1100,
    width: '100%',
  },
  option: { flexBasis: '33%', flexGrow: 1, minWidth: 160, paddingHorizontal: 10, paddingTop: 30 },
  pill: {
    alignSelf: 'center',
    backgroundColor: Colors.white,
    borderColor: Colors.border,
    borderRadius: 15,
    borderWidth: 1,
    height: 30,
    justifyContent: 'center',
    marginTop: 8,
    paddingHorizontal: 15,
  },
  highlightedPill: { backgroundColor: Colors.mediumGray },
  label: { fontSize: 20, fontWeight: 'bold' },
});

/** The six ways to begin a post. */
export function CreativeToolChooser({
  onChooseType,
}: {
  onChooseType(type: PostMakingType): void;
}) {
  return (
    <View>
      <ExtensionPromotion />
      <View style={styles.grid}>
        {OPTIONS.map(({ type, label, testID, picture }) => (
          <Button
            key={type}
            testID={testID}
            accessibilityLabel={label}
            style={styles.option}
            onPress={() => onChooseType(type)}
          >
            {(status) => {
              const isHighlighted = status === 'hover' || status === 'active';
              return (
                <>
                  <FlexImage
                    source={PICTURES[`./pictures/${picture}${isHighlighted ? '_hover' : ''}.svg`]}
                    aspectRatio={1.5}
                    resizeMode="contain"
                    pointerEvents="none"
                  />
                  <View style={[styles.pill, isHighlighted && styles.highlightedPill]}>
                    <Text selectable={false} style={styles.label}>
                      {label}
                    </Text>
                  </View>
                </>
              );
            }}
          </Button>
        ))}
      </View>
      <Spacer height={50} />
    </View>
  );
}
