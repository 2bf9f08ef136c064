// Draws the library's pictures and writes the modules and files that hold them: node tools/draw_pictures.mjs
// To change a picture, change its drawing in tools/pictures/, run this, and look at the showcase "pictures".
import { execFileSync } from 'node:child_process';
import { mkdir, rm, writeFile } from 'node:fs/promises';
import { resolve } from 'node:path';
import { chromium } from 'playwright';
import { runnerImport } from 'vite';
import { findChromium } from './chromium.mjs';
import { projectRoot } from './pages.mjs';
import { swatches, tiles } from './pictures/backgrounds.mjs';
import { bubbles, coloredIcons, pointer } from './pictures/colored_icons.mjs';
import { drawings } from './pictures/icons.mjs';
import { emptyStates, graphics } from './pictures/illustrations.mjs';
import { Colors } from './pictures/palette.mjs';
import { encodePng } from './pictures/png.mjs';

/** The icons of one colour: the name of the drawing, then the colour; without one it is black. */
const ICON_KEYS = `
  x_black x_disabled x_white check_disabled check_white delete_black delete_white
  arrow_down_black arrow_left_black arrow_right_black
  undo_black undo_grey undo_white redo_black redo_grey redo_white three_dots_black three_dots_white
  photo_tool_black photo_upload_black video_tool_black video_tool_white
  flip_camera_black flip_camera_white retake_white
  microphone_black microphone_grey microphone_white re_record_black re_record_white
  audio_black audio_disabled caption_tool_black label_tool_black shape_tool_black
  canvas_styles_black style_black link_black drafts_black drafts_grey
  hide_tools_black hide_tools_grey hide_tools_white show_tools_black show_tools_grey show_tools_white
  zoom_in_black zoom_in_disabled zoom_out_black zoom_out_disabled
  zoom_in_nav_black zoom_in_nav_disabled zoom_in_nav_white
  pages_black add_page_black duplicate_black lock_black unlock_black lock_size_black
  move_to_front_black send_to_back_black align_left align_center align_right
  accessibility_settings_black_small gear_fill_black_small
  play_black play_white pause_black pause_white volume_on_black volume_on_white volume_off_white
  paper_airplane`
  .trim()
  .split(/\s+/);

/**
 * Grey and disabled are drawn in the same colour, but stay apart as suffixes because the exported
 * names keep them.
 */
const ICON_COLORS = {
  black: Colors.black,
  white: Colors.white,
  grey: Colors.textDisabled,
  disabled: Colors.textDisabled,
};

/**
 * Width and height for the drawings that need their own; iconEntry passes them on as the last two
 * arguments, and passes none for other names.
 */
const ICON_SIZES = { delete: [70, 88], three_dots: [90, 19] };

/** The messaging page serves these as files; the pages of the phone app can't load any. */
const SERVED = {
  svg: `
    galaxy_gradient_icon ocean_gradient_icon calm_gradient_icon sunset_gradient_icon
    peach_gradient_icon rainbow_gradient_icon dots_icon checkmark_fill_green green_check_no_bg
    strong_warning messages messages_white school_directory teacher classes`,
  png: 'screen_recording_limit screen_recording_option recording_page_zip_up students_in_class',
};

const folder = resolve(projectRoot, 'src/library/pictures');
const servedFolder = resolve(folder, 'served');

/**
 * The written modules call icon and picture from this same file, so the addresses made here are
 * those that the pages will compute. It is TypeScript, hence Vite's runner; the project's Vite
 * configuration is left out.
 */
const { module } = await runnerImport(resolve(folder, 'svg_source.ts'), { configFile: false });
const { icon, picture } = module;

/**
 * One tab turns every SVG into pixels, also while the modules are written, so it is closed only
 * after the last of them.
 */
const browser = await chromium.launch({ executablePath: findChromium() });
const tab = await browser.newPage();

/**
 * Lets the browser draw the picture at its own size and read it back. The function inside runs in
 * the page and sees nothing of this module, so the address goes in as an argument.
 */
async function toPng(source) {
  const { width, height, pixels } = await tab.evaluate(async (address) => {
    const image = new Image();
    image.src = address;
    await image.decode();
    const context = new OffscreenCanvas(image.width, image.height).getContext('2d');
    context.drawImage(image, 0, 0);
    const { width, height, data } = context.getImageData(0, 0, image.width, image.height);
    // Four bytes become one number per pixel, with red in the lowest byte and alpha in the
    // highest, and go back to Node as a plain array.
    return { width, height, pixels: [...new Uint32Array(data.buffer)] };
  }, source);
  return encodePng(width, height, pixels);
}

/**
 * Computes a tile without the browser. lineAt tells for each pixel how much of the line's colour
 * it takes: 0 leaves the paper, 1 gives the full line. With a width of 10, index 23 is the pixel
 * at x 3, y 2.
 */
function tileToPng([width, height, lineAt]) {
  const pixels = Array.from({ length: width * height }, (_, index) => {
    const amount = lineAt(index % width, Math.floor(index / width));
    // In a colour written as #rrggbb the pairs for red, green and blue start at 1, 3 and 5. A
    // paper of 255 and a line of 205 give 230 for an amount of 0.5.
    const [red, green, blue] = [1, 3, 5].map((at) => {
      const [paper, line] = [Colors.white, Colors.border].map((color) =>
        Number.parseInt(color.slice(at, at + 2), 16),
      );
      return Math.round(paper + (line - paper) * amount);
    });
    // Packs the channels in the order that toPng reads them. The shift by 24 makes the number
    // negative, and the last operator turns it into an unsigned one again.
    return ((255 << 24) | (blue << 16) | (green << 8) | red) >>> 0;
  });
  return encodePng(width, height, pixels, 0);
}

