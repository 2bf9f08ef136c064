import GlobalStyles from '@mui/material/GlobalStyles';
import { useEffect } from 'react';
import { debounce } from '../../library/debounce';
import { LAYER_CLASS } from '../../library/layers';
import { listen } from '../../library/primitives/listen';
import { useMobileKeyboard } from '../../services/host_keyboard';

/** A field's label stands above its border. */
const GAP = 10;

/**
 * Ends the page, and every dialog over it, above the phone's keyboard. There the field that is typed in
 * stays in sight, with the button of its form.
 */
export function AboveKeyboard() {
  const [{ mobileKeyboardHeight: height, mobileKeyboardAnimationDuration: seconds }] =
    useMobileKeyboard();

  useEffect(() => {
    if (height === 0) return;
    const { style } = document.documentElement;
    const show = debounce(() => {
      const barHeight = document.querySelector('header')?.offsetHeight ?? 0;
      style.scrollPadding = `${barHeight + GAP}px 0 ${height + GAP}px`;
      const field = document.querySelector<HTMLInputElement>(':is(input, textarea):focus');
      // Where there is no room for both, the field comes first.
      field?.form?.querySelector('[type=submit]')?.scrollIntoView({ block: 'nearest' });
      field?.scrollIntoView({ block: 'nearest' });
    }, seconds * 1000);
    show();
    const stopListening = listen(document, { focusin: show, input: show });
    return () => {
      stopListening();
      show.cancel();
      style.scrollPadding = '';
    };
  }, [height, seconds]);

  const transition = `${seconds}s ease-out`;
  return (
    <GlobalStyles
      styles={{
        // A screen fills the body, or scrolls with the window.
        body: {
          position: 'relative',
          height: `calc(100% - ${height}px)`,
          transition: `height ${transition}`,
        },
        '#root': { paddingBottom: height, transition: `padding ${transition}` },
        [`body :is(.${LAYER_CLASS}, .MuiModal-root)`]: {
          marginBottom: height,
          transition: `margin ${transition}`,
        },
      }}
    />
  );
}
