import { setActiveFlowContext } from '@/app/analytics/flow-context-slice';
import { navigate, popTo } from '@/app/routes/navigate';
import { dispatch } from '@/app/store/store';
import { hapticEffect } from '@/design/press/haptics';
import { findRouteByCode } from '../network/network-lookups';
import { getTransportData } from '../network/transport-data-store';
import { isPrebookedBusTier } from './premium/premium-routes';
import type { TrackedStop } from './tracking-params';

const PRESS_FEEDBACK_MS = 300;

export const routeRecordOf = (routeCode: string | undefined) =>
  findRouteByCode(routeCode, getTransportData()?.routes ?? []);

export const navigateToPremiumBusSourceDest = (
  routeCode: string,
  userSourceStop?: { stopCode: string },
): void =>
  navigate('premiumBusSourceDestPicker', {
    busData: routeRecordOf(routeCode),
    selectedRouteCode: routeCode,
    userSourceStop: userSourceStop ?? null,
  });

/** The trips of a route whose seats are booked ahead, between two stops. */
export const openDepartures = (routeCode: string | undefined, from?: TrackedStop, to?: TrackedStop): void =>
  navigate('busTracking', {
    routeCode,
    vehicleType: 'BUS',
    sourceStop: from,
    destinationStop: to,
    fromScreenType: 'premiumBusSourceDestPicker',
  });

interface RouteToRide {
  routeCode: string;
  /** As the screen knows it, in case the network hasn't loaded. */
  serviceTier?: string;
  from?: TrackedStop;
  to?: TrackedStop;
  /** The way by which the rider came, for the analytics. */
  flow?: 'nearbyBus' | 'singleModeSearch' | 'universalSearch' | 'busOtp';
}

/**
 * Leads on to a ride on one bus route. Seats of premium buses and shuttles belong to one trip, so there the
 * rider chooses a departure, whatever led here; `openOther` leads on to every other bus.
 */
export function openBusRoute({ routeCode, serviceTier, from, to, flow }: RouteToRide, openOther: () => void) {
  if (!isPrebookedBusTier(routeRecordOf(routeCode)?.serviceType ?? serviceTier)) return openOther();
  if (flow) dispatch(setActiveFlowContext(`${flow}_premium`));
  if (from && to) openDepartures(routeCode, from, to);
  else navigateToPremiumBusSourceDest(routeCode, from && { stopCode: from.code });
}

/** Opens the route of a bus nearby. */
export const navigateToBusTracking = (routeCode: string, vehicleNumber?: string, sourceStop?: TrackedStop) =>
  openBusRoute({ routeCode, from: sourceStop }, () =>
    popTo('busTracking', {
      searchType: 'route',
      vehicleType: 'BUS',
      fromScreenType: 'singleModeSearch',
      isNearbyBus: true,
      routeCode,
      vehicleNumber,
      sourceStop,
    }),
  );

/** Opens a pressed bus on the map after a short delay, in which the rider sees the marker react. */
export function handleBusPress(routeCode: string, vehicleNumber: string, isPremium: boolean) {
  setTimeout(() => {
    hapticEffect('selection');
    dispatch(setActiveFlowContext(isPremium ? 'nearbyBus_premium' : 'nearbyBus'));
    if (isPremium) navigateToPremiumBusSourceDest(routeCode);
    else navigateToBusTracking(routeCode, vehicleNumber);
  }, PRESS_FEEDBACK_MS);
}
