import type { LineIconName } from '@/design/icons/line-icons';
import type { AnyTextKey } from '@/i18n/translate';

/** The tabs that a city's configuration can choose from. */
export const mainTabs = {
  HomeTab: { textKey: 'HomeTab', icon: 'home' },
  ServicesTab: { textKey: 'ServicesTab', icon: 'grid' },
  LiveTab: { textKey: 'LiveTab', icon: 'navigation' },
  TicketsTab: { textKey: 'TicketsTab', icon: 'ticket' },
  BusOTPTab: { textKey: 'BusOTPTab', icon: 'bus' },
  PassesTab: { textKey: 'PassesTab', icon: 'pass' },
  ProfileTab: { textKey: 'ProfileTab', icon: 'user' },
} as const satisfies Record<string, { textKey: AnyTextKey; icon: LineIconName }>;

export type MainTab = keyof typeof mainTabs;
export const isMainTab = (name: string): name is MainTab => Object.hasOwn(mainTabs, name);
