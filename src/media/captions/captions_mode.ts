/** What the flag "video-captions-mode" allows: "edit" includes "view", and any other value allows neither. */
export function getCanViewVideoCaptions(mode: unknown): boolean {
  return mode === 'edit' || mode === 'view';
}

export function getCanEditVideoCaptions(mode: unknown): boolean {
  return mode === 'edit';
}
