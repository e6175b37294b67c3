/*
 * Defines the English wording for upcoming buses at a stop, including the states with no position,
 * no stop, no buses, no connection or a failed load.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * ThenEtaMinutes names no unit, so its argument has to bring one, as in "5 min". A single further
 * route has its own text, since "1 more routes" would be wrong.
 */
export const nearbyBusesTexts = defineTexts({
  DurationMin: '{0} min',
  EtaMinutes: '{0} min',
  ArrivingNow: 'Now',
  ThenEtaMinutes: 'then in {0}',
  Scheduled: 'Scheduled',
  BusesAtYourStop: 'Next buses',
  SeeAllBuses: 'See all',
  NoStopNearby: 'No bus stop nearby',
  NoStopNearbyHint: 'Search for a stop or a route to see its buses.',
  NoPosition: 'Where are you?',
  NoPositionHint: 'With your location on, the buses at your stop show here.',
  NoBusesAtStop: 'No buses right now',
  NoBusesAtStopHint: 'The next ones show here as soon as they are on their way.',
  NearbyBusesNotLoaded: "We couldn't load the buses",
  NearbyBusesOffline: "You're offline",
  NearbyBusesOfflineHint: 'The buses come back with your connection.',
  NearbyBusesNotLoadedHint: 'We keep trying in the background.',
  MoreRoutes: '{0} more routes',
  OneMoreRoute: '1 more route',
  FewerRoutes: 'Show fewer',
});
