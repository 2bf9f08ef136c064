/**
 * Cuts a text so that a link still fits behind it on the last line. CSS line clamping can't: it ends
 * the line with an ellipsis, and hides whatever follows.
 */

export const ELLIPSIS = '…';

export const LINK_WEIGHT = 700;

/** A word with the space before it. Scripts without spaces, and addresses, are cut inside. */
const PIECE = /\s*\S{1,12}/gu;

/** Measures in the width and font of the paragraph. Returns nothing for a text that fits whole. */
export function clampText(
  paragraph: HTMLElement,
  text: string,
  maxLines: number,
  linkText: string,
): string | undefined {
  const probe = paragraph.cloneNode() as HTMLElement;
  probe.style.cssText = `position: fixed; visibility: hidden; width: ${paragraph.clientWidth}px`;
  paragraph.after(probe);
  const lineHeight = Number.parseFloat(getComputedStyle(probe).lineHeight);
  const fits = (...content: (string | Node)[]) => {
    probe.replaceChildren(...content);
    return Math.round(probe.offsetHeight / lineHeight) <= maxLines;
  };
  try {
    if (fits(text)) return undefined;
    const pieces = text.match(PIECE) ?? [];
    const beginning = (count: number) => pieces.slice(0, count).join('');
    const ending = createEnding(linkText);
    let [fitting, tooMany] = [0, pieces.length];
    while (tooMany - fitting > 1) {
      const count = Math.floor((fitting + tooMany) / 2);
      if (fits(beginning(count), ending)) fitting = count;
      else tooMany = count;
    }
    return beginning(fitting);
  } finally {
    probe.remove();
  }
}

function createEnding(linkText: string): HTMLElement {
  const link = document.createElement('span');
  link.style.fontWeight = String(LINK_WEIGHT);
  link.append(linkText);
  const ending = document.createElement('span');
  ending.style.whiteSpace = 'nowrap';
  ending.append(`${ELLIPSIS} `, link);
  return ending;
}
