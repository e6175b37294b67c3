import { basename } from 'node:path';
import { AxeBuilder } from '@axe-core/playwright';
import { expect, type Page, test } from '@playwright/test';

const WCAG_2_1_AA = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'];
/** What shows where a value or the argument of a text is missing. */
const MISSING_VALUE = /\bundefined\b|NaN|\{\d+\}|\[object Object\]|Invalid Date/;
const SETTLING_MS = 400;
/** Part of WCAG 2.1 A, but off unless asked for: voice control presses a button by its visible text. */
const LABEL_RULE = 'label-content-name-mismatch';

/**
 * Axe joins two lines of a button without a space, and so misses "Save" and "₹120" in the label "Save, ₹120".
 */
const labelHoldsText = (page: Page, selector: string) =>
  page.evaluate(found => {
    const lettersOf = (text: string | null) => (text ?? '').toLowerCase().replace(/[^\p{L}\p{M}\p{N}]/gu, '');
    const element = document.querySelector(found);
    const spoken = element?.cloneNode(true) as Element | undefined;
    for (const hidden of spoken?.querySelectorAll('[aria-hidden="true"]') ?? []) hidden.remove();
    return !!spoken && lettersOf(spoken.ariaLabel).includes(lettersOf(spoken.textContent));
  }, selector);

/**
 * The checker stays in a page that has had it, and to read its half megabyte takes as long as a small check.
 */
async function hasChecker(page: Page) {
  const frames = page.frames().map(frame => frame.evaluate(() => 'axe' in globalThis).catch(() => false));
  return (await Promise.all(frames)).every(Boolean);
}

async function brokenRules(page: Page) {
  const axeSource = (await hasChecker(page)) ? 'true' : undefined;
  const { violations } = await new AxeBuilder({ page, axeSource })
    // Legacy mode needs no second page for each check. It only leaves out frames of other sites.
    .setLegacyMode()
    .options({
      runOnly: WCAG_2_1_AA,
      resultTypes: ['violations'],
      rules: { [LABEL_RULE]: { enabled: true } },
    })
    .analyze();
  const broken: string[] = [];
  for (const { id, nodes } of violations) {
    for (const { html, target, failureSummary = '' } of nodes) {
      if (id === LABEL_RULE && (await labelHoldsText(page, String(target[0])))) continue;
      const reason = failureSummary.split('\n')[1]?.trim();
      broken.push(`${id}: ${reason} ${html.replace(/ (class|style)="[^"]*"/g, '').slice(0, 240)}`);
    }
  }
  return broken;
}

/** All that the page says: its text, what stands in its fields, and the labels for screen readers. */
const wordsOnScreen = (page: Page) =>
  page.evaluate(() => [
    // biome-ignore lint/performance/useDomNodeTextContent: only what is shown counts
    ...document.body.innerText.split('\n'),
    ...[...document.querySelectorAll('input')].flatMap(field => [field.value, field.placeholder]),
    ...[...document.querySelectorAll('[aria-label]')].map(element => element.ariaLabel ?? ''),
  ]);

/** Texts on the screen that lack a value. */
export const missingValues = async (page: Page) =>
  (await wordsOnScreen(page)).filter(text => MISSING_VALUE.test(text));

export async function flawsOf(page: Page) {
  const missing = await missingValues(page);
  const errors = await page.pageErrors({ filter: 'all' });
  return [
    ...errors.map(error => `page error: ${error.stack ?? error}`),
    ...missing.map(text => `missing value: "${text}"`),
    ...(await brokenRules(page)),
  ];
}

/**
 * Saves what the rider sees now into the journey's folder in pictures/, which git ignores. A page error, a
 * missing value or a broken rule of accessibility fails the journey, which still goes on to its end.
 */
export async function picture(page: Page, name: string) {
  await page.evaluate(() => document.fonts.ready);
  await page.waitForTimeout(SETTLING_MS);
  const journey = basename(test.info().file, '.spec.ts');
  await page.screenshot({ path: `pictures/${journey}/${name}.png` });
  let flaws = await flawsOf(page);
  if (flaws.length > 0) {
    // Text that is fading in or out lacks contrast for a moment. Only what lasts is a flaw.
    await page.waitForTimeout(SETTLING_MS);
    const later = await flawsOf(page);
    flaws = flaws.filter(flaw => later.includes(flaw));
  }
  expect.soft(flaws, `Flaws of the picture "${name}"`).toEqual([]);
}
