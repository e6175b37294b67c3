// How often the ride screen is drawn anew in a minute of driving, during which the car and the clocks move all the time.
import { inExportedApp } from './exported-app.mjs';

const MINUTE = 60_000;
/** The ride's title stands deep in the screen: all around it that knows the booking is the screen's body. */
const TITLE = 'ride-title';

/** Runs in the page before the app does. React tells this hook of each commit, in production builds too. */
function countRenders(testId) {
  const seen = new WeakSet();
  const counter = { renders: 0 };

  function bodyAround(element) {
    const components = [];
    const key = element && Object.keys(element).find(name => name.startsWith('__reactFiber$'));
    for (let fiber = element?.[key]; fiber; fiber = fiber.return) {
      if (fiber.memoizedProps?.bookingId !== undefined) components.push(fiber);
    }
    return components;
  }

  function look() {
    for (const component of bodyAround(document.querySelector(`[data-testid="${testId}"]`))) {
      for (const { memoizedState: hooks } of [component, component.alternate].filter(Boolean)) {
        // Each render gives a component new hooks.
        if (!hooks || seen.has(hooks)) continue;
        seen.add(hooks);
        counter.renders++;
      }
    }
  }
  globalThis.rideRenders = counter;
  globalThis.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
    supportsFiber: true,
    renderers: new Map(),
    inject: () => 1,
    checkDCE() {},
    onCommitFiberRoot: look,
    onCommitFiberUnmount() {},
    onPostCommitFiberRoot() {},
  };
}

async function signIn(page) {
  for (let slide = 0; slide < 3; slide++) await page.getByTestId('onboarding_get_started_transit').click();
  await page.getByTestId('mobile-number').fill('9845012345');
  await page.getByTestId('send-code').click();
  await page.getByTestId('otp-input').fill('1234');
  await page.getByTestId('full-name').fill('Asha Rao');
  await page.getByTestId('save-profile').click();
  await page.getByTestId('tab-HomeTab').waitFor();
}

/** Maps need a graphics card or this. */
const DRAWN_BY_PROCESSOR = ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'];

/** Renders of the ride screen's body within a minute on the road. */
export const rideScreenRenders = () =>
  inExportedApp(async (page, address) => {
    await page.addInitScript(countRenders, TITLE);
    await page.goto(address);
    await signIn(page);
    await page.evaluate(() => {
      globalThis.riderDevtools.setCalm(true);
      globalThis.riderDevtools.setPhase('RIDE_IN_PROGRESS');
    });
    await page.reload();
    await page.getByTestId('ride-screen').waitFor();
    await page.waitForTimeout(5000);

    const rendersSoFar = () => page.evaluate(() => globalThis.rideRenders.renders);
    const before = await rendersSoFar();
    if (before === 0) throw new Error('The renders of the ride screen can’t be seen');
    await page.waitForTimeout(MINUTE);
    return (await rendersSoFar()) - before;
  }, DRAWN_BY_PROCESSOR);
