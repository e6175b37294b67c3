import { replaceExchange } from '@/app/http/exchange';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { isDesk } from '@/platform/phone-frame/is-desk';
import { setUpRemoteValues } from './demo-settings';
import { devControls } from './dev-controls';
import { addToDeveloperMenu } from './developer-menu';
import { automaticDrive } from './mock-backend/automatic-drive';

/** The answers stay out of the first load. */
const loadAnswers = () => import('./mock-backend/mock-exchange');

/** A busy street; the centre of the city is a park. */
const DEMO_START = { lat: 12.9754, lon: 77.6066, address: 'MG Road, Bangalore' };

/** On the first start the phone believes to be there. */
function setUpPosition() {
  if (getStringItem('mock_city') !== undefined) return;
  setStringItem('mock_city', 'bangalore');
  setStringItem('mock_city_location', JSON.stringify(DEMO_START));
}

// The desk around the phone runs no app of its own: one mock backend is enough.
if (!isDesk) {
  replaceExchange(async request => (await loadAnswers()).mockExchange(request));
  void loadAnswers();
  setUpPosition();
  setUpRemoteValues();
  automaticDrive.start();
  addToDeveloperMenu({
    'Mock city': () => devControls.openScreen('mockCity'),
    Edition: () => devControls.openScreen('chooseTheme'),
  });
  Object.assign(globalThis, { riderDevtools: devControls });
}
