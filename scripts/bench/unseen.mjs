// What goes on where nobody looks: under another screen, and behind another app.
import { inExportedApp } from './exported-app.mjs';
import { exportEmptyApp } from './first-screen.mjs';

const MINUTE = 60_000;
/** By then the launch is over, and what the first screen asked for has come. */
const SETTLING_MS = 30_000;

/** All processes of the browser count: a movement costs outside the page's own thread, too. */
async function processorSeconds(page) {
  const session = await page.context().browser().newBrowserCDPSession();
  const soFar = async () => {
    const { processInfo } = await session.send('SystemInfo.getProcessInfo');
    return processInfo.reduce((sum, { cpuTime }) => sum + cpuTime, 0);
  };
  await page.waitForTimeout(SETTLING_MS);
  // Collects the garbage of the start now, so that this doesn't happen during the measurement.
  const ofPage = await page.context().newCDPSession(page);
  await ofPage.send('HeapProfiler.collectGarbage');
  await ofPage.detach();
  await page.waitForTimeout(SETTLING_MS);
  const before = await soFar();
  await page.waitForTimeout(MINUTE);
  return (await soFar()) - before;
}

/** The processor time of a still Profile tab over a home, against that of an empty app. */
export async function stillScreenRatio(story) {
  const ours = await inExportedApp(async (page, address) => {
    await page.goto(`${address}/?story=${story}`);
    await page.getByTestId('tab-ProfileTab').click({ timeout: 120_000 });
    return processorSeconds(page);
  });
  const openEmptyApp = async (page, address) => {
    await page.goto(address);
    await page.getByTestId('first').waitFor();
    return processorSeconds(page);
  };
  return ours / (await inExportedApp(openEmptyApp, [], exportEmptyApp()));
}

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
