/*
 * Checks how the confirmation modal shows amounts at the step with the charges, when the status
 * data gives a charge of zero and no refund.
 */
import { screen } from '@testing-library/react-native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { metroJourney } from '@/api/samples/journeys';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { CancelTicketConfirmationModal } from './CancelTicketConfirmationModal';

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
  expect(await rider.sees('cancel-ticket-charges', 5000)).toBe(true);
  // The charge of 0 is known and reads ₹0 once; the absent refund reads as one dash. Were it shown
  // as zero, `getAllByText` would find no dash and throw.
  expect([screen.getAllByText('₹0').length, screen.getAllByText('–').length]).toEqual([1, 1]);
});
