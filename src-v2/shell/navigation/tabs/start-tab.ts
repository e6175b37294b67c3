import { fieldsOf } from '@/api/codec/decoder';
import { getJsonItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectRidesUnderWay } from '@/booking/rides';
import { selectAppConfig } from '@/config/selectors';
import { shouldUseUlvoNewHome } from '@/config/ulvo-new-home';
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
      return isPaidFor && Date.parse(String(expiryDate)) + DAY_MS > serverNow();
    })
  );
}

/**
 * The tab in which the app starts. A rider who comes back in the middle of a ride starts at the ride, from
 * what this device knows of it; one with a pass starts at their passes, where the edition wants that.
 */
export function startRoute() {
  const state = store.getState();
  if (selectRidesUnderWay(state).length > 0) return mainTabs.LiveTab.route;
  const { defaultToPassTabForPassHolders } = selectAppConfig(state).uiConfig;
  return (defaultToPassTabForPassHolders && holdsPass() ? mainTabs.PassesTab : mainTabs.HomeTab).route;
}

/**
 * Whether the first screen takes some frames, and tells when it is done: to place its sheet, or to
 * find out whom the app remembers.
 */
export function startsInSteps() {
  const state = store.getState();
  if (selectNeedsOnboarding(state)) return true;
  const route = startRoute();
  const hasTransitHome = shouldUseUlvoNewHome(state.session.appName);
  return route === mainTabs.LiveTab.route || (route === mainTabs.HomeTab.route && !hasTransitHome);
}
