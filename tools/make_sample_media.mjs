// Makes the video and the voice recording that the stand-in platform serves: a bean grows, and a child
// tells of it. Needs ffmpeg and espeak-ng. Run it only to change them.
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { chromium } from 'playwright';
import { findChromium } from './chromium.mjs';

const outDir = resolve(import.meta.dirname, '../stand_in/platform/media');
/**
 * Holds the spoken sentences and the single frames until ffmpeg has joined them; the last line
 * removes it.
 */
const scratch = mkdtempSync(join(tmpdir(), 'sample-media-'));

const STORY = [
  {
    day: 1,
    en: 'Day one. We put a bean into the soil.',
    es: 'Día uno. Pusimos un frijol en la tierra.',
  },
  { day: 5, en: 'Day five. Look, something green!', es: 'Día cinco. ¡Miren, algo verde!' },
  { day: 9, en: 'Day nine. Now it has two leaves.', es: 'Día nueve. Ya tiene dos hojas.' },
  {
    day: 14,
    en: 'Day fourteen. It is taller than my ruler.',
    es: 'Día catorce. Es más alta que mi regla.',
  },
];
const VOICE_NOTE = 'Hi, I am Mia. This is our class garden. The big yellow flower is mine.';

/**
 * Both film and ffmpeg go by this number; if they differed, the plant would drift away from the
 * voice.
 */
const FRAMES_PER_SECOND = 10;
/**
 * The silence before the first sentence, between two of them and after the last.
 */
const PAUSE_SECONDS = 0.6;

const run = (program, ...options) => execFileSync(program, options, { encoding: 'utf8' });

/**
 * Speaks the text into a file and asks ffprobe how long it lasts. The times of captions, frames
 * and sound all follow from this length.
 */
function speak(text, name) {
  const file = join(scratch, `${name}.wav`);
  run('espeak-ng', '-v', 'en-us+f4', '-p', '75', '-s', '150', '-w', file, text);
  const seconds = run(
    'ffprobe',
    '-v',
    'error',
    '-show_entries',
    'format=duration',
    '-of',
    'csv=p=0',
    file,
  );
  return { file, seconds: Number(seconds) };
}

/** Each sentence with the times between which it is heard. */
function tellStory() {
  // If the first sentence lasts 2.4 seconds, it is heard from 0.6 to 3.0, and the second starts at
  // 3.6.
  let start = PAUSE_SECONDS;
  return STORY.map((scene) => {
    const { file, seconds } = speak(scene.en, `day_${scene.day}`);
    const spoken = { ...scene, file, start, end: start + seconds };
    start = spoken.end + PAUSE_SECONDS;
    return spoken;
  });
}

/** Draws one moment of the plant's life. Runs in the browser. */
function drawPlant({ day, seconds }) {
  // Playwright sends this function to the page as text, so it can use only its argument and what
  // the browser has.
  const canvas = document.querySelector('canvas');
  const pen = canvas.getContext('2d');
  const fill = (color, path) => {
    pen.fillStyle = color;
    pen.fill(new Path2D(path));
  };
  // Nothing shows until day 3, and on day 14 the growth is 1. Day 9 gives 6/11, a stem of about 95
  // pixels.
  const growth = Math.max(0, (day - 3) / 11);
  const sway = Math.sin(seconds * 1.5) * 6 * growth;
  const height = 175 * growth;

  fill('#E1F1FF', 'M0 0h480v360H0z');
  fill('#F8C254', 'M96 70a36 36 0 1 1 -72 0a36 36 0 1 1 72 0');
  fill('#C7935F', 'M0 300h480v60H0z');

  // A ruler of 15 cm stands beside the pot.
  fill('#F4E796', 'M330 170h26v140h-26z');
  // The marks are 9 pixels apart, and every fifth is longer.
  for (let mark = 0; mark <= 15; mark++) {
    fill('#333333', `M330 ${174 + mark * 9}h${mark % 5 ? 7 : 13}v1.5H330z`);
  }

  const top = { x: 240 + sway, y: 232 - height };
  pen.strokeStyle = '#437657';
  pen.lineWidth = 4 + 4 * growth;
  pen.lineCap = 'round';
  pen.stroke(new Path2D(`M240 236Q${236 - sway} ${232 - height / 2} ${top.x} ${top.y}`));
  // For each leaf: the day it appears, its place on the stem from 0 at the soil to 1 at the top,
  // and its side, 1 for right and -1 for left.
  for (const [born, place, side] of [
    [5, 1, 1],
    [5.5, 1, -1],
    [10, 0.6, 1],
    [11, 0.45, -1],
  ]) {
    // A leaf needs four days to reach its 46 pixels. The first, from day 5, measures 23 on day 7
    // and is full grown on day 9; before its day the size stays 0.
    const size = Math.max(0, Math.min((day - born) / 4, 1)) * 46;
    const x = 240 + (top.x - 240) * place;
    const y = 232 - height * place;
    const [tip, bend] = [x + side * size, x + (side * size) / 2];
    fill(
      '#69B04B',
      `M${x} ${y}Q${bend} ${y - size * 0.8} ${tip} ${y - size * 0.3}Q${bend} ${y + size * 0.3} ${x} ${y}`,
    );
  }

  // Soil and pot are painted after the stem so that they cover its foot.
  fill('#6B4A2F', 'M184 236a56 12 0 1 0 112 0a56 12 0 1 0 -112 0');
  fill('#DD6840', 'M180 236q60 26 120 0l-16 84h-88z');

  fill('#FFFFFF', 'M340 30h116v52H340z');
  pen.fillStyle = '#333333';
  pen.font = 'bold 28px sans-serif';
  pen.textAlign = 'center';
  pen.fillText(`Day ${Math.round(day)}`, 398, 66);
  // Without the prefix of the data address, film can write the rest as base64.
  return canvas.toDataURL('image/png').split(',')[1];
}

