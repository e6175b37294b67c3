import { getCurrentScreenRoute, navigationRef } from '@/app/routes/navigation-ref';
import { followFocus } from '@/platform/keyboard-focus/follow-focus';

/**
 * For riders who use a keyboard: the focus begins at the title of each new screen, and goes back to where it
 * was on an earlier one.
 */
export const keepFocus = () =>
  followFocus(look => {
    let shown = getCurrentScreenRoute();
    return navigationRef.addListener('state', () => {
      const route = getCurrentScreenRoute();
      if (route !== shown) look();
      shown = route;
    });
  });
