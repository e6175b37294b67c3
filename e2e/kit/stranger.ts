import type { Page } from '@playwright/test';
import { missingValues } from './picture';
import { randomFrom } from './random';
import { type Target, targetsOn } from './targets';
import { turn } from './turn';

const PAUSE_MS = 120;
const WAY_ON_MS = 15_000;
const TOLD_PRESSES = 15;
const FAULTS = ['noNetwork', 'timeOut', 'serverError', 'garbled'];
const WORDS = ['MG Road', 'Asha', '1234', '9845012345', 'asha@example.com', '500', '₹ <b>&"\' 🙂', ' '];
const PHOTO = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

/** Notes what the page does wrong, and lets it go on after a pop-up or a question for a photo. */
function watch(page: Page) {
  const flaws: string[] = [];
  let isOffline = false;
  page.on('pageerror', error => flaws.push(`page error: ${error.stack || error}`));
  page.on('crash', () => flaws.push('the browser gave up on the page'));
  page.on('console', message => {
    // Without a connection the code of a new screen can't come. The crash screen waits for it.
    if (/^\[Crash\] A screen failed(?!.*AsyncRequireError)/.test(message.text())) flaws.push(message.text());
  });
  page.on('popup', popup => void popup.close().catch(() => undefined));
  page.on('filechooser', chooser => {
    const photo = { name: 'photo.png', mimeType: 'image/png', buffer: PHOTO };
    void chooser.setFiles(photo).catch(() => undefined);
  });
  return {
    isOffline: () => isOffline,
    setOffline(value: boolean) {
      isOffline = value;
      return page.context().setOffline(value);
    },
    throwFlaws() {
      if (flaws.length > 0) throw new Error(flaws.splice(0).join('\n'));
    },
  };
}

/**
 * Someone who has never seen the app: presses whatever can be pressed, types, scrolls, goes back, reloads, and loses
 * calls and the connection. The seed decides on the story and on each step. Throws the first flaw with the way to it.
 */
export async function letStrangerWalk(page: Page, edition: string, seed: number, presses: number) {
  const random = randomFrom(seed);
  const steps: string[] = [];
  const timesPressed = new Map<string, number>();
  const app = watch(page);

  async function startSomewhere() {
    await page.goto(`/?edition=${edition}`);
    await page.waitForFunction(() => 'riderDevtools' in globalThis);
    const stories = await page.evaluate(
      own =>
        (
          Reflect.get(globalThis, 'riderDevtools').pages() as {
            stories: { id: string; edition?: string }[];
          }[]
        )
          .flatMap(subject => subject.stories)
          .filter(story => !story.edition || story.edition === own)
          .map(story => story.id),
      edition,
    );
    const story = random.pick(stories);
    steps.push(`story ${story}`);
    await turn(page, 'openStory', story, edition);
  }

  /** Without a connection, the crash screen is as far as one gets. */
  const leadOn = (targets: Target[]) =>
    targets.some(({ name }) => app.isOffline() || !name.startsWith('crash-retry'));

  /** Waits for something to press; the back button is the last way on. */
  async function findTargets(): Promise<Target[]> {
    for (const isBackTried of [false, true]) {
      if (isBackTried) await page.keyboard.press('Escape');
      const end = Date.now() + WAY_ON_MS;
      while (Date.now() < end) {
        const targets = await targetsOn(page);
        if (leadOn(targets)) return targets;
        await page.waitForTimeout(PAUSE_MS);
      }
    }
    throw new Error('There is nothing to press and no way back');
  }

  async function press() {
    const targets = await findTargets();
    const timesOf = ({ name }: Target) => timesPressed.get(name) ?? 0;
    // Of two, the one that was pressed less: otherwise the tabs and "Back" take most presses.
    const [one, other] = [random.pick(targets), random.pick(targets)];
    const target = timesOf(one) <= timesOf(other) ? one : other;
    timesPressed.set(target.name, timesOf(target) + 1);
    steps.push(`press ${target.name}`);
    await page.mouse.click(target.x, target.y);
    if (!target.isField) return;
    const words = random.pick(WORDS);
    steps.push(`type ${words}`);
    await page.keyboard.insertText(words);
  }

  async function scroll() {
    steps.push('scroll');
    await page.mouse.move(200, 600);
    await page.mouse.wheel(0, random.pick([-800, 400, 800]));
  }

  async function goBack() {
    steps.push('back');
    await page.keyboard.press('Escape');
  }

  async function reload() {
    steps.push('reload');
    await page.reload();
  }

  async function loseCalls() {
    const fault = random.pick(FAULTS);
    steps.push(`each call fails once: ${fault}`);
    await turn(page, 'failEachOnce', fault);
  }

  async function loseConnection() {
    steps.push('offline');
    await app.setOffline(true);
    for (let count = 0; count < 4; count++) await take(press);
    steps.push('online');
    await app.setOffline(false);
  }

  async function waitLong() {
    steps.push('a minute later');
    await turn(page, 'advanceClock', 60_000);
  }

  async function take(step: () => Promise<void>) {
    await step();
    await page.waitForTimeout(PAUSE_MS);
    // A link can lead out of the app, and "back" on its first screen too.
    if (!page.url().startsWith('http://localhost')) await page.goto('/');
    app.throwFlaws();
    const missing = await missingValues(page);
    if (missing.length > 0) throw new Error(`missing value: ${missing.join(', ')}`);
  }

  try {
    await startSomewhere();
    for (let count = 0; count < presses; count++) {
      const chance = random.next();
      if (chance < 0.05) await take(goBack);
      else if (chance < 0.09) await take(scroll);
      else if (chance < 0.1) await take(reload);
      else if (chance < 0.11) await take(loseCalls);
      else if (chance < 0.12) await take(loseConnection);
      else if (chance < 0.13) await take(waitLong);
      await take(press);
    }
  } catch (error) {
    const way = steps.slice(-TOLD_PRESSES).join('\n  ');
    throw new Error(`${edition}, seed ${seed}, ${steps[0]}, after:\n  ${way}\n${error}`);
  }
}
