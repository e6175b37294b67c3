import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { navigate } from '@/app/routes/navigate';
import { openByName } from '@/app/routes/open-by-name';
import { isSearchRunning } from '@/app/session/driver-search';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { startSearch } from '@/places/search/start/start-search';
import { openSafetySetup } from '@/safety/open-safety-setup';

/** A screen as configuration and links name it. */
interface ScreenAddress {
  navigator: string;
  screen: string;
  params?: Record<string, unknown>;
  pop?: boolean;
}

const navigators: readonly string[] = [
  'root',
  'mainTab',
  'homeTab',
  'servicesTab',
  'profileTab',
  'safetyTab',
  'liveTab',
  'ticketsTab',
  'passesTab',
];

const openSafety = () => openSafetySetup({}, { pop: true });

/**
 * A rental begins where the rider is, with nothing left of an earlier search, which
 * home beneath would go on with.
 */
function startRental() {
  startSearch({ stage: BottomSheetStage.Home, source: 'rentals' });
  dispatch(sessionActions.clearRentalState());
}

export function navigateToScreen({ navigator, screen, params, pop }: ScreenAddress, source?: string) {
  if (!navigators.includes(navigator)) return;
  const address = `${navigator}/${screen}`;
  if (address === 'profileTab/safetyScreen') return openSafety();
  if (address === 'servicesTab/extendedBookingNavigator' && params?.screen !== 'scheduleRideSummary') {
    // While a driver is looked for, no other trip can be put together. Home shows that search.
    if (isSearchRunning()) return navigate('homeTab_homeScreen');
    startRental();
  }
  if (address === 'homeTab/baseHybridFlow' && params?.viewParam === 'mt') logEvent('VR_USER_METRO_TICKETS');
  if (address === 'profileTab/offersScreen') logEvent('VR_OFFER_EARNINGS_CLICKED', { source });

  if (navigator === 'mainTab') openByName({ screen });
  else openByName({ screen, params, pop });
}

/** The short form, for the few screens that have one. */
export function navigateTo(screen: string) {
  if (screen === 'safetyScreen') return openSafety();
  if (screen === 'extendedBookingNavigator') {
    return navigateToScreen({
      navigator: 'servicesTab',
      screen,
      params: { screen: 'rentalsScreen' },
      pop: true,
    });
  }
  logger.error(
    `[navigateTo] Unknown screen name: "${screen}". Please add mapping or use navigateToScreen with proper navigationConfig.`,
  );
}
