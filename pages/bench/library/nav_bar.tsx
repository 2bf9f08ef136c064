/*
 * Draws a navigation bar with exit and undo on the left, a "Record" toggle in the centre, and
 * draft and done on the right. A single boolean decides the whole look: the bar's colour and
 * progress, the light or dark variants of the buttons, and whether the done button is disabled.
 * Pressing "Record" only flips that boolean, and no recording takes place. The other buttons pass
 * a word to report, which shows that the press arrived.
 */
import { useState } from 'react';
import { Button } from '../../../src/library/button';
import { Colors } from '../../../src/library/colors';
import { DoneButton } from '../../../src/library/done_button';
import { ExitButton } from '../../../src/library/exit_button';
import { ImageButton } from '../../../src/library/image_button';
import { ImageTextButton } from '../../../src/library/image_text_button';
import { Images } from '../../../src/library/images';
import { NavBar } from '../../../src/library/nav_bar';
import { NavBarButtonStyles } from '../../../src/library/nav_bar_button_styles';
import { Screen } from '../../../src/library/screen';
import { Spacer } from '../../../src/library/spacer';
import { Text } from '../../../src/library/text';
import { report } from '../reports';

/** The bar as the drawing screen fills it; "Record" shows it as it looks during a recording. */
export default function NavBarBench() {
  // Starts in the plain look, so the recording look takes one press of "Record", and a second
  // press leads back.
  const [isRecording, setIsRecording] = useState(false);
  // This is either false or the three progress props. Spreading false into JSX adds nothing, so
  // outside a recording the bar gets its colour alone and falls back on its own defaults for the
  // rest.
  const recording = isRecording && {
    isProgressBarFlashing: true,
    progress: 0.6,
    progressBackgroundColor: Colors.darkRed,
  };
  // Exit and undo change their variants with the bar's colour, while the draft button keeps the
  // same black icon in both looks.
  return (
    <Screen>
      <NavBar color={isRecording ? Colors.red : Colors.white} {...recording}>
        <NavBar.Left>
          <ExitButton
            foregroundMotif={isRecording ? 'light' : 'dark'}
            onPress={() => report('exit')}
          />
          <Spacer width={20} flexShrink={1} />
          <ImageButton
            testID=":undo"
            accessibilityLabel="Undo"
            imageSrc={isRecording ? Images.Icons.undo_white : Images.Icons.undo_black}
            imageDisabledSrc={Images.Icons.undo_grey}
            imageProps={{ resizeMode: 'contain', style: NavBarButtonStyles.icon }}
            style={isRecording ? NavBarButtonStyles.defaultLight : NavBarButtonStyles.default}
            hoverStyle={isRecording ? NavBarButtonStyles.hoverLight : NavBarButtonStyles.hover}
            activeStyle={isRecording ? NavBarButtonStyles.activeLight : NavBarButtonStyles.active}
            onPress={() => report('undo')}
          />
        </NavBar.Left>
        <NavBar.Center>
          <Button testID=":record" onPress={() => setIsRecording(!isRecording)}>
            <Text style={{ color: isRecording ? Colors.white : Colors.black }}>Record</Text>
          </Button>
        </NavBar.Center>
        <NavBar.Right>
          <ImageTextButton
            testID=":save-as-draft"
            imageSrc={Images.Icons.drafts_black}
            imageProps={{ resizeMode: 'contain', style: NavBarButtonStyles.icon }}
            spacerWidth={5}
            text="Draft"
            onPress={() => report('draft')}
          />
          <Spacer width={20} flexShrink={1} />
          <DoneButton isDisabled={isRecording} onPress={() => report('done')} />
        </NavBar.Right>
      </NavBar>
    </Screen>
  );
}
