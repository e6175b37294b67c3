import { setActiveFlowContext } from '@/app/analytics/flow-context-slice';
import { navigate, popTo } from '@/app/routes/navigate';
import { dispatch } from '@/app/store/store';
import { hapticEffect } from '@/design/press/haptics';
import { isPrebookedBusTier } from '../booking/premium/premium-routes';
import { findRouteByCode } from '../data/network-lookups';
import { getTransportData } from '../data/transport-data-store';
import type { TrackedStop } from './tracking-params';

const PRESS_FEEDBACK_MS = 300;

export const routeRecordOf = (routeCode: string | undefined) =>
  findRouteByCode(routeCode, getTransportData()?.routes ?? []);

export const navigateToPremiumBusSourceDest = (
  routeCode: string,
  userSourceStop: { stopCode: string } | null = null,
): void =>
  navigate('premiumBusSourceDestPicker', {
    busData: routeRecordOf(routeCode),
    selectedRouteCode: routeCode,
    userSourceStop,
  });

/** Opens the route of a bus nearby. A route with booked seats begins with its stop picker. */
export function navigateToBusTracking(routeCode: string, vehicleNumber?: string, sourceStop?: TrackedStop) {
  if (isPrebookedBusTier(routeRecordOf(routeCode)?.serviceType))
    return navigateToPremiumBusSourceDest(routeCode);
  popTo('busTracking', {
    searchType: 'route',
    vehicleType: 'BUS',
    fromScreenType: 'singleModeSearch',
    isNearbyBus: true,
    routeCode,
    vehicleNumber,
    sourceStop,
  });
}

/** Opens a pressed bus on the map after a short delay, in which the rider sees the marker react. */
export function handleBusPress(routeCode: string, vehicleNumber: string, isPremium: boolean) {
  setTimeout(() => {
    hapticEffect('selection');
    dispatch(setActiveFlowContext(isPremium ? 'nearbyBus_premium' : 'nearbyBus'));
    if (isPremium) navigateToPremiumBusSourceDest(routeCode);
    else navigateToBusTracking(routeCode, vehicleNumber);
  }, PRESS_FEEDBACK_MS);
}
