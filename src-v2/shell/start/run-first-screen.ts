import { quietly } from '@/app/async/quietly';
import { store } from '@/app/store/store';
import { preloadScreen } from '../navigation/all-screens';
import { wayIn } from '../navigation/root-screens';
import { selectNeedsOnboarding } from '../navigation/start-screen';
import { startRoute } from '../navigation/tabs/start-tab';

/** Runs the first screen's code while the app starts, so that it is part of the very first render. */
export function runFirstScreen() {
  if (selectNeedsOnboarding(store.getState())) return void wayIn();
  void quietly('The first screen did not load ahead:', async () => preloadScreen(startRoute()));
}
