/*
 * Lets the panel pick the tracking mode by writing a remote config value. The current choice is
 * read back from the city's config, so nothing is stored here.
 */
import { store } from '@/app/store/store';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { defaultTrackingModeConfig, type TrackingMode } from '@/config/remote-defaults/ride/tracking-modes';
import { selectCityConfig } from '@/config/selectors';
import { choiceFor } from '../panel-controls';

/** Sets the remote value for every city. "Normal" takes it back. */
export const trackingMode = choiceFor<TrackingMode>({
  name: 'trackingMode',
  label: '',
  hint: 'The other modes cover the map once the ride has started',
  options: { Normal: 'Normal', Moderate: 'Moderate', Extreme: 'Extreme' },
  get: () => selectCityConfig(store.getState(), 'tracking_mode'),
  set(mode) {
    // The value is an object with one mode for each city in the defaults: cities `a` and `b` with
    // Extreme become `{"a":"Extreme","b":"Extreme"}`.
    const cities = Object.keys(defaultTrackingModeConfig).map(city => [city, mode]);
    setRemoteValue('tracking_mode', mode === 'Normal' ? '' : JSON.stringify(Object.fromEntries(cities)));
  },
});
