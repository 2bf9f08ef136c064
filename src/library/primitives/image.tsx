import type { Ref, SyntheticEvent } from 'react';
import { type PrimitiveProps, toAttributes } from './attributes';
import { flatten, type ResizeMode } from './style';
import './primitives.css';

export type ImageSource = string | { uri?: string } | null | undefined;

export const addressOf = (source: ImageSource): string | undefined =>
  typeof source === 'string' ? source : source?.uri;

export interface ImageErrorEvent {
  nativeEvent: { error: string };
}

export interface ImageProps extends Omit<PrimitiveProps, 'onLoad' | 'onError'> {
  ref?: Ref<HTMLDivElement>;
  source: ImageSource;
  resizeMode?: ResizeMode;
  /** 'async' lets the browser paint frames without the picture until it is decoded. */
  decoding?: 'async' | 'auto';
  onLoad?: (event: SyntheticEvent<HTMLImageElement>) => void;
  onError?: (event: ImageErrorEvent) => void;
}

/** A picture in a box whose size is never the picture's own. */
export function Image({
  ref,
  source,
  resizeMode,
  decoding,
  onLoad,
  onError,
  children,
  ...props
}: ImageProps) {
  const address = addressOf(source);
  const objectFit = resizeMode ?? flatten(props.style).resizeMode ?? 'cover';
  return (
    <div {...toAttributes('orvane-view orvane-image', 'img', props)} ref={ref}>
      {address && (
        <img
          alt=""
          draggable={false}
          decoding={decoding}
          src={address}
          style={{ objectFit }}
          onLoad={(event) => {
            event.currentTarget.style.visibility = '';
            onLoad?.(event);
          }}
          onError={({ currentTarget }) => {
            // The browser would show the mark of a broken picture.
            currentTarget.style.visibility = 'hidden';
            onError?.({ nativeEvent: { error: `Failed to load resource ${address}` } });
          }}
        />
      )}
      {children}
    </div>
  );
}
