// Playwright loads this file and the ways beside it too: they import nothing of the app.

/** What a rider can see: a test id, or a text. */
export type Sign = string | RegExp;

/** What a rider can do and see. Flow tests and the browser each have their own version. */
export interface Rider {
  press(sign: Sign): Promise<unknown>;
  type(testId: string, text: string): Promise<unknown>;
  /** Draws a slide's knob to its end. */
  slide(testId: string): Promise<unknown>;
  /** Whether it shows now, or within that time. */
  sees(sign: Sign, withinMs?: number): Promise<boolean>;
  /** The test ids on the screen, for the message of a failure. */
  shown(): Promise<string[]>;
  /** Calls a member of `riderDevtools`. */
  turn(knob: string, ...to: unknown[]): Promise<unknown>;
}

export interface Step {
  name: string;
  /** What happens in the world, once: the clock moves on, a switch is turned. */
  before?(rider: Rider): Promise<unknown>;
  /** What the rider does. It is done again while it leads nowhere, as riders do. */
  go?(rider: Rider): Promise<unknown>;
  /** What shows that the step is reached, also after a reload. The step before must not show it. */
  seen: Sign;
  /** The way is over here for the app: a start after this one leads home. */
  isEnd?: boolean;
}

/** A feature's main steps from start to end, written once for all the checks that take them. */
export interface Way {
  name: string;
  story: string;
  steps: readonly Step[];
  /** Asserts what the mock backend holds in the end, with `node:assert`: one booking, one payment. */
  atEnd?(rider: Rider): Promise<unknown>;
}

export const faults = ['noNetwork', 'timeOut', 'serverError', 'garbled'] as const;

const TRY_AGAIN = /^(retry|try again|search again)$/i;
const ROUND_MS = 3000;
const ROUNDS = 20;

const stuck = async ({ name, seen }: Step, rider: Rider, cause?: unknown) =>
  new Error(`"${name}" isn't reached: no ${seen} among ${(await rider.shown()).join(', ')}`, { cause });

/**
 * Takes a step as a rider does on a bad day: presses "Retry" where the app offers it, else tries once more.
 */
export async function insistOn(step: Step, rider: Rider, rounds = ROUNDS) {
  const { before, go, seen } = step;
  await before?.(rider);
  let cause: unknown;
  for (let round = 0; round < rounds; round++) {
    try {
      if (await rider.sees(TRY_AGAIN)) await rider.press(TRY_AGAIN);
      else await go?.(rider);
    } catch (error) {
      cause = error;
    }
    if (await rider.sees(seen, ROUND_MS)) return;
  }
  throw await stuck(step, rider, cause);
}

/** Takes a step on a good day, when the first try has to do. */
export async function take(step: Step, rider: Rider) {
  const { before, go, seen } = step;
  await before?.(rider);
  await go?.(rider);
  if (!(await rider.sees(seen, ROUNDS * ROUND_MS))) throw await stuck(step, rider);
}
