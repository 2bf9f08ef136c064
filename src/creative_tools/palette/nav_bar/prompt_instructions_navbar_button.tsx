/*
 * Shows a button with a round preview of the prompt, and calls the owner's handler on a press. The
 * picture's address is derived from the prompt on each render, and the only state is the address
 * that last failed to load. Without a usable address an icon takes the picture's place.
 */
import { useState } from 'react';
import { Button } from '../../../library/buttons/button';
import type { ForegroundMotif } from '../../../library/buttons/nav_bar_button_styles';
import { navBarButtonStyleProps } from '../../../library/buttons/nav_bar_button_styles';
import { Images } from '../../../library/pictures/images';
import type { PressEvent } from '../../../library/primitives/press_tracker';
import type { StyleValue } from '../../../library/primitives/style';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { square } from '../../../library/style/squares';
import { Image } from '../../../library/views/image';
import { Text } from '../../../library/views/text';
import { resizableImageUrl } from '../../../web_kit/resizable_image_url';

const PREVIEW_PIXELS = 200;

/** What the bar reads of the activity that a drawing answers. */
export interface PromptPreview {
  /**
   * Each level may be missing or null, which leads to the icon and not to an error.
   */
  preview_item?: { versioned_asset_base_url?: string | null } | null;
}

/**
 * On small screens the words are hidden and the picture or icon stands alone. From medium up the
 * words show, so the icon is hidden and a failed picture leaves only text.
 */
const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    width: 'auto',
    small: { minWidth: 30, padding: 0 },
    medium: { paddingHorizontal: 5, paddingVertical: 2 },
    large: { paddingHorizontal: 10, paddingVertical: 4 },
  },
  preview: {
    borderRadius: 100,
    marginRight: 10,
    small: { ...square(30), marginRight: 0 },
    medium: square(27),
    large: square(32),
  },
  // Lines of text in a circle, where the button has no words.
  standIn: {
    backgroundColor: Colors.white,
    borderColor: Colors.white,
    borderRadius: 100,
    borderWidth: 6,
    small: square(28),
    medium: { display: 'none' },
    large: { display: 'none' },
  },
  text: {
    fontWeight: 'bold',
    whiteSpace: 'nowrap',
    small: { display: 'none' },
    medium: { fontSize: 14, marginRight: 5 },
    large: { fontSize: 17 },
  },
});

export interface PromptInstructionsNavBarButtonProps {
  onViewPromptInstructions: ((event: PressEvent) => void) | undefined;
  prompt: PromptPreview;
  textStyles?: StyleValue;
  foregroundMotif?: ForegroundMotif;
}

export function PromptInstructionsNavBarButton({
  onViewPromptInstructions,
  prompt,
  textStyles,
  foregroundMotif,
}: PromptInstructionsNavBarButtonProps) {
  const address = resizableImageUrl(
    PREVIEW_PIXELS,
    PREVIEW_PIXELS,
    prompt.preview_item?.versioned_asset_base_url,
  );
  // Keeping the address and not a flag means that a new prompt needs no reset: after A fails, B
  // differs from it and is tried. Only the latest failure is remembered, so if B fails too, going
  // back to A tries A again.
  const [failedAddress, setFailedAddress] = useState<string>();
  return (
    <Button
      {...navBarButtonStyleProps(foregroundMotif, styles.button)}
      testID=":view-instructions-modal-button"
      accessibilityLabel="View Instructions"
      onPress={onViewPromptInstructions}
    >
      {address && address !== failedAddress ? (
        <Image source={address} style={styles.preview} onError={() => setFailedAddress(address)} />
      ) : (
        <Image source={Images.Icons.align_left} style={styles.standIn} />
      )}
      <Text style={[styles.text, textStyles]}>View Instructions</Text>
    </Button>
  );
}
