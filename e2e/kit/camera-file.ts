/*
 * Draws the text as a QR code into a raw video of two equal frames in the temporary folder, and
 * returns the switches that make Chromium play that file as its camera.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import QRCode from 'qrcode';

const WIDTH = 640;
const HEIGHT = 480;
const MODULE = 10;

/** Chromium arguments for a camera that sees nothing but a QR code with this text. */
export function cameraThatSees(text: string): string[] {
  const { modules } = QRCode.create(text, { errorCorrectionLevel: 'M' });
  // Centres the code: 25 modules take 250 pixels, which leaves 195 on the left and 115 above. More
  // than 48 modules would not fit the height.
  const [left, top] = [WIDTH, HEIGHT].map(side => Math.floor((side - modules.size * MODULE) / 2)) as [
    number,
    number,
  ];
  const grey = Buffer.alloc(WIDTH * HEIGHT, 230);
  for (let y = 0; y < modules.size * MODULE; y++) {
    for (let x = 0; x < modules.size * MODULE; x++) {
      if (modules.get(Math.floor(y / MODULE), Math.floor(x / MODULE)))
        grey[(top + y) * WIDTH + left + x] = 20;
    }
  }
  // C420 stores two colour planes at a quarter of the size each. 128 is neutral, so the picture
  // stays grey.
  const colours = Buffer.alloc((WIDTH * HEIGHT) / 2, 128);
  const frame = [Buffer.from('FRAME\n'), grey, colours];
  const folder = join(tmpdir(), 'rider-app-cameras');
  mkdirSync(folder, { recursive: true });
  const file = join(folder, `${text.replace(/\W/g, '-')}.y4m`);
  writeFileSync(
    file,
    Buffer.concat([Buffer.from(`YUV4MPEG2 W${WIDTH} H${HEIGHT} F10:1 Ip A1:1 C420\n`), ...frame, ...frame]),
  );
  return [
    '--use-fake-device-for-media-stream',
    '--use-fake-ui-for-media-stream',
    `--use-file-for-fake-video-capture=${file}`,
  ];
}
