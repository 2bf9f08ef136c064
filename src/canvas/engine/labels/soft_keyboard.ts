/** The text input that a label has while it is edited. */
interface Label {
  hiddenTextarea?: HTMLTextAreaElement | null;
}

/** Brings the on-screen keyboard up for a label in editing. */
export function showSoftKeyboardFor(label: Label, event?: Event): void {
  event?.preventDefault();
  label.hiddenTextarea?.focus();
}

/** Keeps the on-screen keyboard on a label while something else is pressed. */
export function maintainSoftKeyboardFocusOn(label: Label, event?: Event): void {
  event?.preventDefault();
  if (!label.hiddenTextarea) return;
  label.hiddenTextarea.blur();
  // The press has to do its own work first, which may take the focus.
  setTimeout(() => label.hiddenTextarea?.focus());
}
