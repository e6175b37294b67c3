import { defineTexts } from '@/i18n/define-texts';

/** What screen readers say around signing in. */
export const authLabels = defineTexts({
  ConfirmLogout: 'Confirm log out',
  LogoutPopup: 'Logout popup',
  CancelLogout: 'Cancel logout',
  GoBackHint: 'Go Back',
  Code: 'Code',
  OnboardingCarouselItemImage: 'onboarding carousel item image',
  GetStartedButton: 'Get Started button, double tap to navigate to the next screen',
  PaginationDotButton: 'Pagination Dot button',
});
