import type { MonitorEntry } from '@/app/log/app-monitor';
import type { DevControls } from '@/devtools/dev-controls';
import { goToTab } from '../ways/go-to-tab';
import { type AppRun, endRun, freshRun, nextRun } from './app-run';
import type { Target } from './targets';

type Moment = ReturnType<AppRun['lookAround']>;
type Pages = ReturnType<DevControls['pages']>;
type UnderWay = ReturnType<DevControls['underWay']>;

const MISSING_VALUE = /.{0,30}(\bundefined\b|NaN|\{\d+\}|\[object Object\]|Invalid Date).{0,30}/;
const LOOK_EVERY_MS = 1000;
/**
 * Until then the app may still be doing what follows from a press, also where a call has to be made again.
 */
const SETTLED_S = 10;

export const pagesOf = (app: AppRun) => app.turn('pages') as Pages;
export const storiesOf = (pages: Pages) => pages.flatMap(({ stories }) => stories);

/**
 * The whole app through all its starts. Whoever lets time pass in it learns of the first flaw: it is thrown.
 */
export async function watchedApp() {
  /** What has happened so far. */
  const told: string[] = [];
  const uncaught = globalThis.collectUncaught();
  let app = await freshRun();
  /** What the last look saw. A new run of the app begins anew. */
  let before: Moment | undefined;
  let pressed: string | undefined;

  /** Doesn't wait for what it begins: time stands still meanwhile. */
  const act = (use: () => unknown) => app.act(async () => void use());

  function throwFlaws(words = app.wordsOnScreen()) {
    if (uncaught.length > 0) throw uncaught[0];
    const crash = (app.turn('events') as MonitorEntry[]).find(({ text }) => text.startsWith('[Crash]'));
    if (crash) throw new Error(`${crash.text} ${JSON.stringify(crash.payload)}`);
    const missing = words.match(MISSING_VALUE);
    if (missing) throw new Error(`missing value: ${missing[0]}`);
  }

  /** Looks whether all is in order, and whether the app keeps what it promises. */
  async function lookAround(isLeftAlone: boolean) {
    const look = () => {
      const words = app.wordsOnScreen();
      throwFlaws(words);
      const buttons = app.targetsWithinReach().map(({ name }) => name);
      const now = app.lookAround({ words, buttons, pressed, isLeftAlone }, before);
      const untruth = app.untruth(now, before ?? now);
      if (untruth) throw new Error(`A promise is broken: ${untruth}`);
      return { now, broken: app.brokenPromises(now, before ?? now) };
    };
    let { now, broken } = look();
    for (let second = 0; broken.length > 0 && second < SETTLED_S; second++) {
      await app.pass(1000);
      ({ now, broken } = look());
    }
    if (broken.length > 0) throw new Error(`A promise is broken: ${broken.join('; ')}`);
    before = now;
    pressed = undefined;
  }

  /** Lets time pass and looks often: what is said may be gone after a second. */
  async function watch(ms: number, isLeftAlone = false) {
    for (let left = ms; left > 0; left -= LOOK_EVERY_MS) {
      await app.pass(Math.min(left, LOOK_EVERY_MS));
      await lookAround(isLeftAlone);
    }
  }

  async function use(target: Target, words = '') {
    if (!target.isField) pressed = target.name;
    told.push(target.isField ? `type ${words} into ${target.name}` : `press ${target.name}`);
    await act(() => target.use(words));
  }

  async function back() {
    told.push('back');
    await act(app.pressBack);
  }

  async function restart() {
    told.push('restart');
    before = undefined;
    app = await nextRun(app);
  }

  const openTab = (tab: string) =>
    goToTab(tab, {
      look: async () => app.targetsOnScreen(),
      async press(target) {
        await use(target);
        await watch(1000);
      },
      async back() {
        await back();
        await watch(1000);
      },
    }).catch(error => {
      // The backend may have signed the rider out meanwhile.
      if (app.turn('isSignedIn') === true) throw error;
    });

  return {
    /** The present run of the app. */
    get app() {
      return app;
    },
    told,
    act,
    throwFlaws,
    watch,
    use,
    back,
    restart,
    openTab,
    storyNamed: (id: string) => storiesOf(pagesOf(app)).find(story => story.id === id),
    underWay: () => app.turn('underWay') as UnderWay,
    end: () => endRun(app),
  };
}

export type WatchedApp = Awaited<ReturnType<typeof watchedApp>>;
