// The pages of the sample post, drawn in the browser: a class tells of its garden.
import '@fontsource/bangers/400.css';
import '@fontsource/quicksand/700.css';
import { circle, draw, ellipse, fill, line, sharpen, write } from './pencils.js';

/**
 * Colours given to draw without an outline need six hex digits, because the darker outline is
 * worked out from pairs of them.
 */
const SKY = '#bfe3f5';
const GRASS = '#8cc152';
const LEAF = '#5aa84f';
const SOIL = '#a5714a';
const SUN = '#f8c63d';
const RED = '#e8604c';
const PINK = '#f29bb2';
const BLUE = '#4f9ad6';
const PURPLE = '#9a7fd1';
const BROWN = '#7a4a2b';
const INK = '#3b3b46';

const box = (x, y, width, height) => `M${x} ${y}h${width}v${height}h${-width}z`;

/**
 * Comes first on a page, as it covers everything. It also gives the page a ground: JPEG has no
 * transparency, and bare canvas would turn black.
 */
function sheet(pen, { width, height }, color = '#fffdf6') {
  pen.fillStyle = color;
  pen.fillRect(0, 0, width, height);
}

const title = (pen, text, x, y, color, size = 110) =>
  write(pen, text, x, y, { size, color, font: 'Bangers', align: 'center' });

/** A flower that stands on the ground at x, y. */
function flower(pen, x, y, height, size, color, petals = 9) {
  // Canvas y grows downwards, so the bloom's centre lies at y minus height: 1120 and 590 give 530.
  const top = y - height;
  line(
    pen,
    `M${x} ${y}C${x - 30} ${y - height / 2} ${x + 24} ${top + size} ${x} ${top}`,
    '#3f7f38',
    size / 5,
  );
  leaf(pen, x - 4, y - height * 0.35, size * 1.1, -1);
  leaf(pen, x + 4, y - height * 0.5, size * 0.9, 1);
  // Petals are spread evenly, 40 degrees apart for nine. Each reaches from 0.3 to 1.14 of the
  // size, and the brown disc of 0.42, drawn last, hides their inner ends.
  for (let petal = 0; petal < petals; petal++) {
    const turn = (petal * 360) / petals;
    const [dx, dy] = [Math.cos((turn * Math.PI) / 180), Math.sin((turn * Math.PI) / 180)];
    draw(
      pen,
      ellipse(x + dx * size * 0.72, top + dy * size * 0.72, size * 0.42, size * 0.24, turn),
      color,
    );
  }
  draw(pen, circle(x, top, size * 0.42), BROWN, { stroke: 9 });
}

/**
 * The side is 1 for right and -1 for left, and mirrors the leaf around its stem. The tip rises by
 * 0.45 of the length.
 */
function leaf(pen, x, y, length, side) {
  const tip = x + side * length;
  draw(
    pen,
    `M${x} ${y}Q${x + (side * length) / 2} ${y - length * 0.7} ${tip} ${y - length * 0.45}Q${x + (side * length) / 2} ${y + length * 0.15} ${x} ${y}z`,
    LEAF,
  );
}

/**
 * The bee is drawn around 0,0 and faces left; moving, turning and scaling the pen puts it in
 * place. Wings come before the body, which covers their roots. Without the restore, all later
 * drawing would be shifted too.
 */
function bee(pen, x, y, size = 1, turn = 0) {
  pen.save();
  pen.translate(x, y);
  pen.rotate((turn * Math.PI) / 180);
  pen.scale(size, size);
  draw(pen, ellipse(-12, -48, 40, 24, -60), '#d7ecf7');
  draw(pen, ellipse(26, -48, 40, 24, 60), '#d7ecf7');
  draw(pen, ellipse(0, 0, 66, 40), SUN, { angle: 10 });
  line(pen, 'M-22 -36Q-10 0 -22 36M6 -39Q18 0 6 39M34 -33Q44 0 34 33', INK, 12);
  line(pen, 'M-56 -20Q-74 -44 -92 -40M-48 -28Q-56 -56 -74 -62', INK, 5);
  line(pen, circle(-46, -6, 4), INK, 7);
  line(pen, 'M-58 10Q-48 18 -40 12', INK, 4);
  pen.restore();
}

/**
 * Here x is the middle and y the top of the body, which narrows from 220 to 152. The rim is drawn
 * second and overlaps the body by 10, so no seam shows.
 */
