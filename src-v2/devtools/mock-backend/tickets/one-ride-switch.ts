/*
 * Switches two-station searches between the direct ticket booking and the journey flow, by
 * rewriting one remote config value and reading the result back from the app's store.
 */
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { store } from '@/app/store/store';
import { deepNestedMerge } from '@/config/remote/deep-merge';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { selectNewFeatureFlags } from '@/config/selectors';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { switchFor } from '../panel-controls';

const FLAGS = 'new_feature_flags';

const flagsFor = (flow: string) => ({
  bangalore: { transitBookingFlow: { METRO: flow, SUBWAY: flow, BUS: flow } },
});

export const oneRideFlow = switchFor({
  name: 'oneRideFlow',
  label: 'Two stations open the direct booking',
  hint: 'Off, they open a journey with its way to the station',
  // Looking at the metro alone is enough, because the setter gives all three vehicle types the
  // same flow.
  get: () => selectNewFeatureFlags(store.getState()).transitBookingFlow?.METRO === 'frfs',
  // Merges into the flags already there, or into an empty object as the fallback, so that other
  // flags are kept.
  set: isOn =>
    setRemoteValue(
      FLAGS,
      JSON.stringify(
        deepNestedMerge(
          safeJsonParse(remoteConfig.getText(FLAGS), {}),
          flagsFor(isOn ? 'frfs' : 'multimodal'),
        ),
      ),
    ),
});
