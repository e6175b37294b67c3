import type { Page } from '@playwright/test';

const PHOTO = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

/** Notes what the page does wrong, and lets it go on after a pop-up or a question for a photo. */
export function watchPage(page: Page) {
  const flaws: string[] = [];
  page.on('pageerror', error => flaws.push(`page error: ${error.stack || error}`));
  page.on('crash', () => flaws.push('the browser gave up on the page'));
  page.on('console', message => {
    // Without a connection the code of a new screen can't come. The crash screen waits for it.
    if (/^\[Crash\] A screen failed(?!.*AsyncRequireError)/.test(message.text())) flaws.push(message.text());
  });
  page.on('popup', popup => void popup.close().catch(() => undefined));
  page.on('filechooser', chooser => {
    const photo = { name: 'photo.png', mimeType: 'image/png', buffer: PHOTO };
    void chooser.setFiles(photo).catch(() => undefined);
  });
  return {
    throwFlaws() {
      if (flaws.length > 0) throw new Error(flaws.splice(0).join('\n'));
    },
  };
}
