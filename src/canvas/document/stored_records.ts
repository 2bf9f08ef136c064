/**
 * Reads the records of a stored page. One field of the wrong type can make every render or upload
 * of its page throw, so it is left out and its default counts. A sound canvas record stays the very
 * same value, and fields that aren't known here are passed on unread.
 */
import { fieldsOf } from '../../basics/outside_values';
import type { FabricData } from '../engine/base/page_record';
import { CALCULATED_WIDTH } from '../engine/base/saved_keys';
import { isPlainObject } from '../engine/base/saved_values';
import { type CaptionData, EMPTY_CAPTION_DATA, EMPTY_FABRIC_DATA } from './drawing_page';

type Fields = Record<string, unknown>;
type Check = (value: unknown) => boolean;

const PATTERN_REPEATS: unknown[] = ['repeat', 'repeat-x', 'repeat-y', 'no-repeat', ''];

/** Old pages have some numbers as text. JSON writes null for one that wasn't finite. */
const isNumber: Check = (value) =>
  Number.isFinite(typeof value === 'string' && value !== '' ? Number(value) : value);
const isText: Check = (value) => typeof value === 'string';
const isNumberList: Check = (value) => Array.isArray(value) && value.every(isNumber);
const isMatrix: Check = (value) => isNumberList(value) && (value as unknown[]).length === 6;
const orNothing =
  (check: Check): Check =>
  (value) =>
    value === null || value === undefined || check(value);

function isColorStop(stop: unknown): boolean {
  const { color, offset } = fieldsOf(stop);
  const isInRange = isNumber(offset) && Number(offset) >= 0 && Number(offset) <= 1;
  return isInRange && CSS.supports('color', String(color));
}

/** A colour, a gradient or a pattern. */
function isFill(fill: unknown): boolean {
  if (!isPlainObject(fill)) return isText(fill);
  const { type = 'linear', colorStops, coords, repeat, patternTransform } = fill;
  if (!colorStops) {
    return PATTERN_REPEATS.includes(repeat ?? '') && orNothing(isMatrix)(patternTransform);
  }
  return (
    (type === 'linear' || type === 'radial') &&
    Object.values(fieldsOf(coords)).every(isNumber) &&
    Array.isArray(colorStops) &&
    colorStops.every(isColorStop)
  );
}

function isShadow(shadow: unknown): boolean {
  const { blur = 0, offsetX = 0, offsetY = 0 } = fieldsOf(shadow);
  return isText(shadow) || (isPlainObject(shadow) && [blur, offsetX, offsetY].every(isNumber));
}

const isVoice: Check = (audio) => isPlainObject(audio) && orNothing(isText)(audio.audioUrl);

const checking = (names: string, check: Check) =>
  names.split(/\s+/).map((name) => [name, check] as const);

const NUMBERS = [
  ...checking(
    `left top height scaleX scaleY skewX skewY angle opacity strokeWidth cropX cropY fontSize
    lineHeight charSpacing minWidth minCacheSideLimit maxCacheSideLimit`,
    isNumber,
  ),
  ...checking('width', (width) => isNumber(width) || width === CALCULATED_WIDTH),
  ...checking('minHeight minHorizontalTextPadding minVerticalTextPadding', orNothing(isNumber)),
];

const OBJECT_FIELDS = [
  ...NUMBERS,
  ...checking('originX originY', (origin) => isText(origin) || isNumber(origin)),
  ...checking('fontFamily textAlign', isText),
  ...checking('src audioSrc videoSrc orvaneAltText backgroundColor', orNothing(isText)),
  ...checking('fill stroke', orNothing(isFill)),
  ...checking('strokeDashArray', orNothing(isNumberList)),
  ...checking('shadow', orNothing(isShadow)),
  ...checking('clipPath', orNothing(isPlainObject)),
  ...checking('objects', Array.isArray),
  ...checking('styles', (styles) => isPlainObject(styles) || Array.isArray(styles)),
];

const PAGE_FIELDS = checking('background backgroundColor', orNothing(isFill));

const CAPTION_FIELDS = [
  ...checking('text audioId', orNothing(isText)),
  ...checking('audio', orNothing(isVoice)),
  ...checking('audioCaptionDuration', orNothing(isNumber)),
];

export function readCaptionData(stored: unknown): CaptionData {
  return { ...EMPTY_CAPTION_DATA, ...readRecord(fieldsOf(stored), CAPTION_FIELDS) };
}

export function readFabricData(stored: FabricData): FabricData {
  const page = readRecord(stored, PAGE_FIELDS) as FabricData;
  // Without a colour the page would be transparent.
  return page === stored || page.background ? page : { ...EMPTY_FABRIC_DATA, ...page };
}

function readRecord(stored: Fields, checks: typeof OBJECT_FIELDS): Fields {
  let record = withoutNumbersAsText(stored);
  for (const [name, isSound] of checks) {
    if (stored[name] === undefined || isSound(stored[name])) continue;
    const { [name]: _, ...others } = record;
    record = others;
  }
  const { objects, clipPath } = record;
  if (Array.isArray(objects)) {
    // An entry that is no record holds nothing to keep.
    const members = objects
      .filter(isPlainObject)
      .map((member) => readRecord(member, OBJECT_FIELDS));
    const isSame = objects.every((member, index) => member === members[index]);
    if (!isSame || members.length < objects.length) record = { ...record, objects: members };
  }
  if (isPlainObject(clipPath)) {
    const read = readRecord(clipPath, OBJECT_FIELDS);
    if (read !== clipPath) record = { ...record, clipPath: read };
  }
  return record;
}

/** Where sizes are added up, a text would be joined to the next number: "300" and 1 make 3001. */
function withoutNumbersAsText(stored: Fields): Fields {
  const texts = NUMBERS.filter(
    ([name]) => typeof stored[name] === 'string' && isNumber(stored[name]),
  );
  if (texts.length === 0) return stored;
  return { ...stored, ...Object.fromEntries(texts.map(([name]) => [name, Number(stored[name])])) };
}
