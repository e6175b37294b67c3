// Time to draw the app's texts against plain ones, measured in the exported app by a page of its gallery.
import { inExportedApp } from './exported-app.mjs';

export const textRatio = () =>
  inExportedApp(async (page, address) => {
    await page.goto(address);
    await page.waitForFunction(() => globalThis.riderDevtools);
    await page.evaluate(() => globalThis.riderDevtools.openGallery('speed'));
    await page.getByTestId('measure-texts').click();
    return Number(await page.getByTestId('text-ratio').innerText({ timeout: 120_000 }));
  });
