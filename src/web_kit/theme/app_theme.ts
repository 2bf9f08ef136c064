import {
  createTheme,
  responsiveFontSizes,
  type Theme,
  type ThemeOptions,
} from '@mui/material/styles';
import { type Action, createHook, createStore } from 'react-sweet-state';
import { app_theme_colors as colors } from '../../library/style/theme_colors';
import { LOW_SCREEN } from './low_screen';

/** What fades out has given its keys, and those of the phone, back to what lies below. */
export const CLOSES_AT_ONCE = { closeAfterTransition: false };

/** @public */
export const defaultThemeOptions: ThemeOptions = {
  palette: {
    primary: { light: colors.primaryLight, main: colors.primary, dark: colors.primaryDark },
    secondary: {
      light: colors.secondaryLight,
      main: colors.secondary,
      dark: colors.secondaryDark,
      contrastText: '#FFFFFF',
    },
    error: { main: colors.alert, dark: colors.alertDark },
    warning: { main: colors.warning },
    info: { light: colors.infoLight, main: colors.info },
    success: { light: colors.successLight, main: colors.success, dark: colors.successDark },
    text: {
      primary: colors.textPrimary,
      secondary: colors.textSecondary,
      disabled: colors.textDisabled,
    },
  },
  typography: {
    fontFamily: 'Nunito',
    h4: { fontSize: 28, fontWeight: 600 },
    h6: { fontWeight: 600 },
    button: { fontWeight: 600 },
  },
  breakpoints: { values: { xs: 0, sm: 600, md: 992, lg: 1280, xl: 1920 } },
  shape: { borderRadius: 6 },
  components: {
    MuiAvatar: {
      styleOverrides: {
        // Else initials have the page's background colour, which may be transparent, on a grey that hides white.
        colorDefault: ({ theme: { palette } }) => ({
          backgroundColor: palette.grey[600],
          color: palette.common.white,
        }),
      },
    },
    MuiButton: { styleOverrides: { root: { textTransform: 'unset', transition: 'color .01s' } } },
    MuiDialog: {
      defaultProps: CLOSES_AT_ONCE,
      styleOverrides: {
        paper: ({ ownerState: { fullScreen } }) =>
          fullScreen ? {} : { [LOW_SCREEN]: { marginBlock: 8, maxHeight: 'calc(100% - 16px)' } },
      },
    },
    MuiDrawer: { defaultProps: { ModalProps: CLOSES_AT_ONCE } },
    MuiInputBase: {
      styleOverrides: {
        input: { '&::placeholder': { color: colors.textDisabled, opacity: 1 } },
      },
    },
  },
};

type OverrideThemeFunction = (theme: Theme) => Theme;

interface AppThemeState {
  theme: Theme;
  /** For screens that build a variant. */
  defaultThemeOptions: ThemeOptions;
  /** Applied to every theme that is set. */
  overrideThemeFunction?: OverrideThemeFunction;
}

type Thunk = Action<AppThemeState, void, void>;

const initialState: AppThemeState = {
  theme: responsiveFontSizes(createTheme(defaultThemeOptions)),
  defaultThemeOptions,
};

const actions = {
  setAppTheme:
    (theme: Theme): Thunk =>
    ({ getState, setState }) => {
      setState({ theme: getState().overrideThemeFunction?.(theme) ?? theme });
    },
  /** Without a function the theme in force stays, and the next one that is set is kept as it is. */
  setOverrideAppThemeFunction:
    (overrideThemeFunction?: OverrideThemeFunction): Thunk =>
    ({ getState, setState }) => {
      const { theme } = getState();
      setState({ overrideThemeFunction, theme: overrideThemeFunction?.(theme) ?? theme });
    },
};

export const useAppTheme = createHook(createStore({ name: 'appTheme', initialState, actions }));
