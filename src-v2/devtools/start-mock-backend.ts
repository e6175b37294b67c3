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

// The desk is the page around the phone's frame. The app in the frame starts the mock backend itself.
if (!isDesk) {
  replaceExchange(async request => {
    // Waits for the first screen: unlike a real backend, the mock would take processor time from drawing it.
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
