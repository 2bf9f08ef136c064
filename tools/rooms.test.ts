/*
 * Walks through the TypeScript files under src and checks that their relative imports point to the
 * same room or an earlier one. A room's place in the list is its rank: library may use basics, but
 * not web_kit, which comes after it. Offences are gathered first and compared at the end, so one
 * run names them all.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, resolve } from 'node:path';
import { expect, it } from 'vitest';

/** The rooms of src/ in the order of imports: each may use only those before it. */
const ROOMS = [
  'basics',
  'bridge',
  'services',
  'library/primitives',
  'library',
  'web_kit',
  'links',
  'media',
  'canvas/engine',
  'canvas/document',
  'canvas/view',
  'creative_tools/assets',
  'creative_tools/recording',
  'creative_tools/palette',
  'creative_tools/objects',
  'creative_tools/camera',
  'creative_tools/surface',
  'creative_tools/screen',
  'one_up',
  'webapp/session',
  'webapp',
  'messaging/core',
  'messaging/screens',
  'messaging/root',
];

const source = resolve(import.meta.dirname, '../src');
/**
 * A path under library/primitives also starts with library/, so a room steps aside when an inner
 * one fits. The result is -1 outside the rooms.
 */
const roomOf = (path: string) =>
  ROOMS.findIndex((room) => path.startsWith(`${room}/`) && !isInInnerRoom(room, path));
const isInInnerRoom = (outer: string, path: string) =>
  ROOMS.some((room) => room.startsWith(`${outer}/`) && path.startsWith(`${room}/`));

it('lets a room import only from rooms before it', () => {
  const offences = [];
  for (const file of readdirSync(source, { recursive: true, encoding: 'utf8' })) {
    if (!/\.tsx?$/.test(file)) continue;
    if (roomOf(file) < 0) offences.push(`${file} lies in no room`);
    const text = readFileSync(join(source, file), 'utf8');
    for (const [, target = ''] of text.matchAll(/(?:from|import)\s*\(?\s*'(\.[^']*)'/g)) {
      const imported = relative(source, resolve(source, dirname(file), target));
      // An import that leads out of the rooms ranks -1 and passes.
      if (roomOf(imported) > roomOf(file)) offences.push(`${file} imports ${imported}`);
    }
  }
  expect(offences).toEqual([]);
});
