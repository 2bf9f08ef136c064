/*
 * Turns a saved fill, stroke or page background into what Fabric draws with: a value that is no
 * plain object passes through unchanged, a record with colour stops becomes a gradient, and the
 * others load a picture for a pattern.
 */
import { Color, type ColorStop, Gradient, Pattern, type TFiller } from 'fabric';
import type { FillRecord } from '../base/page_record';
import { isPlainObject } from '../base/saved_values';
import type { LoadPicture } from './picture_loader';
import { UnrevivedPattern } from './unrevived_object';

/** The colour, gradient or pattern that a page or an object is filled with. */
export async function reviveFill<Plain>(
  saved: FillRecord | Plain,
  loadPicture: LoadPicture,
): Promise<TFiller | Plain> {
  if (!isFillRecord(saved)) return saved;
  if (saved.colorStops) {
    const colorStops = (saved.colorStops as OldColorStop[]).map(withOpacityInColor);
    return Gradient.fromObject({ ...saved, colorStops } as object);
  }
  const { type, source, ...options } = saved;
  return loadPicture(source as string).then(
    (picture) => new Pattern({ ...options, source: picture }),
    () => new UnrevivedPattern(saved),
  );
}

type OldColorStop = ColorStop & { opacity?: number };

/** An older version of Fabric kept a colour's opacity beside it. */
function withOpacityInColor({ opacity = 1, ...stop }: OldColorStop): ColorStop {
  if (opacity === 1) return stop;
  const color = new Color(stop.color);
  // A stop of rgba(0, 0, 0, 0.8) with an opacity of 0.5 gets an alpha of 0.4.
  return { ...stop, color: color.setAlpha(color.getAlpha() * opacity).toRgba() };
}

function isFillRecord(saved: unknown): saved is FillRecord {
  return isPlainObject(saved);
}
