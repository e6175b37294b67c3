import { addBackPressHandler } from '@/platform/back-button/back-button';
import { navigationRef } from '../routes/navigation-ref';

/** Back leads to the screen before, wherever no screen or sheet says otherwise. Called before any of them is there. */
export function goBackByDefault() {
  addBackPressHandler(() => {
    const canGoBack = navigationRef.isReady() && navigationRef.canGoBack();
    if (canGoBack) navigationRef.goBack();
    return canGoBack;
  });
}
