import { fieldsOf } from '@/api/codec/decoder';
import { quietly } from '@/app/async/quietly';
import { getJsonItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { selectRunningBookingId } from '@/ride/trip/running-ride';
import { preloadScreen } from '../all-screens';
import { selectNeedsOnboarding } from '../start-screen';
import { mainTabs } from './main-tabs';

const DAY_MS = 86_400_000;

/** Reads the stored passes as they are: with their decoders the first load would be larger. */
function holdsPass(): boolean {
  const { data } = fieldsOf(getJsonItem<unknown>('PURCHASED_PASSES', undefined));
  return (
    Array.isArray(data) &&
    data.some(pass => {
      const { status, expiryDate } = fieldsOf(pass);
      const isPaidFor = status === 'Active' || status === 'PreBooked';
      return isPaidFor && Date.parse(String(expiryDate)) + DAY_MS > Date.now();
    })
  );
}

/**
 * The tab in which the app starts. A rider who comes back in the middle of a ride starts at the ride, from what this
 * device knows of it; one with a pass starts at their passes, where the edition wants that.
 */
export function startRoute() {
  const state = store.getState();
  if (selectRunningBookingId(state) !== undefined) return mainTabs.LiveTab.route;
  const { defaultToPassTabForPassHolders } = selectAppConfig(state).uiConfig;
  return (defaultToPassTabForPassHolders && holdsPass() ? mainTabs.PassesTab : mainTabs.HomeTab).route;
}

/** Runs while the app starts, so that a signed-in rider's first screen is part of the very first render. */
export function preloadStartTab() {
  if (selectNeedsOnboarding(store.getState())) return;
  void quietly('The first screen did not load ahead:', async () => preloadScreen(startRoute()));
}
