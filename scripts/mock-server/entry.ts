/*
 * Gives a server the mock backend as one module: the exchange that answers calls, the payment
 * pages, and a way to start over as another edition. The store and the mock's state are shared by
 * all callers, so one edition is served at a time.
 */
import { type AppName, appNames } from '@/app/session/app-names';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { goToDemoPosition, homeCityOf } from '@/devtools/demo-position';
import { automaticDrive } from '@/devtools/mock-backend/automatic-drive';
import { resetMockBackend } from '@/devtools/mock-backend/reset-mock-backend';
import { cityPlace } from '@/maps/city/city-place';

export { mockExchange } from '@/devtools/mock-backend/mock-exchange';
export { openPaymentPages, paymentPage } from './payment-page';

/** Starts afresh in the city that an edition is made for, and tells where that is. */
export function serveEdition(name: AppName = 'velkaRombu') {
  // Checked before the reset, so an unknown name leaves the running mock untouched.
  if (!appNames.includes(name)) throw new Error(`There is no edition "${name}"`);
  resetMockBackend();
  dispatch(sessionActions.setAppName(name));
  goToDemoPosition(homeCityOf(name));
  const { lat, lon } = cityPlace.get();
  return { latitude: lat, longitude: lon };
}

automaticDrive.start();
