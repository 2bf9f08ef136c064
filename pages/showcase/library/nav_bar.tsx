/*
 * Shows the navigation bar with its left, centre and right slots filled, in either of two looks.
 * One boolean state, flipped by the Record button in the middle, decides the bar's colour, its
 * progress props and the light or dark look of the exit and undo buttons. The exit, undo, draft
 * and done buttons change nothing here: they call report, so that a person or a script can see
 * that the press arrived.
 */
import { useState } from 'react';
import { Button } from '../../../src/library/buttons/button';
import { DoneButton } from '../../../src/library/buttons/done_button';
import { ExitButton } from '../../../src/library/buttons/exit_button';
import { ImageButton } from '../../../src/library/buttons/image_button';
import { ImageTextButton } from '../../../src/library/buttons/image_text_button';
import { NavBarButtonStyles } from '../../../src/library/buttons/nav_bar_button_styles';
import { NavBar } from '../../../src/library/navigation/nav_bar';
import { Images } from '../../../src/library/pictures/images';
import { Colors } from '../../../src/library/style/colors';
import { Screen } from '../../../src/library/views/screen';
import { Spacer } from '../../../src/library/views/spacer';
import { Text } from '../../../src/library/views/text';
import { report } from '../reports';

/** The bar as the drawing screen fills it; "Record" shows it as it looks during a recording. */
export default function NavBarShowcase() {
  const [isRecording, setIsRecording] = useState(false);
  // While not recording this is false, and spreading false into JSX props adds none, so the bar is
  // drawn without any progress props. While recording it adds three, with progress fixed at 0.6,
  // as nothing here advances it.
  const recording = isRecording && {
    isProgressBarFlashing: true,
    progress: 0.6,
    progressBackgroundColor: Colors.darkRed,
  };
  // The exit and undo buttons have to switch to their light variants together with the bar's
  // colour, or they would stay dark on red. Done is disabled for as long as the recording lasts.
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
