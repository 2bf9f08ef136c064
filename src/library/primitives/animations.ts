import type { Style } from './style';

/** Fades out and back in, without end. The key frames stand in primitives.css. */
export const BLINK: Style = {
  animationName: 'orvane-blink',
  animationDuration: '0.7s',
  animationIterationCount: 'infinite',
  animationDirection: 'alternate',
};

export const SPIN: Style = {
  animationName: 'orvane-spin',
  animationDuration: '0.75s',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'linear',
};
