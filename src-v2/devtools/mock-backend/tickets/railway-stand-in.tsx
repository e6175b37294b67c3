/*
 * Answers in place of the railway's SDK and serves the routes for moving a ticket to another
 * device. A booking request is answered by looking up the panel's current switch in a table of
 * ready answers, and a ticket is shown as an overlay page. The switches are the shared state:
 * confirming a device change or reinitialising sets them back, so that the next SDK call succeeds.
 */
import { wait } from '@/app/async/wait';
import { showOverlay } from '@/payments/sdk/PaymentOverlays';
import type { RailwaySdk, UTSResponse } from '@/platform/railway/uts-service';
import { createRoute, refused } from '../mock-routes';
import { railwaySecrets } from './railway-secrets';
import { ticketSwitches } from './ticket-switches';

const { railway, railwayIsSlow, railwayTokenMissing, codeIsNotSent } = ticketSwitches;

/**
 * The payload travels as a JSON string inside the answer, so callers have to parse it.
 */
const success = (data: object = {}): UTSResponse => ({ status: 'success', data: JSON.stringify(data) });
const error = (respCode: number | string, respMessage?: string): UTSResponse => ({
  status: 'error',
  data: JSON.stringify({ respCode, respMessage }),
});

/**
 * The keys are the values of the railway switch, which picks the answer directly.
 */
const answers = {
  authorizes: success({ bookAuthCode: railwaySecrets.bookAuthCode }),
  deviceChange: error(30052, 'Handset changed'),
  geofence: error(30011, 'Please book at least 30 m away from the railway station.'),
  automaticTime: error(30021, 'AUTOMATIC_TIME_ENABLED is off.'),
  unknown: error(500, 'The railway’s system is being maintained. Please try again later.'),
  missing: error('SDK_MISSING'),
};

/** Plays the railway's SDK, as the panel's switches say. */
export const railwayStandIn: RailwaySdk = {
  async requestBooking(_, accessToken) {
    await wait(railwayIsSlow.get() ? 15_000 : 1200);
    // The token has to be the one that a train search hands out; otherwise the switch isn't even
    // looked at.
    return accessToken === railwaySecrets.accessToken ? answers[railway.get()] : error(401, 'Invalid token');
  },
  async showTicket(ticket) {
    if (railwayTokenMissing.get()) return error(7, 'Token Missing');
    const { RailwayTicketPage } = await import('./RailwayTicketPage');
    // The page gets a closure because close has no value yet while the element is being made.
    const close = showOverlay(<RailwayTicketPage {...ticket} onBack={() => close()} />);
    return success();
  },
  async requestReinitialization() {
    railwayTokenMissing.set(false);
    return success();
  },
};

export const railwayRoutes = [
  createRoute('GET', '/cris/otp/generation', () => ({
    result: codeIsNotSent.take() ? 'Failure' : 'Success',
  })),
  createRoute('POST', '/cris/change/device', ({ body }: { body: Record<string, unknown> }) => {
    // This one code plays the wrong one; any other ends the device change and lets bookings
    // through.
    if (body.otp === '0000') return refused(400, 'INVALID_OTP', 'The code is wrong');
    railway.set('authorizes');
    return { result: 'Success' };
  }),
  createRoute('POST', '/cris/getSDKData', { respCode: 0, sdkData: 'mock-sdk-data' }),
];
