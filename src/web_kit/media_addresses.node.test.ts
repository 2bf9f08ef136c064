/*
 * Checks how picture addresses get their size and how a video type is read from an address.
 */
import { expect, test } from 'vitest';
import { resizableImageUrl } from './resizable_image_url';
import { getVideoMimeType } from './video_mime_type';

test('a picture’s size joins what its address already asks for', () => {
  expect(resizableImageUrl(320, 240, '/a.png', true)).toBe('/a.png?w=320&h=240');
  expect(resizableImageUrl(200, 200, '/a.png?v=1')).toBe('/a.png?v=1&w=200&h=200&mode=clip');
  expect(resizableImageUrl(200, 200, '')).toBe('');
  expect(resizableImageUrl(200, 200, 7 as never)).toBeUndefined();
});

// Extensions match in any case. Without a dot the whole address counts as the extension, so
// `/clip` finds no type.
test.each([
  ['/clip.MOV', 'video/quicktime'],
  ['/clip.avi', undefined],
  ['/sound.m4a', undefined],
  ['/clip', undefined],
])('the video type of %s is %s', (address, type) => {
  expect(getVideoMimeType(address)).toBe(type);
});
