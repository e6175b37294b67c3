// What goes on where nobody looks: under another screen, and behind another app.
import { inExportedApp } from './exported-app.mjs';
import { DRAWN_BY_PROCESSOR } from './renders.mjs';

const MINUTE = 60_000;
/** By then the launch is over, and what the first screen asked for has come. */
const SETTLING_MS = 30_000;
/** Answers that no screen shows any longer are forgotten a minute after. */
const FORGOTTEN_MS = 90_000;

/**
 * Runs in the page before the app does. Counts what the app does of itself: timers, frames,
 * calls and messages to the map.
 */
function countWork() {
  const work = {};
  globalThis.workDone = work;
  const count = kind => {
    work[kind] = (work[kind] ?? 0) + 1;
  };
  for (const kind of ['setTimeout', 'setInterval', 'requestAnimationFrame', 'requestIdleCallback']) {
    const ask = globalThis[kind];
    globalThis[kind] = (callback, ...rest) => {
      const run = (...args) => {
        count(kind);
        callback(...args);
      };
      return ask(run, ...rest);
    };
  }
  const countCallsOf = (owner, method) => {
    const original = owner[method];
    owner[method] = function (...args) {
      count(method);
      return original.apply(this, args);
    };
  };
  countCallsOf(Worker.prototype, 'postMessage');
  countCallsOf(WebGL2RenderingContext.prototype, 'clear');
  countCallsOf(globalThis, 'fetch');
  new MutationObserver(changes => {
    for (const { type } of changes) count(type);
  }).observe(document, {
    subtree: true,
    childList: true,
    attributes: true,
    characterData: true,
  });
}

/** What the still Profile tab over a home does in a minute. It prints of what kind that was. */
export const workOfStillScreen = story =>
  inExportedApp(async (page, address) => {
    await page.addInitScript(countWork);
    await page.goto(`${address}/?story=${story}`);
    await page.getByTestId('tab-ProfileTab').click({ timeout: 120_000 });
    await page.waitForTimeout(FORGOTTEN_MS);
    const before = await page.evaluate(() => ({ ...globalThis.workDone }));
    if (!before.setTimeout) throw new Error('The work of the page can’t be seen');
    await page.waitForTimeout(MINUTE);
    const after = await page.evaluate(() => globalThis.workDone);
    after.animation = await page.evaluate(
      () => document.getAnimations().filter(({ playState }) => playState === 'running').length,
    );
    const kinds = Object.entries(after)
      .map(([kind, times]) => [kind, times - (before[kind] ?? 0)])
      .filter(([, times]) => times > 0);
    console.log(kinds.map(([kind, times]) => `${times} ${kind}`).join(', '));
    return kinds.reduce((sum, [, times]) => sum + times, 0);
  }, DRAWN_BY_PROCESSOR);

/** How often a ride asks the backend for something in a minute, once `begin` has run in the page. */
const callsOfRide = begin =>
  inExportedApp(async (page, address) => {
    await page.goto(`${address}/?story=riding`);
    await page.getByTestId('ride-title').waitFor({ timeout: 120_000 });
    await page.waitForFunction(() => 'riderDevtools' in globalThis);
    // The ride would be over within the minute.
    await page.evaluate(() => globalThis.riderDevtools.setSwitch('isCalm', true));
    await page.waitForTimeout(SETTLING_MS);
    await page.evaluate(begin);
    // What was under way before doesn't count.
    await page.waitForTimeout(5000);
    const soFar = async () => {
      const counts = await page.evaluate(() => globalThis.riderDevtools.callCounts());
      return Object.values(counts).reduce((sum, count) => sum + count, 0);
    };
    const before = await soFar();
    await page.waitForTimeout(MINUTE);
    return (await soFar()) - before;
  });

/** Behind another app. */
export const callsOfHiddenRide = () =>
  callsOfRide(() => {
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
    document.dispatchEvent(new Event('visibilitychange'));
  });

/** On screen, with a phone that goes along at 54 km/h. */
export const callsOfMovingRide = () =>
  callsOfRide(() => globalThis.riderDevtools.setSwitch('phoneMoves', true));
