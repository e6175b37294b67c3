/*
 * Wording for nearby buses; {0} and {1} take the values passed to `t`, in order.
 */
import { defineTexts } from '@/i18n/define-texts';

export const nearbyBusTexts = defineTexts({
  NearestBusStopIs: 'Nearest bus stop is {0}',
  AvailableBusesAre: 'available buses are',
  BusWithDestination: 'Bus {0}, Destination {1} button',
  LiveBusTracking: 'Live Bus Tracking',
  DoubleTapToViewLiveBuses: 'Double tap to view Live Bus Tracking',
});
