/*
 * Declares the profile area's routes twice: as types, which say what parameters a screen accepts,
 * and as values, which name the navigator that holds it and how its component is loaded. The route
 * names tie the two halves together, so a screen has an entry in each. Components are imported
 * inside `load`, so listing a screen here doesn't pull in its code until `load` is called.
 */
import { declareScreens } from '@/app/routes/declare-screens';

/**
 * Merges these entries into the shared `ScreenParams` through TypeScript's module augmentation,
 * which has no effect at run time. A type ending in `| undefined` marks a screen that may be
 * opened with or without parameters.
 */
declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    profileTab_homeScreen: undefined;
    myProfile: { refetchProfile?: boolean; showPopup?: boolean; bookingId?: string } | undefined;
    updateMyProfile: { origin?: 'profileTab'; bookingId?: string } | undefined;
    appLogo: undefined;
    appLanguageNavigation: undefined;
    businessProfileScreen: undefined;
    preferencesScreen: undefined;
    preferenceDetailScreen: { id: string };
    notificationPreferences: undefined;
    settingsScreen: undefined;
    communicationsScreen: undefined;
    whatsNew: undefined;
    aboutScreen: undefined;
    legalDocumentDetail: { policyType: string };
  }
}

/**
 * Used by the entries below except `profileTab_homeScreen`, which sits in the main tab navigation
 * itself.
 */
const navigator = 'ProfileTab';

export const profileScreens = declareScreens({
  profileTab_homeScreen: {
    navigator: 'mainTabNavigation',
    load: async () => (await import('./ProfileTab')).ProfileTab,
  },
  myProfile: { navigator, load: async () => (await import('./details/MyProfileScreen')).MyProfileScreen },
  updateMyProfile: {
    navigator,
    load: async () => (await import('./details/UpdateMyProfile')).UpdateMyProfile,
  },
  appLogo: { navigator, load: async () => (await import('./app-icon/AppLogo')).AppLogo },
  appLanguageNavigation: {
    navigator,
    load: async () => (await import('@/auth/language/LanguageScreen')).LanguageScreen,
  },
  businessProfileScreen: {
    navigator,
    load: async () => (await import('./business/BusinessProfileUI')).BusinessProfileUI,
  },
  preferencesScreen: {
    navigator,
    load: async () => (await import('./preferences/PreferencesFlow')).PreferencesFlow,
  },
  preferenceDetailScreen: {
    navigator,
    // This screen and `legalDocumentDetail` are the two whose parameters are required, and the two
    // that set `outsideParams` to false.
    load: async () => (await import('./preferences/PreferenceDetailUI')).PreferenceDetailUI,
    outsideParams: false,
  },
  notificationPreferences: {
    navigator,
    load: async () =>
      (await import('@/notifications/categories/NotificationPreferences')).NotificationPreferences,
  },
  settingsScreen: {
    navigator,
    load: async () => (await import('./settings/SettingsListFlow')).SettingsListFlow,
  },
  communicationsScreen: {
    navigator,
    load: async () => (await import('./settings/CommunicationsFlow')).CommunicationsFlow,
  },
  whatsNew: { navigator, load: async () => (await import('./whats-new/WhatsNew')).WhatsNew },
  aboutScreen: { navigator, load: async () => (await import('./menu/AboutScreen')).AboutScreen },
  legalDocumentDetail: {
    navigator,
    load: async () => (await import('@/auth/legal/LegalDocumentDetailFlow')).LegalDocumentDetailFlow,
    outsideParams: false,
  },
});
