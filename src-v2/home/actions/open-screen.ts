import { logEvent } from '@/app/analytics/log-event';
import { navigationRef } from '@/app/routes/navigation-ref';
import { openTab } from '@/app/routes/open-tab';
import { runWhenNavigationReady } from '@/app/routes/run-when-navigation-ready';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';

/** A screen as configuration and links name it. */
interface ScreenAddress {
  navigator: string;
  screen: string;
  params?: Record<string, unknown>;
}

const tabs: Readonly<Record<string, string>> = {
  homeTab: 'HomeTab',
  servicesTab: 'ServicesTab',
  profileTab: 'ProfileTab',
  safetyTab: 'SafetyTab',
  liveTab: 'LiveTab',
  ticketsTab: 'TicketsTab',
  passesTab: 'PassesTab',
};

const openAboveTabs = (screen: string, params?: object) =>
  runWhenNavigationReady(navigationRef, () =>
    navigationRef.navigate(...(['mainNavigation', { screen, params }] as never)),
  );

/** Safety has moved to a tab of its own where the edition has the new screens. */
function openSafety() {
  if (selectAppConfig(store.getState()).sosConfig.enableNewSafetyUI) {
    openTab('SafetyTab', { screen: 'safetyScreenV2' });
  } else {
    openTab('ProfileTab', { screen: 'safetyScreen' });
  }
}

const capitalize = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** Older screens learn where the rider is from the values that they are opened with. */
function withCity(params: ScreenAddress['params']) {
  if (!params?.sharedPrefValues) return params;
  const CUSTOMER_LOCATION = capitalize(store.getState().session.operatingCity);
  return { ...params, sharedPrefValues: { ...params.sharedPrefValues, CUSTOMER_LOCATION } };
}

export function navigateToScreen({ navigator, screen, params }: ScreenAddress, source?: string) {
  const address = `${navigator}/${screen}`;
  if (address === 'profileTab/safetyScreen') return openSafety();
  if (address === 'servicesTab/extendedBookingNavigator') dispatch(sessionActions.clearRentalState());
  if (address === 'homeTab/baseHybridFlow' && params?.viewParam === 'mt') logEvent('VR_USER_METRO_TICKETS');
  if (address === 'profileTab/offersScreen') logEvent('VR_OFFER_EARNINGS_CLICKED', { source });

  if (navigator === 'root') return openAboveTabs(screen, params);
  if (navigator === 'mainTab') return openTab(capitalize(screen.replace(/_home[sS]creen$/, '')));
  const tab = Object.hasOwn(tabs, navigator) && tabs[navigator];
  if (tab) openTab(tab, { screen, params: screen === 'baseHybridFlow' ? withCity(params) : params });
}

/** The short form, for the few screens that have one. */
export function navigateTo(screen: string) {
  if (screen === 'safetyScreen') return openSafety();
  if (screen === 'extendedBookingNavigator') {
    return navigateToScreen({ navigator: 'servicesTab', screen, params: { screen: 'rentalsScreen' } });
  }
  console.error(
    `[navigateTo] Unknown screen name: "${screen}". Please add mapping or use navigateToScreen with proper navigationConfig.`,
  );
}
