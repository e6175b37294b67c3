import { appMonitor, type MonitorEntry } from '@/app/log/app-monitor';
import { selectToken } from '@/app/rider/auth-slice';
import { store } from '@/app/store/store';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { allSwitches, mockFeatures } from './mock-backend/feature-table';
import { mockClock } from './mock-backend/mock-clock';
import { subjects } from './mock-backend/mock-feature';
import type { PanelControl } from './mock-backend/panel-controls';
import { openStory } from './stories/open-story';
import { unbalanced, underWay } from './unbalanced';

function switchNamed(name: string) {
  const found = allSwitches.get(name);
  if (!found)
    throw new Error(`There is no switch "${name}". Try one of: ${[...allSwitches.keys()].join(', ')}`);
  return found;
}

function setSwitch(name: string, value: boolean | string) {
  const control = switchNamed(name);
  if (control.kind === 'switch' && typeof value === 'boolean') control.set(value);
  else if (control.kind === 'choice' && typeof value === 'string' && value in control.options)
    control.set(value);
  else throw new Error(`The switch "${name}" can't be set to ${value}`);
}

/** The stories and controls of all features, by subject. Features that use the same heading share it. */
const pages = () =>
  subjects.map(subject => {
    const features = mockFeatures.filter(({ panel }) => (panel?.subject ?? 'Home') === subject);
    const sections: Record<string, PanelControl[]> = {};
    for (const [title, controls] of features.flatMap(({ panel }) => Object.entries(panel?.sections ?? {}))) {
      sections[title] = [...(sections[title] ?? []), ...controls];
    }
    return { subject, sections, stories: features.flatMap(({ stories = [] }) => stories) };
  });

/**
 * What developers, the panel beside the phone and the browser journeys can turn. The page offers it as
 * `riderDevtools`, together with the `controls` of all features.
 */
export const devControls = {
  openStory,
  getSwitch: (name: string) => switchNamed(name).get(),
  setSwitch,
  now: mockClock.now,
  clockLeadMs: mockClock.leadMs,
  advanceClock: mockClock.advance,
  pages,
  unbalanced,
  underWay,
  isSignedIn: () => !!selectToken(store.getState()),

  remoteValue: (key: string) => remoteConfig.getText(key),
  /** False when the text is no JSON or doesn't fit; then nothing changes. */
  setRemoteValue,

  events: (): readonly MonitorEntry[] => appMonitor.history(),
  onEvent: (listener: (entry: MonitorEntry) => void) => appMonitor.subscribe(listener),
};

export type DevControls = typeof devControls;
