/*
 * Checks that reviving a single record converts older values, that a copy keeps more decimals than
 * the page's record, and that one unusable part makes the whole revival reject.
 */
import type { Circle, Group } from 'fabric';
import { beforeEach, expect, test } from 'vitest';
import type { ObjectRecord } from '../base/page_record';
import { OrvaneFabricExtensions } from '../orvane_fabric_extensions';
import { recordOf } from '../records/object_records';
import { exportPrecisely } from '../records/precise_export';
import { reviveRecord } from './revive_record';

/**
 * Circles from before version 5 are read as having angles in radians: 2π · 180 / π gives the 360
 * expected of the clone.
 */
const oldCircle = { type: 'circle', version: '3.0.0', radius: 50, endAngle: 2 * Math.PI };

beforeEach(() => OrvaneFabricExtensions.initialize());

test('the clone of a group that an older line of the library saved has whole circles', async () => {
  const group = await reviveRecord({ type: 'group', version: '3.0.0', objects: [oldCircle] });
  const clone = (await group.clone()) as Group;
  expect((clone.item(0) as Circle).endAngle).toBe(360);
});

test("a copy's record has long numbers, in members too, and the page's keeps its short ones", async () => {
  const group = (await reviveRecord({ type: 'group', objects: [oldCircle] })) as Group;
  group.item(0).set({ scaleX: 1 / 3 });
  expect(exportPrecisely(group).objects).toMatchObject([{ scaleX: 0.33333333 }]);
  expect(recordOf(group).objects).toMatchObject([{ scaleX: 0.3333 }]);
});

test.each([
  null,
  { type: 'spaceship' },
  { type: 'group', objects: [oldCircle, { type: 'image', src: 'data:image/png;base64,' }] },
])('%j is refused', async (record) => {
  await expect(reviveRecord(record as ObjectRecord)).rejects.toThrow();
});
