// Opens what was exported in a phone-sized page.
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { ensureChromium } from '../chromium.mjs';
import { root } from '../install.mjs';
import { addressOf, serve } from '../serve.mjs';

/** What `measure` finds out on an empty page that can go to the app's address. */
export async function inExportedApp(measure, chromiumArgs = [], output = join(root, 'dist', 'web')) {
  const server = await serve(output);
  const browser = await chromium.launch({ executablePath: ensureChromium(), args: chromiumArgs });
  try {
    const page = await browser.newPage({ viewport: { width: 412, height: 915 } });
    return await measure(page, addressOf(server));
  } finally {
    await browser.close();
    server.close();
  }
}
