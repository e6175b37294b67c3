import { replaceExchange } from '@/app/http/exchange';
import { afterFirstContentFrame, whenFirstContentFrameDrawn } from '@/app/launch/first-frame';
import { builtEdition } from '@/app/session/app-names';
import { sessionActions } from '@/app/session/session-slice';
import { getStringItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { isDesk } from '@/platform/phone-frame/is-desk';
import { editionOfAddress, goToDemoPosition, homeCityOf, layDemoCity } from './demo-position';
import { restoreDemoSettings } from './demo-settings';

/** All features' mock modules stay out of the first load: they come after the first screen. */
const loadMockBackend = () => import('./install-mock-backend');

// The desk around the phone runs no app of its own: one mock backend is enough.
if (!isDesk) {
  replaceExchange(async request => {
    // A real backend works elsewhere, while the app draws its first screen.
    await afterFirstContentFrame();
    return (await loadMockBackend()).installMockBackend()(request);
  });
  const edition = editionOfAddress();
  if (edition) dispatch(sessionActions.setAppName(edition));
  if (edition || getStringItem('mock_city') === undefined)
    goToDemoPosition(homeCityOf(edition ?? builtEdition));
  else layDemoCity();
  restoreDemoSettings();
  whenFirstContentFrameDrawn(async () => (await loadMockBackend()).offerDevtools());
}
