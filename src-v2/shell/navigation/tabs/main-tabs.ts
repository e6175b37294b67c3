/*
 * Ties each tab's name to its route, text and icon, and offers lookups in both directions: from a
 * configured name to a tab, and from a route back to its tab.
 */
import type { LineIconName } from '@/design/icons/line-icons';
import type { AnyTextKey } from '@/i18n/translate';

/**
 * The tabs that a city's configuration can choose from. A feature fills one by
 * declaring a screen of its route.
 */
export const mainTabs = {
  HomeTab: { route: 'homeTab_homeScreen', textKey: 'HomeTab', icon: 'home' },
  ServicesTab: { route: 'servicesTab_homeScreen', textKey: 'ServicesTab', icon: 'grid' },
  LiveTab: { route: 'liveTab_homeScreen', textKey: 'LiveTab', icon: 'navigation' },
  TicketsTab: { route: 'ticketsTab_homeScreen', textKey: 'TicketsTab', icon: 'ticket' },
  BusOTPTab: { route: 'busOTPTab_homescreen', textKey: 'BusOTPTab', icon: 'bus' },
  PassesTab: { route: 'passesTab_homeScreen', textKey: 'PassesTab', icon: 'pass' },
  SafetyTab: { route: 'safetyTab_homeScreen', textKey: 'SafetyTab', icon: 'shield' },
  ProfileTab: { route: 'profileTab_homeScreen', textKey: 'ProfileTab', icon: 'user' },
} as const satisfies Record<string, { route: string; textKey: AnyTextKey; icon: LineIconName }>;

export type MainTab = keyof typeof mainTabs;
/**
 * Looks at own keys only, so an inherited name such as `toString` is not taken for a tab.
 */
export const isMainTab = (name: string): name is MainTab => Object.hasOwn(mainTabs, name);

const allTabs = Object.keys(mainTabs).filter(isMainTab);
/**
 * Compares exactly, including case: `busOTPTab_homescreen` finds its tab, `busOTPTab_homeScreen`
 * would give undefined.
 */
export const tabOfRoute = (route: string) => allTabs.find(tab => mainTabs[tab].route === route);
