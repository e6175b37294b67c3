import { notePress } from '../async/watch-press';
import { paymentPage } from './payment-page';
import { transitionTracker } from './transition-tracker';

/**
 * Does what back means on a screen, unless an open payment page takes the press. While screens are changing
 * it waits, and counts only if its screen is still in front then.
 */
export function runBackAction(goBack: () => void, isInFront: () => boolean) {
  notePress();
  const act = () => {
    transitionTracker.lock();
    if (!paymentPage.takesBackPress()) goBack();
  };
  if (!transitionTracker.isTransitioning()) return act();
  transitionTracker.runAfterTransition(() => {
    if (isInFront()) act();
  });
}
