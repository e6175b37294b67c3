import type { Page } from '@playwright/test';

/** What a rider never meets: the developers' own screens, and services that only the internet has. */
const NOT_FOR_RIDERS = /gallery|simulat|along its route|realProviders|USE_MOCK/i;

/**
 * The stories that an edition can tell, those that leave something under way, and what
 * can go wrong or happen in them.
 */
export async function listDemo(page: Page, edition: string) {
  const { stories, trips, events } = await page.evaluate(own => {
    interface Subject {
      subject: string;
      stories: { id: string; edition?: string }[];
      sections: Record<string, { kind: string; name?: string; label?: string }[]>;
    }
    const subjects: Subject[] = Reflect.get(globalThis, 'riderDevtools').pages();
    const storiesOf = (chosen: Subject[]) =>
      chosen
        .flatMap(({ stories }) => stories)
        .filter(story => !story.edition || story.edition === own)
        .map(story => story.id);
    return {
      stories: storiesOf(subjects),
      trips: storiesOf(
        subjects.filter(({ subject }) => /Ride|Transit|Tickets|Payments|Safety/.test(subject)),
      ),
      events: subjects
        .filter(({ subject }) => subject !== 'Phone' && subject !== 'Network')
        .flatMap(({ sections }) => Object.values(sections).flat())
        .flatMap(({ kind, name, label }) => (/button|switch|choice/.test(kind) ? (name ?? label ?? []) : [])),
    };
  }, edition);
  return { stories, trips, events: events.filter(event => !NOT_FOR_RIDERS.test(event)) };
}

/** Turns a switch, presses a button or picks an option of the panel: the first at 0, the last near 1. */
export async function letHappen(page: Page, event: string, part: number) {
  await page.waitForFunction(() => 'riderDevtools' in globalThis);
  await page.evaluate(
    ([wanted, at]) => {
      interface Control {
        name?: string;
        label?: string;
        options?: object;
        get(): unknown;
        set(value: unknown): void;
        press?(): unknown;
      }
      const subjects: { sections: Record<string, Control[]> }[] = Reflect.get(
        globalThis,
        'riderDevtools',
      ).pages();
      const controls = subjects.flatMap(({ sections }) => Object.values(sections).flat());
      const control = controls.find(({ name, label }) => (name ?? label) === wanted);
      const options = Object.keys(control?.options ?? {});
      if (control?.press) void control.press();
      else if (options.length > 0) control?.set(options[Math.floor(at * options.length)]);
      else control?.set(!control.get());
    },
    [event, part] as const,
  );
}