function pot(pen, x, y, size = 1) {
  draw(
    pen,
    `M${x - 110 * size} ${y}h${220 * size}l${-34 * size} ${190 * size}h${-152 * size}z`,
    '#dd6840',
  );
  draw(pen, box(x - 124 * size, y - 34 * size, 248 * size, 44 * size), '#e57d57');
}

/** A bean plant whose stem leaves its pot at x, y. */
function bean(pen, x, y, height, leaves) {
  line(
    pen,
    `M${x} ${y}C${x - 36} ${y - height * 0.4} ${x + 36} ${y - height * 0.6} ${x} ${y - height}`,
    '#3f7f38',
    13,
  );
  for (let pair = 0; pair < leaves; pair++) {
    // The first pair sits at the tip and each further one 0.3 of the height lower: a height of 300
    // gives 300, 210 and 120 above the pot. A fifth pair would fall below the stem's foot.
    const at = y - height * (1 - pair * 0.3);
    leaf(pen, x, at, 110 - pair * 8, 1);
    leaf(pen, x, at + 14, 110 - pair * 8, -1);
  }
}

/** A label like the tool's own: a white box with rounded corners and a coloured edge. */
function label(pen, text, x, y, color, { size = 50, width = 300 } = {}) {
  // The height follows the letters, 85 for size 50, but the width doesn't: a longer text needs a
  // wider box from the caller.
  const height = size * 1.7;
  pen.save();
  Object.assign(pen, { fillStyle: '#ffffff', strokeStyle: color, lineWidth: 6 });
  pen.beginPath();
  pen.roundRect(x, y, width, height, 18);
  pen.fill();
  pen.stroke();
  pen.restore();
  write(pen, text, x + width / 2, y + height * 0.66, { size, color, align: 'center' });
}

/**
 * The order here is the order of the pictures that drawPages returns. Each page paints from back
 * to front, and one without a size of its own gets 1600 by 1200.
 */
