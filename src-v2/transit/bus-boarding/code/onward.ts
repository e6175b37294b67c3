import type { PublicTransportData, TransportRoute } from '@/api/entities/transit/public-transport-data';
import { events } from '@/app/analytics/telemetry/boot/boot-events';
import { wayTo } from '../../tickets/ticket-exits';
import { premiumBusParams } from './look-up-bus';

const leave = (screen: string, params: object) => {
  wayTo(screen, params)?.();
  events.end('VR_BUS_OTP_SCREEN_TIME', Date.now());
};

/** To the stops of the bus with this code. */
export const openStops = (otp: string) => leave('busOTPViaTicketBookingFlow', { otp });

/** To the stops of a route that was chosen by name. */
export const openRouteStops = (otp: string, routeCode: string) =>
  leave('busOTPViaTicketBookingFlow', { otp, routeCode, resetKey: String(Date.now()) });

export const openPremiumBus = (route: TransportRoute, otp?: string, data?: PublicTransportData) =>
  leave('premiumBusSourceDestPicker', premiumBusParams(route, otp, data));
