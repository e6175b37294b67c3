// Draws the pictures of the mock's places and events: node scripts/make-place-pictures.mjs. Needs ffmpeg.
import { execFileSync } from 'node:child_process';
import { join } from 'node:path';

const target = join(import.meta.dirname, '../src-v2/devtools/mock-backend/events/pictures');
/**
 * The height at which things stand, in the 640 by 360 units that all scenes are drawn in.
 */
const GROUND = 290;

const times = (count, draw) => Array.from({ length: count }, (_, index) => draw(index)).join('');
/**
 * The fill goes into the markup as it is, so it can also be a reference such as url(#sky).
 */
const box = (x, y, width, height, fill, rx = 0) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${rx}" fill="${fill}"/>`;
const disc = (x, y, r, fill) => `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}"/>`;
const shape = (d, fill) => `<path d="${d}" fill="${fill}"/>`;
/**
 * Without fill="none" an open path would be filled black: the legs of the park's wheel would
 * become a solid triangle. The round caps add half the width at both ends.
 */
const line = (d, stroke, width) =>
  `<path d="${d}" fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linecap="round"/>`;
/**
 * The trunk runs from 246 to 292, two units into the ground, so no gap shows beneath it. The
 * crown's discs come later in the markup and so cover its top. A tree reaches 40 to either side of
 * x.
 */
const tree = (x, fill = '#2F8F5B') =>
  box(x - 4, GROUND - 44, 8, 46, '#6B4A32') +
  disc(x, GROUND - 66, 30, fill) +
  disc(x - 20, GROUND - 48, 20, fill) +
  disc(x + 20, GROUND - 48, 20, fill);
const hills = fill => shape(`M0 ${GROUND}V220Q120 130 260 215T640 190V${GROUND}Z`, fill);
/**
 * A half circle of radius width / 2 on straight sides, so the height should be at least half the
 * width. The park's door, arch(137, 245, 36, 47), has its top at 245, its sides from 263 and its
 * foot at 292.
 */
const arch = (x, y, width, height, fill) =>
  shape(
    `M${x} ${y + height}V${y + width / 2}a${width / 2} ${width / 2} 0 0 1 ${width} 0V${y + height}Z`,
    fill,
  );
const bright = ['#FFC629', '#FF6B8B', '#5EE0C5'];

/**
 * Twelve gondolas stand 30 degrees apart around the wheel's centre at 380, 160, which must match
 * the rim in the park scene. As y grows downwards they run clockwise: index 0 is at 485, 160 and
 * index 3 at 380, 265. Only the spoke turns; the cabin stays upright.
 */
function gondola(index) {
  const [x, y] = [380 + 105 * Math.cos((index * Math.PI) / 6), 160 + 105 * Math.sin((index * Math.PI) / 6)];
  return line(`M380 160L${x} ${y}`, '#FFF', 2) + box(x - 11, y - 4, 22, 18, bright[index % 3], 6);
}

