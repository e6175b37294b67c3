import { quietly } from '@/app/async/quietly';
import { store } from '@/app/store/store';
import { selectRunningBookingId } from '@/ride/trip/running-ride';
import { preloadScreen } from '../all-screens';
import { selectNeedsOnboarding } from '../start-screen';
import { mainTabs } from './main-tabs';

/** A rider who comes back in the middle of a ride starts at the ride, from what this device knows of it. */
export const startsInRide = () => selectRunningBookingId(store.getState()) !== undefined;

/** Runs while the app starts, so that a signed-in rider's first screen is part of the very first render. */
export function preloadStartTab() {
  if (selectNeedsOnboarding(store.getState())) return;
  const { route } = startsInRide() ? mainTabs.LiveTab : mainTabs.HomeTab;
  void quietly('The first screen did not load ahead:', async () => preloadScreen(route));
}