/** The plant goes on growing in the pauses, so that it is as old as the voice says. */
function dayAt(seconds, scenes) {
  // While a sentence is heard, its day stands still; in the pause after it the days run on to the
  // next. Between day 1, ending at 3.0, and day 5, starting at 3.6, the moment 3.3 gives day 3.
  // Before the first sentence the first day holds, after the last one the last.
  const next = scenes.find(({ start }) => start > seconds);
  const now = scenes.findLast(({ start }) => start <= seconds) ?? scenes[0];
  if (!next || next === now) return now.day;
  const passed = Math.max(0, (seconds - now.end) / (next.start - now.end));
  return now.day + (next.day - now.day) * passed;
}

async function film(scenes, seconds) {
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage();
  await page.setContent('<canvas width="480" height="360"></canvas>');
  for (let frame = 0; frame < seconds * FRAMES_PER_SECOND; frame++) {
    const now = frame / FRAMES_PER_SECOND;
    const picture = await page.evaluate(drawPlant, { day: dayAt(now, scenes), seconds: now });
    // Four digits, as the pattern given to ffmpeg expects them.
    const name = `frame_${String(frame).padStart(4, '0')}.png`;
    writeFileSync(join(scratch, name), picture, 'base64');
  }
  await browser.close();
}

function writeCaptions(scenes, language) {
  // Cuts the time of day out of an ISO date: 3.6 seconds become 00:00:03.600, the form that WebVTT
  // asks for.
  const clock = (seconds) => new Date(seconds * 1000).toISOString().slice(11, 23);
  const cues = scenes.map(
    (scene) => `${clock(scene.start)} --> ${clock(scene.end)}\n${scene[language]}\n`,
  );
  // Each part ends with a line break and is joined by another, which makes the blank line that
  // WebVTT needs between cues.
  writeFileSync(join(outDir, `bean.${language}.vtt`), ['WEBVTT\n', ...cues].join('\n'));
}

mkdirSync(outDir, { recursive: true });
/**
 * The voice comes first, because its length decides how many frames are drawn.
 */
const scenes = tellStory();
const seconds = scenes.at(-1).end + PAUSE_SECONDS;
await film(scenes, seconds);
for (const language of ['en', 'es']) writeCaptions(scenes, language);
/**
 * Input 0 of ffmpeg is the frames, so the first sentence is input 1. The delay is in milliseconds:
 * a start at 3.6 becomes 3600.
 */
const voices = scenes.map(
  ({ start }, index) => `[${index + 1}]adelay=${Math.round(start * 1000)}[v${index}]`,
);
/**
 * Without normalising, the mix keeps each voice as loud as it was recorded. The padding adds
 * silence without end, so the length given by -t below is what ends the sound.
 */
const mix = `${scenes.map((_, index) => `[v${index}]`).join('')}amix=${scenes.length}:normalize=0,apad[voice]`;
run(
  'ffmpeg',
  ...['-v', 'error', '-y', '-framerate', FRAMES_PER_SECOND, '-i', join(scratch, 'frame_%04d.png')],
  ...scenes.flatMap(({ file }) => ['-i', file]),
  ...['-filter_complex', [...voices, mix].join(';'), '-map', '0:v', '-map', '[voice]'],
  ...['-t', seconds, '-c:v', 'libvpx', '-b:v', '110k', '-pix_fmt', 'yuv420p', '-g', '50'],
  ...['-c:a', 'libopus', '-b:a', '24k', join(outDir, 'bean.webm')],
);
const note = speak(VOICE_NOTE, 'note');
run('ffmpeg', '-v', 'error', '-y', '-i', note.file, '-b:a', '40k', join(outDir, 'voice_note.mp3'));
rmSync(scratch, { recursive: true });
