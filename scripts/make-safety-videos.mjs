// Makes the demo's safety videos: node scripts/make-safety-videos.mjs. Needs ffmpeg.
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const target = join(import.meta.dirname, '../src-v2/devtools/mock-backend/safety/media');
const scratch = mkdtempSync(join(tmpdir(), 'safety-videos-'));
const FRAMES_A_SECOND = 20;
/**
 * Each video has three captions, so it lasts 6 seconds, which is 120 frames.
 */
const SECONDS_A_CAPTION = 2;

// Ground, signal, the word on the phone, and the captions.
const videos = {
  gestures: [
    '#FFEAE6',
    '#DD3333',
    'SOS',
    'Shake your phone',
    'You have 5 seconds to cancel',
    'Then we are alerted',
  ],
  contacts: [
    '#FFF3DC',
    '#C2500A',
    'LIVE',
    'Add people you trust',
    'They follow your ride',
    'They hear of an SOS',
  ],
  'check-ins': [
    '#EEE9FF',
    '#6A45E0',
    'OK?',
    'A long stop or a detour?',
    'We check in with you',
    'Help is a press away',
  ],
};

function frame([ground, signal, word, ...captions], second, isShaken) {
  // Three swings a second, up to 9 degrees either way, while the first caption shows. The sine is
  // back at 0 after 2 seconds, so the phone stops without a jump.
  const tilt = isShaken && second < SECONDS_A_CAPTION ? 9 * Math.sin(second * 6 * Math.PI) : 0;
  // Restarts each second: the ring grows from 130 to 220 while it fades from 0.2 to nothing, so
  // its restart isn't seen.
  const wave = second % 1;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="640" font-family="sans-serif" font-weight="700" text-anchor="middle">
    <rect width="640" height="640" fill="${ground}"/>
    <circle cx="320" cy="275" r="${130 + 90 * wave}" fill="${signal}" opacity="${0.2 * (1 - wave)}"/>
    <g transform="rotate(${tilt} 320 400)">
      <rect x="240" y="125" width="160" height="300" rx="28" fill="#FFF" stroke="#20252E" stroke-width="9"/>
      <rect x="300" y="142" width="40" height="9" rx="4" fill="#20252E"/>
      <circle cx="320" cy="275" r="54" fill="${signal}"/>
      <text x="320" y="286" font-size="30" fill="#FFF">${word}</text>
    </g>
    <text x="320" y="490" font-size="30" fill="#20252E">${captions[Math.floor(second / SECONDS_A_CAPTION)]}</text>
  </svg>`;
}

mkdirSync(target, { recursive: true });
for (const [name, video] of Object.entries(videos)) {
  // All videos have the same number of frames, so each overwrites every frame of the one before.
  // With a varying length, old frames would end up in a shorter video.
  for (let index = 0; index < 3 * SECONDS_A_CAPTION * FRAMES_A_SECOND; index++) {
    writeFileSync(join(scratch, `${index}.svg`), frame(video, index / FRAMES_A_SECOND, name === 'gestures'));
  }
  // The frame rate stands before -i because it tells how fast the numbered pictures are read.
  const input = [
    '-y',
    '-loglevel',
    'error',
    '-framerate',
    `${FRAMES_A_SECOND}`,
    '-i',
    join(scratch, '%d.svg'),
  ];
  // The target path is added separately, since splitting at spaces would break a path that holds
  // one.
  const output = '-c:v libx264 -crf 32 -pix_fmt yuv420p -movflags +faststart'.split(' ');
  execFileSync('ffmpeg', [...input, ...output, join(target, `${name}.mp4`)]);
}
rmSync(scratch, { recursive: true });