// Sky above, sky below, ground, and what stands on it.
const scenes = {
  park: [
    '#4B2E83',
    '#FF9A76',
    '#2B2757',
    `<circle cx="380" cy="160" r="105" fill="none" stroke="#FFF" stroke-width="4"/>${line('M330 292L380 160 430 292', '#FFF', 7)}${times(12, gondola)}${disc(380, 160, 12, '#FFC629')}` +
      box(90, 230, 130, 62, '#FFF1E0') +
      shape('M75 232L155 160 235 232Z', '#F2542D') +
      arch(137, 245, 36, 47, '#4B2E83') +
      tree(570, '#1F1B45'),
  ],
  museum: [
    '#5DB4F0',
    '#E4F4FF',
    '#79B96B',
    disc(320, 130, 58, '#8FA9C4') +
      box(170, 150, 300, 132, '#D9C7A3') +
      shape('M150 156L320 100 490 156Z', '#FFF6E3') +
      times(7, index => box(182 + index * 43, 162, 18, 112, '#FFF6E3')) +
      box(150, 272, 340, 22, '#F0E3C6') +
      tree(80) +
      tree(565),
  ],
  palace: [
    '#F7A35C',
    '#FFE9C7',
    '#8DAF5B',
    disc(520, 90, 36, '#FFF6DB') +
      box(150, 170, 340, 122, '#B5532F') +
      times(
        3,
        index =>
          arch(165 + index * 125, index === 1 ? 85 : 115, 60, 90, '#D9743F') +
          line(`M${195 + index * 125} ${index === 1 ? 85 : 115}v-16`, '#7A3319', 3),
      ) +
      times(7, index => arch(166 + index * 46, 215, 32, 77, '#5C2410')) +
      box(140, 190, 360, 9, '#FFE0B0') +
      tree(70) +
      tree(580),
  ],
  temple: [
    '#7B86E0',
    '#FFD9B0',
    '#6FA35B',
    hills('#9C8FC7') +
      times(6, index =>
        box(230 + index * 12, 236 - index * 28, 180 - index * 24, 56, index % 2 ? '#F2B441' : '#E08A2E', 4),
      ) +
      times(3, index => disc(304 + index * 16, 90, 7, '#FFE38A')) +
      arch(298, 238, 44, 54, '#6B2F14') +
      tree(130) +
      tree(510),
  ],
  safari: [
    '#8ED0F2',
    '#FBF3CF',
    '#C9B458',
    hills('#7FB98A') +
      tree(90) +
      tree(560) +
      box(250, 185, 140, 78, '#7C8596', 38) +
      times(3, index => box(258 + index * 50, 235, 26, 62, '#7C8596', 6)) +
      disc(400, 200, 36, '#7C8596') +
      line('M424 210q22 30 8 62', '#7C8596', 17) +
      disc(380, 202, 25, '#687183') +
      disc(414, 192, 4, '#1C1D1F'),
  ],
  lake: [
    '#5DB4F0',
    '#E9F7FF',
    '#2E8FC7',
    disc(520, 80, 34, '#FFE38A') +
      hills('#5FAE7B') +
      tree(70, '#24764A') +
      tree(580, '#24764A') +
      shape('M235 282h170l-28 34H263Z', '#F2542D') +
      shape('M322 276V130l78 146Z', '#FFF') +
      shape('M312 276V165l-62 111Z', '#FFC629') +
      line('M110 325h70M450 312h80M300 340h90', '#BFE6FA', 4),
  ],
  concert: [
    '#0B0F2E',
    '#4A2C7A',
    '#120F2B',
    times(40, index => disc((index * 157) % 640, (index * 61) % 150, 1.5, '#FFF')) +
      arch(180, 100, 280, 192, '#2A1B52') +
      arch(200, 120, 240, 172, '#F2A541') +
      times(
        3,
        index => disc(265 + index * 55, 222, 11, '#2A1B52') + arch(247 + index * 55, 236, 36, 42, '#2A1B52'),
      ) +
      box(165, 274, 310, 18, '#7A3FA0') +
      times(
        17,
        index =>
          disc(index * 40, 330 + (index % 2) * 8, 15, '#05040F') +
          arch(index * 40 - 24, 344, 48, 40, '#05040F'),
      ),
  ],
};

// The first three entries of a scene are colours and the fourth is finished markup, so their order
// matters.
for (const [name, [above, below, ground, drawing]] of Object.entries(scenes)) {
  // The viewBox scales the drawing by 1.25, from 640 by 360 to 800 by 450, so the scenes needn't
  // know the final size. The sky reaches one unit below GROUND and the ground is laid over it,
  // which keeps a seam from showing. The scene's own shapes come last, to lie on top of both.
  const input = `<svg xmlns="http://www.w3.org/2000/svg" width="800" height="450" viewBox="0 0 640 360">
    <linearGradient id="sky" x2="0" y2="1"><stop stop-color="${above}"/><stop offset="1" stop-color="${below}"/></linearGradient>
    ${box(0, 0, 640, GROUND + 1, 'url(#sky)')}${box(0, GROUND, 640, 70, ground)}${drawing}</svg>`;
  // The drawing goes in through standard input, so no scratch file is needed. The large frame size
  // lets ffmpeg take the SVG as one piece; read in smaller chunks, a long drawing would be cut in
  // the middle.
  execFileSync(
    'ffmpeg',
    [
      '-y',
      '-loglevel',
      'error',
      '-f',
      'svg_pipe',
      '-frame_size',
      '1000000',
      '-i',
      '-',
      '-q:v',
      '4',
      join(target, `${name}.jpg`),
    ],
    { input },
  );
}
