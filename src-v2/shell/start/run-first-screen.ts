import { quietly } from '@/app/async/quietly';
import { store } from '@/app/store/store';
import { preloadScreen } from '../navigation/all-screens';
import { theApp, wayIn } from '../navigation/root-screens';
import { selectNeedsOnboarding } from '../navigation/start-screen';
import { startRoute } from '../navigation/tabs/start-tab';

/**
 * Runs the app's own code when the rider first signs in, or onboarding's when they first log out. Left to the
 * rendering, it would add its slices to the store in the middle of that.
 */
function runOtherHalfInTime(startsWithOnboarding: boolean) {
  const stop = store.subscribe(() => {
    if (selectNeedsOnboarding(store.getState()) === startsWithOnboarding) return;
    stop();
    void quietly('The next screens did not run ahead:', async () =>
      (startsWithOnboarding ? theApp : wayIn)(),
    );
  });
}

/** Runs the first screen's code while the app starts, so that it is part of the very first render. */
export function runFirstScreen() {
  const needsOnboarding = selectNeedsOnboarding(store.getState());
  runOtherHalfInTime(needsOnboarding);
  if (needsOnboarding) return void wayIn();
  void quietly('The first screen did not load ahead:', async () => preloadScreen(startRoute()));
}
