import { replaceExchange } from '@/app/http/exchange';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { defaultNearbyDriversConfig } from '@/config/remote-defaults/drivers';
import { isDesk } from '@/platform/phone-frame/is-desk';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { devControls } from './dev-controls';
import { addToDeveloperMenu } from './developer-menu';
import { automaticDrive } from './mock-backend/automatic-drive';

/** The answers stay out of the first load. */
const loadAnswers = () => import('./mock-backend/mock-exchange');

/** A busy street; the centre of the city is a park. */
const DEMO_START = { lat: 12.9754, lon: 77.6066, address: 'MG Road, Bangalore' };

function setUpDemo() {
  if (getStringItem('mock_city') === undefined) {
    setStringItem('mock_city', 'bangalore');
    setStringItem('mock_city_location', JSON.stringify(DEMO_START));
  }
  if (!remoteConfig.getText('nearby_drivers')) {
    const nearbyDrivers = { ...defaultNearbyDriversConfig, androidEnabled: true, refreshInterval: 10_000 };
    setRemoteValue('nearby_drivers', JSON.stringify(nearbyDrivers));
  }
}

// The desk around the phone runs no app of its own: one mock backend is enough.
if (!isDesk) {
  replaceExchange(async request => (await loadAnswers()).mockExchange(request));
  void loadAnswers();
  setUpDemo();
  automaticDrive.start();
  addToDeveloperMenu({
    'Mock city': () => devControls.openScreen('mockCity'),
    Edition: () => devControls.openScreen('chooseTheme'),
  });
  Object.assign(globalThis, { riderDevtools: devControls });
}
