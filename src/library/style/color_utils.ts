/*
 * Reads colour texts or pixel bytes into sRGB channels, converts them to Lab and back, and writes
 * colours out as "rgba(…)" text. The ColorUtils functions start at RgbaColor.parse; those
 * concerned with lightness or distance go on through rgb2lab, and a changed Lab colour returns
 * through lab2rgb. Instances are read-only, so a change yields a new one. Alpha stays behind on
 * the way into Lab, which is why texts made from a Lab colour have alpha 1.
 */
import { clamp } from '../clamp';

/** A colour text ("#abc", "#aabbcc", "rgb(…)", "rgba(…)") or channels, such as the bytes of one pixel. */
export type ColorInput = string | ArrayLike<number>;

type Triple = [number, number, number];

/** @public */
export const ColorParseRegexps = {
  hex: /^#?([0-9a-f]{3}|[0-9a-f]{6})$/i,
  rgb: /^rgb\s*\(\s*(\d+)\s*,\s*(\d+)\s*,\s*(\d+)\s*\)\s*$/i,
  rgba: /^rgba\s*\(\s*(\d+)\s*,\s*(\d+)\s*,\s*(\d+)\s*,\s*([\d.]+)\s*\)\s*$/i,
};

/** @public */
export class RgbaColor {
  constructor(
    readonly r: number,
    readonly g: number,
    readonly b: number,
    readonly a = 1,
  ) {}

  static parse(color: ColorInput): RgbaColor {
    if (typeof color !== 'string') {
      // With only three channels `color[3]` is undefined, so the constructor's default alpha of 1
      // applies.
      return new RgbaColor(...firstThree(color), color[3]);
    }
    // The patterns carry no "g" flag, so `test` remembers no position and they can be shared
    // between calls. The "#" is optional: "ABC" counts as hex.
    if (ColorParseRegexps.hex.test(color)) return RgbaColor.fromHexString(color);
    if (ColorParseRegexps.rgb.test(color) || ColorParseRegexps.rgba.test(color)) {
      return RgbaColor.fromRgbaString(color);
    }
    throw new Error(`Unable to parse color from string ${color}`);
  }

  static fromHexString(hex: string, alpha?: number): RgbaColor {
    const digits = hex.replace('#', '');
    // Doubles each digit of the short form: "abc" becomes "aabbcc", so channel(1) reads "bb",
    // which is 187.
    const pairs = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
    const channel = (index: number) => Number.parseInt(pairs.slice(index * 2, index * 2 + 2), 16);
    return new RgbaColor(channel(0), channel(1), channel(2), alpha);
  }

  /** A text of another form gives a fully transparent black. */
  static fromRgbaString(text: string): RgbaColor {
    // The rgb pattern has no fourth group, so `parts[4]` is undefined there and "1" takes its
    // place below. In the rgba form a lone "." matches the pattern but parses to NaN, which also
    // ends as alpha 1.
    const parts = ColorParseRegexps.rgb.exec(text) ?? ColorParseRegexps.rgba.exec(text);
    if (!parts) return new RgbaColor(0, 0, 0, 0);
    const alpha = Number.parseFloat(parts[4] ?? '1');
    return new RgbaColor(
      Number(parts[1]),
      Number(parts[2]),
      Number(parts[3]),
      Number.isNaN(alpha) ? 1 : alpha,
    );
  }

  withAlpha(alpha: number): RgbaColor {
    return new RgbaColor(this.r, this.g, this.b, alpha);
  }

  toRgbaString(): string {
    return `rgba(${this.r}, ${this.g}, ${this.b}, ${this.a})`;
  }
}

/** A colour in the CIE L*a*b* space, where equal steps look equal. It holds no alpha. */
export class LabColor {
  constructor(
    readonly l: number,
    readonly a: number,
    readonly b: number,
  ) {}

  static parse(color: ColorInput): LabColor {
    return fromRgba(RgbaColor.parse(color));
  }

  static fromHexString(hex: string, alpha?: number): LabColor {
    return fromRgba(RgbaColor.fromHexString(hex, alpha));
  }

  static fromRgbaString(text: string): LabColor {
    return fromRgba(RgbaColor.fromRgbaString(text));
  }

  static distance(reference: LabColor, other: LabColor): number {
    return LabColor.deltaE(reference.toLabArray(), other.toLabArray());
  }

