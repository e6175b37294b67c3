/*
 * Opens ticket booking for a bus, metro or train inside a nested navigator, or goes home and on to
 * the general transit search when that navigator isn't registered.
 */
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { navigate } from '@/app/routes/navigate';
import { openByName } from '@/app/routes/open-by-name';
import { findScreen } from '@/app/routes/screen-registry';
import { openTransitSearch } from '../open-transit-search';

export type BookingType = 'Bus' | 'Metro' | 'Train';

/**
 * Metro and Train share one screen; vehicleType tells them apart.
 */
const firstScreens = {
  Bus: { screen: 'singleModeSearch', params: { bookingType: 'Bus', fallbackView: false } },
  Metro: { screen: 'metroSubwayBooking', params: { vehicleType: 'METRO' } },
  Train: { screen: 'metroSubwayBooking', params: { vehicleType: 'SUBWAY' } },
};

/** Sells tickets for one means of transport. Where a city has no such counter, the search for all of them opens. */
export function openSingleMode(bookingType: BookingType, sourceStop?: TransportStation) {
  if (!findScreen('singleModeBookingNavigator')) {
    navigate('homeTab_homeScreen');
    return openTransitSearch(`services_${bookingType}`);
  }
  // The outer params pick the nested screen, the inner ones go to that screen. A given stop is
  // added to a copy, so the shared table stays as it is.
  const { screen, params } = firstScreens[bookingType];
  openByName({
    screen: 'singleModeBookingNavigator',
    params: { screen, params: sourceStop ? { ...params, sourceStop } : params },
  });
}
