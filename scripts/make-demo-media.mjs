// Makes the pictures, videos and the clip of the mock's posts and banners: node
// scripts/make-demo-media.mjs. Needs ffmpeg.
import { execFileSync } from 'node:child_process';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const target = join(import.meta.dirname, '../src-v2/devtools/mock-backend/content/media');
const scratch = mkdtempSync(join(tmpdir(), 'demo-media-'));
/**
 * A failing ffmpeg makes execFileSync throw, which ends the script at that picture.
 */
const ffmpeg = (...args) => execFileSync('ffmpeg', ['-y', '-loglevel', 'error', ...args]);

const SECONDS = 4;
const ROAD = 64;
const BUS = { width: 200, height: 84 };
const wide = { width: 640, height: 360 };
const tall = { width: 360, height: 640 };

// Sky above, sky below, sun, houses, bus.
const scenes = {
  morning: { ...wide, hasVideo: true, colors: ['#7CC4F5', '#E4F4FF', '#FFE38A', '#6E97BD', '#1FA463'] },
  evening: { ...wide, colors: ['#35307A', '#F58F6C', '#FFD98A', '#2B2757', '#FFC629'] },
  festival: { ...wide, hasLanterns: true, colors: ['#1B1848', '#8B3A8F', '#FFF1C9', '#17143A', '#FF7A45'] },
  dawn: { ...tall, hasVideo: true, colors: ['#6A7FDB', '#FFD3A5', '#FFF3C4', '#5B5F97', '#1FA463'] },
  noon: { ...tall, hasVideo: true, colors: ['#3FA9F5', '#D9F1FF', '#FFF08A', '#5D8FB8', '#F2542D'] },
  rain: { ...tall, hasVideo: true, colors: ['#4F6478', '#B8C7D3', '#D5DEE5', '#3D4F60', '#FFC629'] },
  dusk: { ...tall, hasVideo: true, colors: ['#4B2E83', '#FF8E6E', '#FFD98A', '#35245E', '#2F9BFF'] },
  night: { ...tall, hasVideo: true, colors: ['#080C26', '#27336E', '#F4F1DE', '#0E1436', '#29BCBE'] },
  '../banners/tonight': { ...wide, colors: ['#101A4D', '#5B4BB7', '#F4F1DE', '#0D1338', '#F2542D'] },
  '../banners/festival': {
    ...wide,
    hasLanterns: true,
    colors: ['#3A1148', '#D9577A', '#FFF1C9', '#2A0F36', '#FFC629'],
  },
};

