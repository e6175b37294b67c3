import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType, ReactNode } from 'react';
import type { Decoder } from '@/api/codec/decoder';
import type { PlainScreenName, ScreenName, ScreenParams, ScreenProps } from './screen-params';

/**
 * One stack for each tab, for the screens that open over the tabs. A stack needs no button in the tab bar.
 */
export const tabStacks = [
  'HomeTab',
  'ServicesTab',
  'LiveTab',
  'TicketsTab',
  'PassesTab',
  'SafetyTab',
  'ProfileTab',
] as const;
type TabStack = (typeof tabStacks)[number];

/** "mainTabNavigation" holds the tabs' own screens, "mainNavigation" those that belong to no tab. */
export type NavigatorName = TabStack | 'mainTabNavigation' | 'mainNavigation';

export interface LazyScreen<Props = never> {
  navigator: NavigatorName;
  load: () => Promise<ComponentType<Props>>;
  /** Shown while the code loads, in place of a spinner. */
  placeholder?: ReactNode;
  options?: NativeStackNavigationOptions;
  /**
   * What may take the rider from this screen by itself: "nothing" while it is a help or shows a code, "rides"
   * where it is about a ride, "all" where one is put together, as on home, "urgent" on a tab that only what
   * can't wait may leave. That is the rule for all screens over the tabs, too; `ride/lead-rider.ts` has it.
   */
  givesWayTo?: 'nothing' | 'rides' | 'urgent' | 'all';
}

/** A second name for a screen, such as the name of a group of screens, which opens the first of them. */
interface Alias {
  sameAs: ScreenName;
}

/**
 * Configuration and links name screens in plain JSON. `outsideParams` decodes the parameters that
 * they may give, and false keeps them out. Without it they open the screen with no parameters, so a
 * screen that needs some has to say.
 */
type OutsideAccess<Name extends ScreenName> = Name extends PlainScreenName
  ? { outsideParams?: Decoder<ScreenParams[Name]> | false }
  : { outsideParams: Decoder<ScreenParams[Name]> | false };

type Declaration<Name extends ScreenName> = (LazyScreen<ScreenProps<Name>> | Alias) & OutsideAccess<Name>;

export type DeclaredScreen<Name extends string = string> = (LazyScreen | Alias) & {
  name: Name;
  outsideParams?: Decoder<unknown> | false;
};

/** A feature's screens. `shell/navigation/feature-screens.ts` lists what this returns. */
export function declareScreens<Name extends ScreenName>(screens: { [N in Name]: Declaration<N> }) {
  return Object.entries<object>(screens).map(
    ([name, screen]) => ({ ...screen, name }) as DeclaredScreen<Name>,
  );
}
