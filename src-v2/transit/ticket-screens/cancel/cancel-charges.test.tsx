/*
 * Renders the confirmation sheet and the cancel buttons for a signed-in rider and checks the words
 * they decide by: amounts that are zero or unknown, and the name of the ticket on each button.
 */
import { screen } from '@testing-library/react-native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { metroJourney } from '@/api/samples/journeys';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { booked, legBy } from '@/devtools/journey-simulation/sample-legs';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { CancelTicketConfirmationModal } from './CancelTicketConfirmationModal';
import { TicketCancellation } from './TicketCancellation';

test('a refund that the backend doesn’t tell isn’t called nothing', async () => {
  await signedInRider();
  const press = () => {};
  renderInApp(
    <CancelTicketConfirmationModal
      step="showingCharges"
      leg={{ ...metroJourney.legs[0], totalFare: { amount: 30, currency: 'INR' } } as LegInfo}
      statusData={{ bookingStatus: 'CONFIRMED', isCancellable: true, cancellationCharges: 0 }}
      onConfirm={press}
      onRetry={press}
      onClose={press}
    />,
  );
  // The queries below read the screen at once and throw when nothing matches, so the sheet has to
  // be there first.
  expect(await rider.sees('cancel-ticket-charges', 5000)).toBe(true);
  // The fare reads ₹30, the charge of 0 reads ₹0, and the refund left out of the status reads as a
  // dash. If it were taken for zero, there would be two ₹0 and no dash.
  expect([screen.getAllByText('₹0').length, screen.getAllByText('–').length]).toEqual([1, 1]);
});

test('of two buses, each button names the one whose ticket it cancels', async () => {
  await signedInRider();
  dispatch(sessionActions.setAppName('ulvo'));
  const paid = { bookingStatus: booked('FRFSBooking CONFIRMED') };
  const bus = (order: number, routeName: string) => legBy('Bus', order, { routeName }, paid);
  // The metro is the only leg of its mode, so its button goes without a route name.
  const journeyLegs = [bus(0, 'K-1'), bus(1, 'V-314'), legBy('Metro', 2, {}, paid)];
  renderInApp(<TicketCancellation ticket={{ journeyId: 'j', journeyLegs } as never} isLive />);
  for (const name of ['bus K-1', 'bus V-314', 'metro'])
    expect(await rider.sees(new RegExp(`^Cancel ${name} ticket$`), 5000)).toBe(true);
});
