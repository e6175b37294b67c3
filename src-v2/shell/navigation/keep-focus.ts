import { getCurrentScreenRoute, navigationRef } from '@/app/routes/navigation-ref';
import { followFocus } from '@/platform/keyboard-focus/follow-focus';

/** Riders at a keyboard begin on each new screen at its title, and come back to where they were. */
export const keepFocus = () =>
  followFocus(look => {
    let shown = getCurrentScreenRoute();
    return navigationRef.addListener('state', () => {
      const route = getCurrentScreenRoute();
      if (route !== shown) look();
      shown = route;
    });
  });