const PAGES = [
  {
    draw(pen, size) {
      sheet(pen, size);
      fill(pen, box(0, 0, 1600, 900), SKY, { angle: 0, stroke: 18 });
      draw(pen, circle(1390, 190, 100), SUN, { angle: 20 });
      // Dividing by 1.91 turns the count into steps of about 30 degrees in radians, so twelve rays
      // close the circle. They start at 130, clear of the disc's edge at 100.
      for (let ray = 0; ray < 12; ray++) {
        const [dx, dy] = [Math.cos(ray / 1.91), Math.sin(ray / 1.91)];
        line(
          pen,
          `M${1390 + dx * 130} ${190 + dy * 130}L${1390 + dx * 180} ${190 + dy * 180}`,
          '#eda91f',
          14,
        );
      }
      for (const [x, y] of [
        [210, 210],
        [1080, 300],
      ]) {
        draw(
          pen,
          `M${x - 110} ${y + 40}a56 56 0 0 1 40 -84a76 76 0 0 1 142 -10a60 60 0 0 1 36 94z`,
          '#ffffff',
          { outline: '#8fb6cc' },
        );
      }
      // Posts are 76 wide and 116 apart, which leaves gaps of 40. The grass is painted later and
      // hides their feet.
      for (let post = 0; post < 14; post++) {
        draw(pen, `M${20 + post * 116} 900v-190l38 -46l38 46v190z`, '#e8c79a');
      }
      line(pen, 'M0 780H1600M0 850H1600', '#b98d57', 16);
      fill(pen, 'M0 880Q400 840 800 880T1600 870V1200H0z', GRASS, { angle: 80 });
      fill(pen, 'M60 1010Q800 930 1540 1010L1600 1200H0z', SOIL, { angle: 5 });
      flower(pen, 230, 1070, 300, 90, RED);
      flower(pen, 470, 1110, 380, 100, PURPLE, 11);
      flower(pen, 800, 1120, 590, 170, SUN, 14);
      flower(pen, 1110, 1100, 340, 100, PINK);
      flower(pen, 1370, 1070, 290, 92, BLUE, 10);
      bee(pen, 1120, 470, 1, -8);
      bee(pen, 420, 480, 0.8, 10);
      title(pen, 'Our class garden', 640, 130, '#2f6f3a', 124);
    },
  },
  {
    draw(pen, size) {
      sheet(pen, size);
      title(pen, 'My bean diary', 800, 140, '#c2512c');
      write(pen, 'by Mia', 1130, 130, { size: 46, color: '#c2512c' });
      draw(pen, box(300, 220, 1000, 760), '#f0d9b0', { stroke: 20 });
      pen.fillStyle = '#e1f1ff';
      pen.fillRect(350, 262, 900, 675);
      fill(pen, box(350, 850, 900, 87), '#c7935f', { angle: 2 });
      // The bean comes before the pot, whose rim spans 656 to 700 and so covers the stem's foot at
      // 660.
      bean(pen, 800, 660, 300, 3);
      pot(pen, 800, 690);
      // Two strips of tape, mirrored at the photo's upper corners. Each is drawn around its own
      // middle, so it turns in place.
      for (const [x, y, turn] of [
        [310, 228, -38],
        [1290, 228, 38],
      ]) {
        pen.save();
        pen.translate(x, y);
        pen.rotate((turn * Math.PI) / 180);
        pen.fillStyle = 'rgb(248 198 61 / 75%)';
        pen.fillRect(-80, -24, 160, 48);
        pen.restore();
      }
      pen.fillStyle = 'rgb(0 0 0 / 55%)';
      pen.fill(new Path2D(circle(800, 560, 84)));
      pen.fillStyle = '#ffffff';
      pen.fill(new Path2D('M772 512L848 560L772 608z'));
      for (const [x, y, turn] of [
        [130, 420, 20],
        [170, 560, -30],
        [120, 700, 60],
        [1460, 440, -20],
        [1420, 590, 35],
        [1480, 730, -50],
      ]) {
        draw(pen, ellipse(x, y, 50, 30, turn), '#c58a5b', { stroke: 9 });
      }
      write(pen, 'Press play and see it grow!', 800, 1090, {
        size: 64,
        color: INK,
        align: 'center',
      });
    },
  },
  {
    draw(pen, size) {
      sheet(pen, size);
      title(pen, 'Parts of a plant', 800, 130, '#2f6f3a');
      fill(pen, 'M0 840Q400 800 800 840T1600 830V1200H0z', SOIL, { angle: 4 });
      line(
        pen,
        'M800 850Q780 960 700 1010Q640 1050 600 1130M800 850Q810 980 800 1150M800 850Q830 960 900 1000Q970 1040 1000 1140M745 985Q690 990 640 960M860 975Q930 960 980 980',
        '#f3e3c3',
        12,
      );
      flower(pen, 800, 850, 520, 150, SUN, 13);
      // Each pointer starts beside its label, and the labels are painted afterwards. A label that
      // moves needs its pointer moved along.
      line(
        pen,
        'M470 330Q560 320 620 330M1130 560Q1040 520 960 545M470 690Q640 740 770 720M1130 1010Q1060 1040 1000 1050',
        INK,
        6,
      );
      label(pen, 'flower', 180, 280, '#c08a00');
      label(pen, 'leaf', 1140, 520, '#2f7f36');
      label(pen, 'stem', 180, 640, '#2f7f36');
      label(pen, 'roots', 1140, 960, BROWN);
      label(pen, 'How plants drink', 90, 1020, BLUE, { size: 46, width: 460 });
    },
  },
  {
    draw(pen, size) {
      sheet(pen, size);
      title(pen, 'How tall is my bean?', 800, 130, '#2b6ca3');
      // Lines are 180 apart for 5 cm, so a centimetre is 36 high. The bars below use the same 36
      // and the same base of 980; change them together.
      for (let line_ = 0; line_ <= 4; line_++) {
        const y = 980 - line_ * 180;
        line(pen, `M230 ${y}H1480`, '#c9d3dd', 4);
        write(pen, `${line_ * 5} cm`, 200, y + 14, { size: 42, align: 'right' });
      }
      for (const [index, [day, height, color]] of [
        [1, 0, RED],
        [5, 2, PINK],
        [9, 9, SUN],
        [14, 16, LEAF],
      ].entries()) {
        // Columns are spaced by their place in the list, not by the day, so days 1, 5, 9 and 14
        // stand 300 apart.
        const x = 330 + index * 300;
        // A bar of 16 cm is 576 high and starts at 404. At height 0 there is no bar to show, so a
        // seed is drawn.
        if (height) draw(pen, box(x, 980 - height * 36, 150, height * 36), color, { angle: -60 });
        else draw(pen, ellipse(x + 75, 950, 48, 28, 20), '#c58a5b', { stroke: 9 });
        write(pen, `Day ${day}`, x + 75, 1050, { size: 50, align: 'center' });
      }
      line(pen, 'M230 240V980H1490', INK, 9);
      write(pen, 'Taller than\nmy ruler!', 870, 300, { size: 54, color: '#2f7f36', angle: -6 });
      line(pen, 'M1130 340Q1200 330 1250 370M1222 334L1252 372L1206 380', '#2f7f36', 8);
      label(pen, 'Who visits us?', 1060, 1095, PURPLE, { size: 46, width: 420 });
    },
  },
  {
    draw(pen, size) {
      sheet(pen, size, '#f3faec');
      title(pen, 'Our visitors', 800, 140, '#6d4fb0');
      flower(pen, 330, 1120, 520, 140, PINK, 12);
      flower(pen, 1290, 1150, 420, 130, BLUE, 11);
      fill(pen, 'M0 1100Q400 1060 800 1100T1600 1090V1200H0z', GRASS, { angle: 80 });
      bee(pen, 600, 420, 1.7, -12);
      line(pen, 'M760 470Q840 560 900 470T1010 420', '#b8b8c4', 5);
      // Multiplying offsets, turns and hatching by the side mirrors the wings around x 1220. The
      // body is drawn over the place where they meet.
      for (const side of [-1, 1]) {
        draw(pen, ellipse(1220 + side * 80, 360, 90, 64, side * -35), '#f2a24b', {
          angle: side * 30,
        });
        draw(pen, ellipse(1220 + side * 62, 462, 62, 46, side * 30), RED, { angle: side * -30 });
      }
      line(pen, 'M1220 330V510M1220 330Q1200 270 1170 262M1220 330Q1240 270 1270 262', INK, 14);
      draw(pen, 'M690 1010a120 110 0 0 1 240 0z', RED);
      draw(pen, circle(950, 985, 36), INK, { stroke: 8 });
      line(pen, 'M810 900V1008', INK, 8);
      for (const [x, y] of [
        [750, 960],
        [776, 988],
        [862, 956],
        [880, 990],
      ])
        draw(pen, circle(x, y, 12), INK, { stroke: 6 });
      // The restore ends the shadow before the words are written, so they cast none. They take the
      // same tilt of -8 on their own; change both.
      pen.save();
      pen.translate(800, 700);
      pen.rotate((-8 * Math.PI) / 180);
      pen.fillStyle = '#fff3b0';
      pen.shadowColor = 'rgb(0 0 0 / 25%)';
      pen.shadowBlur = 14;
      pen.fillRect(-210, -85, 420, 170);
      pen.restore();
      write(pen, 'Why do bees\ndance?', 800, 690, { size: 56, align: 'center', angle: -8 });
    },
  },
  {
    size: { width: 1200, height: 1600 },
    draw(pen, size) {
      sheet(pen, size, '#fff7e8');
      title(pen, 'Thank you!', 600, 190, '#c2512c', 150);
      write(pen, 'for looking at\nour garden', 600, 290, { size: 62, align: 'center' });
      for (const [x, top, color, count] of [
        [360, 620, PURPLE, 10],
        [600, 520, SUN, 13],
        [840, 620, RED, 9],
        [480, 780, BLUE, 9],
        [730, 770, PINK, 10],
      ]) {
        // The list holds where a bloom should be, while flower wants a height: a top of 520 gives
        // 660. All stems start at 1180, behind the basket painted next.
        flower(pen, x, 1180, 1180 - top, 105, color, count);
      }
      draw(pen, 'M250 1110H950L880 1440H320z', '#c98f52', { angle: 0, stroke: 22 });
      line(
        pen,
        'M262 1180H938M280 1260H920M296 1340H904M400 1115L430 1435M530 1115L540 1435M670 1115L660 1435M800 1115L770 1435',
        '#8c5c2c',
        8,
      );
      draw(pen, 'M220 1080H980V1130H220z', '#dba566', { angle: 0 });
      label(pen, 'Back to the start', 370, 1480, '#2f6f3a', { size: 50, width: 460 });
    },
  },
];

// Hangs on window because names in a module can't be reached from outside it. Both fonts are
// loaded first, as a canvas doesn't wait for them and would draw with another one.
window.drawPages = async () => {
  await Promise.all([
    document.fonts.load('400 50px Bangers'),
    document.fonts.load('700 50px Quicksand'),
  ]);
  return PAGES.map((page) => {
    const size = page.size ?? { width: 1600, height: 1200 };
    const canvas = Object.assign(document.createElement('canvas'), size);
    // Starting the pencils afresh for each page keeps a change on one page from altering the lines
    // of the next.
    sharpen();
    page.draw(canvas.getContext('2d'), size);
    // What follows the comma of the data URL is the picture's bare base64.
    return canvas.toDataURL('image/jpeg', 0.72).split(',')[1];
  });
};
