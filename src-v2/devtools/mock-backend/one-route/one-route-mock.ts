/*
 * Two stories that open transit screens directly, one for a bus line known by its route code and
 * one for the stops of a premium bus. A shared helper ties both to the same edition.
 */
import { navigate } from '@/app/routes/navigate';
import { navigateToPremiumBusSourceDest } from '@/transit/buses/open-bus-tracking';
import { loadTransportData } from '@/transit/network/load-transport-data';
import type { MockFeature, Story } from '../mock-feature';

const inTeravin = (id: string, title: string, open: () => unknown, hint?: string): Story => ({
  id,
  title,
  hint,
  open,
  edition: 'ulvo',
});

/** Booking on one line, without a planned journey. */
export const oneRouteMock: MockFeature = {
  stories: [
    inTeravin('ride-one-route', 'A ticket for a bus line that was found by its number', () =>
      navigate('busOTPViaTicketBookingFlow', { otp: '', routeCode: '335E-UP', resetKey: '1' }),
    ),
    inTeravin('premium-stops', 'The stops of a premium bus', async () => {
      // The transport data has to finish loading before the stops screen opens.
      await loadTransportData();
      navigateToPremiumBusSourceDest('P-1-UP');
    }),
  ],
};
