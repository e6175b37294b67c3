// Writes assets/editions/ anew from the editions' records and logos: node scripts/make-icons.mjs
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { chromium } from '@playwright/test';
import { ensureChromium } from './chromium.mjs';
import { drawIcons } from './editions/draw-icons.mjs';
import { root } from './install.mjs';
import { loadAppCode } from './mock-server/bundle.mjs';

/**
 * The launcher icons beside an edition's own, by their keys in the catalogue:
 * the tile's colour and the mark's.
 */
const otherIcons = {
  velkaRombu: {
    vr_diwali: ['#5b1a72', '#ffb627'],
    vr_prod_logo: ['#14171f', '#ffd506'],
    vr_tovik: ['#0b6e6e', '#ffffff'],
  },
};

/**
 * An ES module has no require of its own, and this one finds the font wherever the package is
 * installed.
 */
const require = createRequire(import.meta.url);
const { editionLooks } = await loadAppCode('scripts/editions/edition-looks.ts');
const font = readFileSync(
  require.resolve('@expo-google-fonts/plus-jakarta-sans/800ExtraBold/PlusJakartaSans_800ExtraBold.ttf'),
  'base64',
);
const browser = await chromium.launch({ executablePath: ensureChromium() });
const page = await browser.newPage();
// The font is embedded in the page, which stays open for all editions, so this is done once.
await page.addStyleTag({
  content: `@font-face { font-family: Brand; src: url(data:font/ttf;base64,${font}) }`,
});

const drawn = [];
for (const { appName, facts, logo, colors } of editionLooks) {
  const others = Object.entries(otherIcons[appName] ?? {});
  // Index 0 picks the tiles' colours and 1 the marks': for velkaRombu, 1 gives vr_tovik '#ffffff'.
  // An edition without other icons gets an empty object.
  const colorsOfOthers = index => Object.fromEntries(others.map(([key, pair]) => [key, pair[index]]));
  const drawing = { logo, name: facts.name, colors, otherInks: colorsOfOthers(1) };
  // Playwright sends drawIcons to the browser as source text, so it can use its argument and what
  // the page has, but nothing imported or declared around it in Node.
  const { color, pictures } = await page.evaluate(drawIcons, drawing).catch(cause => {
    throw new Error(`The logo of ${appName} can't be drawn, so nothing was written`, { cause });
  });
  drawn.push({ appName, pictures, entry: { ...facts, color, otherIcons: colorsOfOthers(0) } });
}
await browser.close();

const folder = join(root, 'assets', 'editions');
// The old folder goes only after every edition has been drawn, so a bad logo leaves it whole.
// Removing it also clears the icons of editions that no longer exist.
rmSync(folder, { recursive: true, force: true });
for (const { appName, pictures } of drawn) {
  mkdirSync(join(folder, appName), { recursive: true });
  for (const [name, data] of Object.entries(pictures))
    writeFileSync(join(folder, appName, `${name}.png`), data, 'base64');
}
const editions = Object.fromEntries(drawn.map(({ appName, entry }) => [appName, entry]));
writeFileSync(join(folder, 'editions.json'), `${JSON.stringify(editions, null, 2)}\n`);
