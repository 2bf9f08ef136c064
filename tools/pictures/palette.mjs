// The colours of the pictures, taken from those of the interface.
import { resolve } from 'node:path';
import { runnerImport } from 'vite';
import { projectRoot } from '../pages.mjs';

/**
 * Vite runs the TypeScript file, without the project's own configuration. The await stands at the
 * top level, so modules that import these colours wait until they are there.
 */
const { module } = await runnerImport(resolve(projectRoot, 'src/library/style/colors.ts'), {
  configFile: false,
});

export const { Colors } = module;

/**
 * A name that Colors lacks would give undefined here without an error. Wood alone has its value
 * written out.
 */
export const colors = {
  ink: Colors.black,
  slate: Colors.darkGray,
  grey: Colors.mediumDarkGray,
  line: Colors.border,
  paleGrey: Colors.lightGray,
  white: Colors.white,
  blue: Colors.primary,
  darkBlue: Colors.primaryDark,
  skyBlue: Colors.skyBlue,
  lightBlue: Colors.lightBlue,
  paleBlue: Colors.primaryLight,
  green: Colors.success,
  deepGreen: Colors.deepGreen,
  paleGreen: Colors.fadedGreen,
  yellow: Colors.warning,
  deepYellow: Colors.yellowOrange,
  paleYellow: Colors.draftLight,
  orange: Colors.deepOrange,
  red: Colors.alert,
  pink: Colors.fadedRed,
  wood: '#A0673F',
};