  /** From sRGB bytes, with the D65 white. */
  static rgb2lab(rgb: ArrayLike<number>): Triple {
    // Undoes the sRGB gamma first, because the matrix below holds only for linear light.
    const [r, g, b] = mapTriple(firstThree(rgb), (channel) => {
      const c = channel / 255;
      return c > 0.04045 ? ((c + 0.055) / 1.055) ** 2.4 : c / 12.92;
    });
    // Dividing by the white point brings white to about 1 on all three axes, so greys end with a
    // and b near 0. Near black a straight line replaces the cube root, whose slope grows without
    // bound there.
    const [fx, fy, fz] = mapTriple(
      [
        (0.4124 * r + 0.3576 * g + 0.1805 * b) / 0.95047,
        0.2126 * r + 0.7152 * g + 0.0722 * b,
        (0.0193 * r + 0.1192 * g + 0.9505 * b) / 1.08883,
      ],
      (t) => (t > 0.008856 ? Math.cbrt(t) : 7.787 * t + 16 / 116),
    );
    // White has fy = 1 and so l = 100; black has fy = 16 / 116 and so l = 0.
    return [116 * fy - 16, 500 * (fx - fy), 200 * (fy - fz)];
  }

  static lab2rgb(lab: ArrayLike<number>): Triple {
    const [l, a, b] = firstThree(lab);
    // Runs the steps of rgb2lab backwards, so the constants of the two methods must change
    // together.
    const fy = (l + 16) / 116;
    const [tx, y, tz] = mapTriple([a / 500 + fy, fy, fy - b / 200], (f) =>
      f ** 3 > 0.008856 ? f ** 3 : (f - 16 / 116) / 7.787,
    );
    const x = 0.95047 * tx;
    const z = 1.08883 * tz;
    return mapTriple(
      [
        3.2406 * x - 1.5372 * y - 0.4986 * z,
        -0.9689 * x + 1.8758 * y + 0.0415 * z,
        0.0557 * x - 0.204 * y + 1.057 * z,
      ],
      (linear) => {
        // A Lab colour can lie outside what sRGB shows. Negative light takes the linear branch,
        // since a fractional power of it would be NaN, and the clamp then keeps the byte within 0
        // to 255.
        const c = linear > 0.0031308 ? 1.055 * linear ** (1 / 2.4) - 0.055 : 12.92 * linear;
        return Math.round(clamp(c, 0, 1) * 255);
      },
    );
  }

  /** The CIE94 difference. Only the first colour weights it, so swapping the two changes it. */
  static deltaE(reference: ArrayLike<number>, other: ArrayLike<number>): number {
    const [l1, a1, b1] = firstThree(reference);
    const [l2, a2, b2] = firstThree(other);
    const chroma = Math.hypot(a1, b1);
    const chromaChange = chroma - Math.hypot(a2, b2);
    // What is left of the a/b difference once the change in chroma is taken out. Rounding can push
    // it slightly below 0, hence the `Math.max` before the root.
    const hueChangeSquared = (a1 - a2) ** 2 + (b1 - b2) ** 2 - chromaChange ** 2;
    return Math.hypot(
      l1 - l2,
      chromaChange / (1 + 0.045 * chroma),
      Math.sqrt(Math.max(0, hueChangeSquared)) / (1 + 0.015 * chroma),
    );
  }

  lighten(ratio: number): LabColor {
    // A ratio of 0.5 halves the lightness, 1 keeps it and more than 1 raises it; a and b stay as
    // they are.
    return new LabColor(this.l * ratio, this.a, this.b);
  }

  toLabArray(): Triple {
    return [this.l, this.a, this.b];
  }

  toRgbaString(): string {
    return new RgbaColor(...LabColor.lab2rgb(this.toLabArray())).toRgbaString();
  }
}

/** Lightness runs from 0 to 1. What goes through it comes back with alpha 1. */
export const ColorUtils = {
  getAlpha: (color: ColorInput): number => RgbaColor.parse(color).a,

  setAlpha: (color: ColorInput, alpha: number): string =>
    RgbaColor.parse(color).withAlpha(alpha).toRgbaString(),

  toRgbaString: (color: ColorInput): string => RgbaColor.parse(color).toRgbaString(),

  getLightness: (color: ColorInput): number => LabColor.parse(color).l / 100,

  setLightness: (color: ColorInput, lightness: number): string => {
    // Keeps a and b and replaces only l: white at 0.9 gets l = 90 and comes out as 226 in each
    // channel.
    const { a, b } = LabColor.parse(color);
    return new LabColor(100 * lightness, a, b).toRgbaString();
  },

  lighten: (color: ColorInput, ratio: number): string =>
    LabColor.parse(color).lighten(ratio).toRgbaString(),

  /** How different `other` looks from `reference`; the order matters. */
  distance: (reference: ColorInput, other: ColorInput): number =>
    LabColor.distance(LabColor.parse(reference), LabColor.parse(other)),
};

function fromRgba({ r, g, b }: RgbaColor): LabColor {
  return new LabColor(...LabColor.rgb2lab([r, g, b]));
}

function firstThree(values: ArrayLike<number>): Triple {
  return [values[0] ?? 0, values[1] ?? 0, values[2] ?? 0];
}

/**
 * Spelled out because `Array.prototype.map` would widen the result from a triple to `number[]`.
 */
function mapTriple([a, b, c]: Triple, change: (value: number) => number): Triple {
  return [change(a), change(b), change(c)];
}
