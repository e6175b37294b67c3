// How often a screen's body renders in a minute in which cars and clocks move all the time.
import { inExportedApp } from './exported-app.mjs';

const MINUTE = 60_000;
const SETTLING_MS = 5000;

/** Runs in the page before the app does. React tells this hook of each commit, in production builds too. */
function countRenders({ testId, isPrefix, bodyProp, hasNoHooks }) {
  const seen = new WeakSet();
  const counter = { renders: 0 };

  function componentsAround(element) {
    const components = [];
    const key = element && Object.keys(element).find(name => name.startsWith('__reactFiber$'));
    for (let fiber = element?.[key]; fiber; fiber = fiber.return) {
      if (!bodyProp || fiber.memoizedProps?.[bodyProp] !== undefined) components.push(fiber);
    }
    return components;
  }

  function onCommit() {
    let renders = 0;
    const elements = isPrefix
      ? [...document.querySelectorAll(`[data-testid^="${testId}"]`)]
      : [document.querySelector(`[data-testid="${testId}"]`)];
    for (const component of elements.flatMap(componentsAround)) {
      for (const { memoizedState: hooks, memoizedProps } of [component, component.alternate].filter(
        Boolean,
      )) {
        // Each render gives a component new hooks. Classes and the root keep other things there.
        const isBody = hooks ? Object.hasOwn(hooks, 'queue') : hasNoHooks;
        // A memoised component that isn't drawn again keeps the same object of properties.
        const trace = hooks ?? memoizedProps;
        if (!isBody || seen.has(trace)) continue;
        seen.add(trace);
        renders++;
      }
    }
    counter.renders += bodyProp ? renders : Math.min(renders, 1);
  }
  globalThis.countedRenders = counter;
  globalThis.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
    supportsFiber: true,
    renderers: new Map(),
    inject: () => 1,
    checkDCE() {},
    onCommitFiberRoot: onCommit,
    onCommitFiberUnmount() {},
    onPostCommitFiberRoot() {},
  };
}

/** Runs in the page before the app does, in place of `countRenders`. */
function countMapChanges() {
  const counter = { renders: 0 };
  globalThis.countedRenders = counter;
  const { prototype } = WebGL2RenderingContext;
  const { clear } = prototype;
  prototype.clear = function (mask) {
    if (mask & this.COLOR_BUFFER_BIT) counter.renders++;
    clear.call(this, mask);
  };
  const isOnMap = ({ target }) => target.parentElement?.closest('.maplibregl-map');
  new MutationObserver(changes => {
    counter.renders += changes.filter(isOnMap).length;
  }).observe(document, { subtree: true, childList: true, attributes: true, characterData: true });
}

/** Maps need a graphics card or this. */
export const DRAWN_BY_PROCESSOR = [
  '--use-gl=angle',
  '--use-angle=swiftshader',
  '--enable-unsafe-swiftshader',
];

/** The renders of one row of `calm-screens.mjs`. */
export const rendersInAMinute = ({
  story,
  reach,
  during,
  testId,
  isPrefix,
  bodyProp,
  hasNoHooks,
  watchesMap,
  windowMs = MINUTE,
}) =>
  inExportedApp(async (page, address) => {
    await page.addInitScript(watchesMap ? countMapChanges : countRenders, {
      testId,
      isPrefix,
      bodyProp,
      hasNoHooks,
    });
    await page.goto(`${address}/?story=${story}`);
    await page.waitForFunction(() => 'riderDevtools' in globalThis);
    await reach?.(page);
    const watched = page.getByTestId(isPrefix ? new RegExp(`^${testId}`) : testId);
    await watched.first().waitFor();
    await page.waitForTimeout(SETTLING_MS);

    const rendersSoFar = () => page.evaluate(() => globalThis.countedRenders.renders);
    const before = await rendersSoFar();
    if (before === 0) throw new Error(`The renders around "${testId}" can’t be seen`);
    await Promise.all([page.waitForTimeout(windowMs), during?.(page)]);
    if ((await watched.count()) === 0) throw new Error(`"${testId}" left within the minute`);
    return (await rendersSoFar()) - before;
  }, DRAWN_BY_PROCESSOR);
