// Time to draw the app's texts against plain ones, measured in the exported app by a page of its gallery.
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { ensureChromium } from '../chromium.mjs';
import { root } from '../install.mjs';
import { serve } from '../serve.mjs';

export async function textRatio() {
  const server = await serve(join(root, 'dist', 'web'), 4182);
  const browser = await chromium.launch({ executablePath: ensureChromium() });
  const page = await browser.newPage({ viewport: { width: 412, height: 915 } });
  await page.goto('http://localhost:4182');
  await page.waitForFunction(() => globalThis.riderDevtools);
  await page.evaluate(() => globalThis.riderDevtools.openGallery('speed'));
  await page.getByTestId('measure-texts').click();
  const ratio = Number(await page.getByTestId('text-ratio').innerText({ timeout: 120_000 }));
  await browser.close();
  server.close();
  return ratio;
}
