import { replaceExchange } from '@/app/http/exchange';
import { whenFirstContentFrameDrawn } from '@/app/launch/first-frame';
import { builtEdition } from '@/app/session/app-names';
import { getStringItem } from '@/app/storage/storage';
import { isDesk } from '@/platform/phone-frame/is-desk';
import { goToDemoPosition, homeCityOf, layDemoCity } from './demo-position';
import { restoreDemoSettings } from './demo-settings';

/** All features' mock modules stay out of the first load: they come with the first call, or after the first screen. */
const loadMockBackend = () => import('./install-mock-backend');

// The desk around the phone runs no app of its own: one mock backend is enough.
if (!isDesk) {
  replaceExchange(async request => (await loadMockBackend()).installMockBackend()(request));
  if (getStringItem('mock_city') === undefined) goToDemoPosition(homeCityOf(builtEdition));
  else layDemoCity();
  restoreDemoSettings();
  whenFirstContentFrameDrawn(async () => (await loadMockBackend()).offerDevtools());
}
