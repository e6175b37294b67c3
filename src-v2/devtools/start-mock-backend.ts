import { replaceExchange } from '@/app/http/exchange';
import { defaultNearbyDriversConfig } from '@/config/remote-defaults/drivers';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { isDesk } from '@/platform/phone-frame/is-desk';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { devControls } from './dev-controls';
import { automaticDrive } from './mock-backend/automatic-drive';
import { MOCK_CITY_KEY } from './mock-city/mock-city-key';

/** The answers stay out of the first load. */
const loadAnswers = () => import('./mock-backend/mock-exchange');

// The desk around the phone runs no app of its own: one mock backend is enough.
if (!isDesk) {
  replaceExchange(async request => (await loadAnswers()).mockExchange(request));
  void loadAnswers();
  automaticDrive.start();
  Object.assign(globalThis, { riderDevtools: devControls });

  if (!keyValueStore.contains(MOCK_CITY_KEY)) keyValueStore.set(MOCK_CITY_KEY, 'bangalore');
  if (!remoteConfig.getText('nearby_drivers')) {
    setRemoteValue('nearby_drivers', JSON.stringify({ ...defaultNearbyDriversConfig, androidEnabled: true }));
  }
}
