// Draws the banners of the demo's home screen: node scripts/make-banner-pictures.mjs. Needs Chromium.
import { join } from 'node:path';
import { chromium } from '@playwright/test';
import { ensureChromium } from './chromium.mjs';

const target = join(import.meta.dirname, '../src-v2/devtools/mock-backend/home/banners');
const size = { width: 380, height: 170 };

/**
 * The key becomes the file name. The values go by position: title, line, left and right colour of
 * the gradient, sign.
 */
const banners = {
  friends: ['Ride with friends', 'Invite them, and both of you save', '#14532D', '#22A06B', '🎁'],
  airport: ['Early flight?', 'Airport rides from ₹699', '#1E3A8A', '#3B82F6', '✈️'],
  festival: ['Festival week', 'Use FESTIVE25 for 25% off', '#7C2D12', '#EA7A2F', '🪔'],
  boating: ['Out on the lake', 'Boats every half hour', '#134E4A', '#2AA198', '⛵'],
};

/**
 * At a scale of 2 the view of 380 by 170 gives pictures of 760 by 340 pixels.
 */
const page = await (await chromium.launch({ executablePath: ensureChromium() })).newPage({
  viewport: size,
  deviceScaleFactor: 2,
});
for (const [name, [title, line, from, to, sign]] of Object.entries(banners)) {
  // One page serves for all banners, as setContent replaces what it held. Texts go in as markup,
  // so a "<" or "&" in them would have to be escaped.
  await page.setContent(`<style>
    body { margin: 0; height: ${size.height}px; display: flex; align-items: center; justify-content: space-between;
      padding: 0 28px; box-sizing: border-box; color: #fff; font-family: "Plus Jakarta Sans", "DejaVu Sans", sans-serif;
      background: radial-gradient(circle at 88% 20%, #ffffff40 0 70px, transparent 71px), linear-gradient(100deg, ${from}, ${to}); }
    b { font-size: 25px; display: block; margin-bottom: 6px } span { font-size: 14px } i { font: 64px sans-serif }</style>
    <div><b>${title}</b><span>${line}</span></div><i>${sign}</i>`);
  await page.screenshot({ path: join(target, `${name}.jpg`), type: 'jpeg', quality: 82 });
}
// The browser was kept in no variable, so it is reached through the page. Left open, it could keep
// the script from ending.
await page.context().browser().close();
