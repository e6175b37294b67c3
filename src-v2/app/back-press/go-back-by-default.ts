import { addBackPressHandler } from '@/platform/back-button/back-button';
import { navigationRef } from '../routes/navigation-ref';
import { paymentPage } from './payment-page';
import { runBackAction } from './run-back-action';

const currentScreen = () => navigationRef.getCurrentRoute()?.key;

/** Back leads to the screen before, wherever no screen or sheet says otherwise. Called before any of them is there. */
export function goBackByDefault() {
  addBackPressHandler(() => {
    if (!navigationRef.isReady() || !navigationRef.canGoBack()) return paymentPage.takesBackPress();
    const screen = currentScreen();
    runBackAction(
      () => navigationRef.goBack(),
      () => currentScreen() === screen,
    );
    return true;
  });
}
