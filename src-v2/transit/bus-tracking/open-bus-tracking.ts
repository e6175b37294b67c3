import { setActiveFlowContext } from '@/app/analytics/flow-context-slice';
import { popTo } from '@/app/routes/navigate';
import { findScreen } from '@/app/routes/screen-registry';
import { dispatch } from '@/app/store/store';
import { hapticEffect } from '@/design/press/haptics';
import { findRouteByCode } from '../data/network-lookups';
import { getTransportData } from '../data/transport-data-store';
import { wayTo } from '../tickets/ticket-exits';
import type { TrackedStop } from './tracking-params';

const PRESS_FEEDBACK_MS = 300;

/** The screens of boarding, seats and shuttles to which tracking leads. A build may be without them. */
type OnwardScreen =
  'premiumBusSourceDestPicker' | 'SeatSelectionScreen' | 'singleModeTicketBooking' | 'shuttleTicket';

export const hasScreen = (name: OnwardScreen) => !!findScreen(name);

/** Opens a screen if this build has it, and tells whether it does. */
export function openOnward(name: OnwardScreen, params: object) {
  wayTo(name, params)?.();
  return hasScreen(name);
}

export const routeRecordOf = (routeCode: string | undefined) =>
  findRouteByCode(routeCode, getTransportData()?.routes ?? []);

export const navigateToPremiumBusSourceDest = (routeCode: string, userSourceStop: object | null = null) =>
  openOnward('premiumBusSourceDestPicker', {
    busData: routeRecordOf(routeCode),
    selectedRouteCode: routeCode,
    userSourceStop,
  });

/** Opens the route of a bus nearby. A premium route begins with its stop picker. */
export function navigateToBusTracking(routeCode: string, vehicleNumber?: string, sourceStop?: TrackedStop) {
  if (routeRecordOf(routeCode)?.serviceType === 'PREMIUM' && navigateToPremiumBusSourceDest(routeCode))
    return;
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
    if (!isPremium || !navigateToPremiumBusSourceDest(routeCode))
      navigateToBusTracking(routeCode, vehicleNumber);
  }, PRESS_FEEDBACK_MS);
}
