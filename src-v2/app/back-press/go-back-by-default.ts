import { addBackPressHandler } from '@/platform/back-button/back-button';
import { navigationRef } from '../routes/navigation-ref';
import { paymentPage } from './payment-page';
import { runBackAction } from './run-back-action';

const currentScreen = () => navigationRef.getCurrentRoute()?.key;

/**
 * Lets a back press lead to the previous screen where no screen or sheet handles it. Called before any other
 * handler is added, since the one added last is asked first.
 */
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
