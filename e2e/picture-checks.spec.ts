/*
 * Gives flawsOf a page with six planted flaws, one of them a script error, and one sound label
 * that must stay unreported.
 */
import { expect, test } from '@playwright/test';
import { flawsOf } from './kit/picture';

test('the checks of a picture find each kind of flaw, and none in a sound label', async ({ page }) => {
  await page.setContent(`<html lang="en"><title>Flaws</title>
    <p>Hey undefined!</p><p>₹NaN</p><button aria-label="Pay {0}"></button>
    <button aria-label="Book">Slide</button>
    <button aria-label="Save, ₹120"><div>Save</div><div>₹120</div></button>
    <p style="color: #ccc">Faint</p>
    <script>throw new Error('Broken')</script>`);
  // Compares the kind before the first colon, in order; "undefined", "NaN" and "{0}" make the
  // three missing values.
  expect((await flawsOf(page)).map(flaw => flaw.split(':')[0])).toEqual([
    'page error',
    ...Array(3).fill('missing value'),
    'color-contrast',
    'label-content-name-mismatch',
  ]);
});
