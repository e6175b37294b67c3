import type { PublicTransportData, TransportRoute } from '@/api/entities/transit/public-transport-data';
import { setActiveFlowContext } from '@/app/analytics/flow-context-slice';
import { navigate, popTo, type replace } from '@/app/routes/navigate';
import { dispatch } from '@/app/store/store';
import { getUniqueStations, stopsOfRoute } from '../../network/route-stops';

/** To the stops of the bus with this code. */
export const openStops = (otp: string) => navigate('busOTPViaTicketBookingFlow', { otp });

/** To the stops of a route that was chosen by name. */
export const openRouteStops = (otp: string, routeCode: string) =>
  popTo('busOTPViaTicketBookingFlow', { otp, routeCode, resetKey: String(Date.now()) });

/** To the stops of a premium bus. One that was found by its code brings them along. */
export function openPremiumBus(
  route: TransportRoute,
  vehicleNumber?: string,
  data?: PublicTransportData,
  open: typeof navigate | typeof replace = navigate,
) {
  dispatch(setActiveFlowContext('busOtp_premium'));
  const stops = data && stopsOfRoute({ ...data, stations: getUniqueStations(data.stations) }, route);
  open('premiumBusSourceDestPicker', {
    busData: route,
    selectedRouteCode: route.code,
    userSourceStop: null,
    vehicleNumber,
    preloadedRouteStops: stops?.map(({ code, name, lat, lon }, index) => ({
      routeCode: route.code,
      stopCode: code,
      sequenceNum: index + 1,
      stopName: name,
      lat,
      lon,
    })),
  });
}
