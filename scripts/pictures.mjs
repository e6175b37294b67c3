// Makes a picture of every step of the browser journeys, in pictures/.
import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { ensureChromium } from './chromium.mjs';
import { exportFor } from './export.mjs';
import { install, root, run, say } from './install.mjs';

install();
rmSync(join(root, 'pictures'), { recursive: true, force: true });
say('Exporting the app');
if (!exportFor('web')) process.exit(1);
say('Walking through it');
const isFine = run('playwright', ['test'], { CHROMIUM_PATH: ensureChromium() ?? '' });
say('The pictures are in pictures/');
process.exit(isFine ? 0 : 1);