// Each entry of the registry: its key, the address of its picture, and the code that gives this address.

function splitIconKey(key) {
  // The name matches as little as it can, so that a colour at the end is split off:
  // gear_fill_black_small gives gear_fill and black. A key without a colour, such as
  // paper_airplane, is a name as a whole and becomes black.
  const [, name, color = 'black'] = /^(.*?)(?:_(black|white|grey|disabled)(?:_small)?)?$/.exec(key);
  return { name, color: ICON_COLORS[color] };
}

/**
 * The source is the finished address, used for files and PNGs; the code is what the module will
 * say. For delete_white it calls icon with the colour, delete_drawing, 70 and 88. The mark for a
 * pure call lets the bundler drop icons that a page doesn't use.
 */
function iconEntry(key) {
  const { name, color } = splitIconKey(key);
  const size = ICON_SIZES[name] ?? [];
  return {
    key,
    source: icon(color, drawings[name], ...size),
    code: `/* @__PURE__ */ icon(${[`'${color}'`, `${name}_drawing`, ...size].join()})`,
  };
}

/**
 * The shapes are written between single quotes as they are, so a drawing can hold neither a single
 * quote nor a line break.
 */
function pictureEntry([key, [width, height, shapes]]) {
  return {
    key,
    source: picture(width, height, shapes),
    code: `/* @__PURE__ */ picture(${width}, ${height}, '${shapes}')`,
  };
}

function pngEntry(key, png) {
  const source = `data:image/png;base64,${png.toString('base64')}`;
  return { key, source, code: `'${source}'` };
}

/**
 * This one is written as a PNG below; left among the others, it would be exported twice from the
 * same module.
 */
const { no_image, ...otherGraphics } = graphics;

/**
 * Each key here names a module, and each entry becomes an export of it, so the entries' keys have
 * to be valid identifiers and differ within their group.
 */
const groups = {
  icons: [
    ...ICON_KEYS.map(iconEntry),
    ...Object.entries(coloredIcons).map(pictureEntry),
    pictureEntry(['transparent_1x1', [1, 1, '']]),
    pngEntry('rotate90_black_v2', await toPng(icon(Colors.black, drawings.rotate90))),
    pngEntry('pointer_tool_blue', await toPng(picture(...pointer))),
  ],
  graphics: [
    ...Object.entries(otherGraphics).map(pictureEntry),
    pngEntry('no_image', await toPng(picture(...no_image))),
  ],
  backgrounds: [
    ...Object.entries(tiles).map(([key, tile]) => pngEntry(key, tileToPng(tile))),
    ...Object.entries(swatches).map(pictureEntry),
  ],
  shapes: Object.entries(bubbles).map(pictureEntry),
  empty_states: Object.entries(emptyStates).map(pictureEntry),
};

/** The name of the file that the messaging page serves for this entry, if it does. */
async function writeServedFile({ key, source }) {
  const type = Object.keys(SERVED).find((each) => SERVED[each].split(/\s+/).includes(key));
  if (!type) return undefined;
  // An SVG's address holds the file in base64 after the comma. For a PNG the address is drawn by
  // the browser first.
  const content = type === 'svg' ? atob(source.split(',')[1]) : await toPng(source);
  await writeFile(resolve(servedFolder, `${key}.${type}`), content);
  return `${key}.${type}`;
}

/**
 * Writes one module of the registry. An entry that is also served, such as messages, becomes a
 * choice by PAGE_NAME: the messaging page takes the file's address, any other page the picture in
 * the code.
 */
async function writeModule(name, entries) {
  const imports = [];
  const lines = [];
  for (const entry of entries) {
    const file = await writeServedFile(entry);
    if (file) imports.push(`import ${entry.key}_file from './served/${file}';`);
    const choice = file ? `PAGE_NAME === 'messaging' ? ${entry.key}_file : ` : '';
    lines.push(`export const ${entry.key} = ${choice}${entry.code};`);
  }
  if (imports.length) imports.push("import { PAGE_NAME } from '../../bridge/page_build';");
  if (name === 'icons') {
    // Icons that differ only in colour share one constant: x_black, x_disabled and x_white all use
    // x_drawing. The constants go before the exports, which read them as soon as the module is
    // loaded.
    const names = new Set(ICON_KEYS.map((key) => splitIconKey(key).name));
    lines.unshift(...[...names].map((each) => `const ${each}_drawing = '${drawings[each]}';`));
    imports.push("import { icon, picture } from './svg_source';");
  } else {
    imports.push("import { picture } from './svg_source';");
  }
  const origin = '// Written by tools/draw_pictures.mjs; the drawings are in tools/pictures.\n';
  await writeFile(
    resolve(folder, `${name}.ts`),
    `${origin}${imports.join('\n')}\n\n${lines.join('\n')}\n`,
  );
}

// Emptied before anything is written, so that a picture taken off the SERVED list leaves no old
// file behind.
await rm(servedFolder, { recursive: true, force: true });
await mkdir(servedFolder, { recursive: true });
for (const [name, entries] of Object.entries(groups)) await writeModule(name, entries);
await browser.close();
// Brings the generated code into the project's format. If Biome reports an error, this throws and
// the script fails.
execFileSync('npx', ['biome', 'check', '--write', folder], { cwd: projectRoot, stdio: 'inherit' });