const times = (count, draw) => Array.from({ length: count }, (_, index) => draw(index)).join('');
const svg = ({ width, height }, content) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${content}</svg>`;

/**
 * Houses are 52 wide and stand 58 apart, so twelve reach from -10 to 680, past both edges of
 * either size. The remainder varies the heights the same way on each run: house 1 is 70 + 53 = 123
 * tall, house 3 is 70 + 159 % 110 = 119.
 */
function house(index, ground, color) {
  const [left, height] = [index * 58 - 10, 70 + ((index * 53) % 110)];
  // Places window n in rows of three and leaves one in four dark: in house 1, n = 1 gives (7 + 1)
  // % 4 = 0, so nothing is drawn.
  const window = n =>
    (n * 7 + index) % 4
      ? `<rect x="${left + 9 + (n % 3) * 13}" y="${ground - height + 12 + Math.floor(n / 3) * 18}" width="7" height="9" fill="#FFE9A8" opacity=".7"/>`
      : '';
  return `<rect x="${left}" y="${ground - height}" width="52" height="${height}" rx="3" fill="${color}"/>${times(3 * Math.floor((height - 20) / 18), window)}`;
}

/**
 * The absolute sine hangs the lanterns in two arcs, from y = 26 down to about 60, which meet
 * between lanterns 7 and 8.
 */
const lantern = index =>
  `<circle cx="${20 + index * 40}" cy="${26 + 34 * Math.abs(Math.sin((index * Math.PI) / 7.5))}" r="8" fill="${['#FFC629', '#FF6B8B', '#5EE0C5'][index % 3]}"/>`;

/**
 * The ground line is at 360 - 64 = 296 in a wide scene, and at 640 - 64 - 130 = 446 in a tall one.
 * It is returned too, since the bus is placed by it.
 */
function city({ width, height, hasLanterns, colors: [above, below, sun, houses] }) {
  const ground = height - ROAD - (height > width ? 130 : 0);
  return {
    ground,
    drawing: `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="${above}"/><stop offset="1" stop-color="${below}"/></linearGradient>
      <rect width="${width}" height="${ground}" fill="url(#sky)"/>
      <circle cx="${width * 0.74}" cy="${ground * 0.36}" r="34" fill="${sun}"/>
      ${times(12, index => house(index, ground, houses))}
      <rect y="${ground}" width="${width}" height="${height}" fill="#2A2F3A"/>
      ${times(9, index => `<rect x="${index * 80}" y="${ground + 46}" width="40" height="4" fill="#FFF" opacity=".6"/>`)}
      ${hasLanterns ? times(16, lantern) : ''}`,
  };
}

/**
 * Must fit BUS, or the picture is cut: the wheels end at 70 + 10 + half the stroke of 8, which is
 * its height of 84.
 */
const bus = color => `<rect width="200" height="70" rx="14" fill="${color}"/>
  ${times(5, index => `<rect x="${12 + index * 30}" y="12" width="24" height="24" rx="4" fill="#E8F6FF"/>`)}
  <rect x="166" y="12" width="26" height="34" rx="5" fill="#E8F6FF"/><rect y="50" width="200" height="5" fill="#FFF" opacity=".7"/>
  ${times(2, index => `<circle cx="${44 + index * 108}" cy="70" r="10" fill="#C9D1DC" stroke="#11141A" stroke-width="8"/>`)}`;

/**
 * Each scene overwrites the same two files, which works because ffmpeg has finished before the
 * next scene is drawn.
 */
function drawn(name, size, content) {
  const file = join(scratch, `${name}.svg`);
  writeFileSync(file, svg(size, content));
  return file;
}

for (const [name, scene] of Object.entries(scenes)) {
  const { ground, drawing } = city(scene);
  const layers = [drawn('city', scene, drawing), drawn('bus', BUS, bus(scene.colors[4]))];
  // W and w are ffmpeg's names for the widths of the city and the bus. The bus's lower edge comes
  // to ground - 48 + 84, so 36 into the road and just above the white dashes.
  const overlay = left => ['-filter_complex', `overlay=x='${left}':y=${ground - 48}`];
  ffmpeg(
    ...layers.flatMap(file => ['-i', file]),
    ...overlay('(W-w)/2'),
    '-q:v',
    '5',
    join(target, `${name}.jpg`),
  );
  if (!scene.hasVideo) continue;
  // The bus starts wholly off the left edge and ends just past the right one: in a tall scene x
  // goes from -200 to 360 in 4 seconds. Looped stills have no end of their own, so -t must stop
  // them.
  ffmpeg(
    ...layers.flatMap(file => ['-loop', '1', '-framerate', '20', '-i', file]),
    ...overlay(`(W+w)*t/${SECONDS}-w`),
    ...[
      '-t',
      `${SECONDS}`,
      '-c:v',
      'libx264',
      '-crf',
      '32',
      '-pix_fmt',
      'yuv420p',
      '-movflags',
      '+faststart',
    ],
    join(target, `${name}.mp4`),
  );
}

// Three rising notes, twice.
const chime = '0.4*sin(2*PI*t*523*pow(1.26\\,mod(floor(t*1.5)\\,3)))*exp(-5*mod(t\\,1/1.5))';
// A note lasts 1/1.5 of a second, so six fit in 4 seconds, at about 523, 659 and 830 Hz. The
// commas in the expression are escaped because ffmpeg would otherwise read them as the end of the
// filter.
ffmpeg(
  '-f',
  'lavfi',
  '-i',
  `aevalsrc=${chime}:s=22050:d=${SECONDS}`,
  '-b:a',
  '24k',
  join(target, 'chime.mp3'),
);
rmSync(scratch, { recursive: true });
