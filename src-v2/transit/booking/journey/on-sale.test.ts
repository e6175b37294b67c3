import { booked, legBy } from '@/devtools/journey-simulation/sample-legs';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { isBeingIssued } from '../../tickets/use-ticket-being-issued';
import { useJourneyPayment } from './use-journey-payment';

test('a ticket that can still be used isn’t sold again, and one whose payment was abandoned is, and isn’t waited for', () => {
  freshApp();
  const price = { amount: 20, currency: 'INR' } as const;
  const leg = (order: number, booking: string, ticket: object = {}) =>
    legBy(
      'Metro',
      order,
      { routeInfo: [], ...ticket },
      {
        bookingStatus: booked(booking),
        bookingAllowed: true,
        estimatedMinFare: price,
        estimatedMaxFare: price,
      },
    );
  const ticket = { tickets: ['code'], ticketValidity: [new Date(Date.now() + 3_600_000).toISOString()] };
  const legs = [
    leg(0, 'FRFSBooking TECHNICAL_CANCEL_REJECTED', ticket),
    leg(1, 'FRFSBooking RESCHEDULED', ticket),
    leg(2, 'FRFSBooking CANCEL_INITIATED', ticket),
    leg(3, 'FRFSTicket ACTIVE', ticket),
    leg(4, 'FRFSBooking PAYMENT_PENDING'),
    leg(5, 'FRFSBooking CANCELLED', ticket),
  ];
  const { result } = renderHookInApp(() =>
    useJourneyPayment({ journey: { journeyId: 'j', legs }, onRefreshed() {} }),
  );
  expect(result.current.legCategorySelections.map(({ legOrder }) => legOrder)).toEqual([4, 5]);
  expect(isBeingIssued({ legs, journeyStatus: 'INPROGRESS' } as never)).toBe(false);
});
