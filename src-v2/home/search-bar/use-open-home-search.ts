/*
 * Makes the function that runs on a press on the search bar. After a haptic effect it takes one of
 * three ways: the transit search, the caller's answer for ride hailing that is off, or the ride
 * search.
 */
import { logEvent } from '@/app/analytics/log-event';
import { moEngageAnalytics } from '@/app/analytics/services/mo-engage';
import { logger } from '@/app/log/logger';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { hapticEffect } from '@/design/press/haptics';
import { openTransitSearch, selectSearchesTransit } from '@/places/search/start/open-transit-search';
import { startSearch } from '@/places/search/start/start-search';

interface OpenHomeSearch {
  /** Brings the map back to the rider. */
  recenterLocation(): void;
  /** Names the caller. */
  source: string;
  /**
   * Runs in place of a search. Without it, such a press gives the haptic effect and nothing more.
   */
  onRideHailingDisabled?(): void;
}

/** What a press on "Where are you going?" does. */
export function useOpenHomeSearch({ recenterLocation, source, onRideHailingDisabled }: OpenHomeSearch) {
  const isOffered = useAppSelector(state => selectAppConfig(state).flowConfig.enable_ride_hailing);
  const searchesTransit = useAppSelector(selectSearchesTransit);
  // Transit is asked about first, so its search opens even where ride hailing is off.
  return () => {
    hapticEffect('impactMedium');
    if (searchesTransit) {
      logEvent('VR_UNIVERSAL_SEARCH_CLICK');
      recenterLocation();
      openTransitSearch(source);
      return;
    }
    if (!isOffered) {
      onRideHailingDisabled?.();
      return;
    }
    moEngageAnalytics.logEvent('where_are_you_going_clicked', {
      screen: 'home',
      source,
      timestamp: new Date().toISOString(),
    });
    // Both searches bring the map back before they open; the way for disabled ride hailing leaves
    // it alone.
    recenterLocation();
    startSearch({ source });
    logger.logInfo('HomeScreen:WhereWouldYouLikeToGo', 'BookingFlow');
  };
}
