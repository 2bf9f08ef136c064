const POINTER_EVENTS = ['pointerdown', 'pointermove', 'pointerup'];

/** Lets a mouse swipe in a page that, being made for a phone, follows only fingers. */
export function treatMouseAsFinger(page: Window & typeof globalThis): void {
  const disguise = (event: Event) =>
    Object.defineProperty(event, 'pointerType', { value: 'touch' });
  for (const type of POINTER_EVENTS) page.addEventListener(type, disguise, true);
  // Controls hear the mouse itself. A touch that is taken away from them must end its press too.
  const endPress = ({ target }: Event) =>
    target?.dispatchEvent(new page.MouseEvent('mousemove', { bubbles: true, buttons: 0 }));
  page.addEventListener('touchcancel', endPress, true);
}
