/**
 * Holds the names and key texts of the keyboard shortcuts, for macOS and for other computers, as
 * plain data. Small private tables are filled through one helper and then offered in two forms:
 * merged, for looking up a single shortcut by its key, and as titled groups, for listing them.
 * Both forms share the same entries, so a text changed in a table changes in both.
 */
export interface Shortcut {
  name: string;
  macOS: string;
  pc: string;
}

/**
 * Without a third argument both platforms get the same text: `shortcut('Hand', 'H')` has "H" for
 * `macOS` and for `pc`.
 */
const shortcut = (name: string, macOS: string, pc = macOS): Shortcut => ({ name, macOS, pc });

const ARROWS = '↑ / ↓ / → / ←';

/**
 * The order of the entries is the order within the group, since `Object.values` keeps it. Keys
 * must differ across all the tables, because in the merged object a later table would replace an
 * earlier entry.
 */
const withObjects = {
  duplicateObject: shortcut('Duplicate', '⌘D', 'Ctrl+D'),
  bringToFront: shortcut('Bring To Front', '⌘+↑', 'Ctrl+↑'),
  sendToBack: shortcut('Send To Back', '⌘+↓', 'Ctrl+↓'),
  addLink: shortcut('Add Link', '⌘K', 'Ctrl+K'),
  lockUnlock: shortcut('Lock/Unlock', '⌘+Shift+L', 'Ctrl+Shift+L'),
  lockSize: shortcut('Lock Size / Unlock Size', '⌘+Shift+M', 'Ctrl+Shift+M'),
  rotateObject: shortcut('Rotate CW/CCW', '⌘→ / ⌘←', 'Alt+→ / Alt+←'),
  move: shortcut('Move', ARROWS),
  deleteObject: shortcut('Delete Object', 'Delete', 'Delete or Backspace'),
  copy: shortcut('Copy', '⌘C', 'Ctrl+C'),
  cut: shortcut('Cut', '⌘X', 'Ctrl+X'),
  paste: shortcut('Paste', '⌘V', 'Ctrl+V'),
};

const tools = {
  addTextLabel: shortcut('Add Text Label', 'T'),
  drawAndRecord: shortcut('Draw and Record', 'R'),
  takePicture: shortcut('Take Picture', 'C'),
  takeVideo: shortcut('Take Video', 'V'),
  upload: shortcut('Upload', 'U'),
  openShapePicker: shortcut('Open Shape Picker', 'S'),
  openBackgroundPicker: shortcut('Open Background Picker', 'B'),
  hand: shortcut('Hand', 'H'),
  pen: shortcut('Pen', 'M'),
  pencil: shortcut('Pencil', 'P'),
  highlighter: shortcut('Highlighter', 'L'),
  glowPen: shortcut('Glow Pen', 'G'),
  eraser: shortcut('Eraser', 'E'),
  eraseAllDrawing: shortcut('Erase All Drawing', '⌘+Shift+E', 'Ctrl+Shift+E'),
  increaseDecreasePenSize: shortcut('Increase/Decrease Pen Size', 'Shift+↑ / Shift+↓'),
};

const navigation = {
  zoomIn: shortcut('Zoom In', '+ or ='),
  zoomOut: shortcut('Zoom Out', '-'),
  pan: shortcut('Pan', ARROWS),
  nextPage: shortcut('Next Page', '↓ / →'),
  previousPage: shortcut('Previous Page', '↑ / ←'),
  addNewPage: shortcut('Add New Page', 'Control+M', 'Ctrl+M'),
  duplicatePage: shortcut('Duplicate Page', '⌘+Shift+D', 'Ctrl+Shift+D'),
  showHideTools: shortcut('Show/Hide Tools', '`'),
};

/** Texts only: each key is bound where its action lives. */
export const allShortcuts = { ...withObjects, ...tools, ...navigation };

/**
 * A new table has to be added here and to `allShortcuts`, as neither is derived from the other.
 */
export const SHORTCUT_GROUPS = [
  { title: 'With objects', shortcuts: Object.values(withObjects) },
  { title: 'Tools', shortcuts: Object.values(tools) },
  { title: 'Navigation', shortcuts: Object.values(navigation) },
];
