import { flatten, type Style, setStyleAttributePreprocessor } from './style';

const absoluteFill: Style = Object.freeze({
  position: 'absolute',
  top: 0,
  right: 0,
  bottom: 0,
  left: 0,
});

export const StyleSheet = {
  /** Each named style becomes a value of its own, by which it can be recognised later. */
  create<Name extends string>(styles: Record<Name, Style>): Record<Name, Style> {
    const handles = { ...styles };
    for (const name in handles) handles[name] = Object.freeze({ ...handles[name] });
    return handles;
  },
  flatten,
  absoluteFill,
  /** The thinnest line that the screen can draw. */
  hairlineWidth: 1 / (window.devicePixelRatio || 1),
  setStyleAttributePreprocessor,
};
