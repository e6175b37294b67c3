/*
 * Gathers what the registered mock features offer into one list of routes and into lookup tables
 * of stories, switches and controls. The tables are built as the module loads, so a name clash
 * stops it at once. A feature may leave out any of these parts.
 */
import * as registered from './all-mock-features';
import type { MockFeature } from './mock-feature';
import { isSwitch } from './panel-controls';

export const mockFeatures: readonly MockFeature[] = Object.values(registered);

/** A name that two features use is an error, since one would hide the other. */
function byName<T>(kind: string, entries: (readonly [string, T])[]): ReadonlyMap<string, T> {
  const table = new Map<string, T>();
  for (const [name, entry] of entries) {
    // The same object may turn up twice under its name, for instance a switch shown in two panel
    // sections; only a different one counts as a clash.
    const isTaken = table.has(name) && table.get(name) !== entry;
    if (isTaken) throw new Error(`The mock ${kind} "${name}" is registered twice`);
    table.set(name, entry);
  }
  return table;
}

export const getAllMockRoutes = () => mockFeatures.flatMap(({ routes = [] }) => routes);

export const allStories = byName(
  'story',
  mockFeatures.flatMap(({ stories = [] }) => stories.map(story => [story.id, story] as const)),
);

export const allSwitches = byName(
  'switch',
  mockFeatures
    .flatMap(({ panel }) => Object.values(panel?.sections ?? {}).flat())
    .filter(isSwitch)
    .map(control => [control.name, control] as const),
);

export const allControls = byName(
  'control',
  mockFeatures.flatMap(({ controls = {} }) => Object.entries(controls)),
);
