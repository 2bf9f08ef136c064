/*
 * Checks which of two pictures ImageButton and ImageTextButton draw while disabled, and while they
 * only look disabled.
 */
import { afterEach, expect, it } from 'vitest';
import { mount } from '../../tests/mount';
import { ImageButton } from './image_button';
import { ImageTextButton } from './image_text_button';

let page: ReturnType<typeof mount> | undefined;
afterEach(() => page?.unmount());

/**
 * The name inside the picture makes each address different, so that `src` tells which was drawn.
 */
const svg = (name: string) =>
  `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" id="${name}"/>`;
const pictures = { imageSrc: svg('normal'), imageDisabledSrc: svg('disabled') };
const button = { testID: ':tool', onPress: () => {}, ...pictures } as const;

// The second row is where the two differ: a text button that can still be pressed keeps its normal
// picture.
it.each([
  { look: { isDisabled: true }, image: 'disabled', imageText: 'disabled' },
  { look: { looksDisabledButPressable: true }, image: 'disabled', imageText: 'normal' },
])('draws the picture of a status: $look', ({ look, image, imageText }) => {
  page = mount(
    <>
      <ImageButton {...button} {...look} />
      <ImageTextButton {...button} {...look} text="Draft" />
    </>,
  );
  const shown = [...page.host.querySelectorAll('img')].map((img) => img.getAttribute('src'));
  expect(shown).toEqual([svg(image), svg(imageText)]);
});
