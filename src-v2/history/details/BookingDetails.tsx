/*
 * Shows the page of one past booking as a column of cards, several of which appear only where the
 * booking gives them something to show. The booking is first reduced to a history entry and to the
 * one ride that counts, and the conditions for rating, tip, invoice, insurance and ride details
 * build on these two. Help is the one asynchronous path: a press either fills the local topics
 * state, which opens a sheet, or goes on to the support chat.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { navigate } from '@/app/routes/navigate';
import { useStillHere } from '@/app/routes/use-still-here';
import { useAppSelector } from '@/app/store/hooks';
import { rideThatCounts, wayBackOf } from '@/booking/booking-kind';
import { selectFeatureFlags } from '@/config/selectors';
import { selectReplacedBooking } from '@/ride/after/history-slice';
import { TipOffer } from '@/ride/after/tip/TipOffer';
import { isTipBannerVisible, useTipHandling } from '@/ride/after/tip/use-tip-handling';
import { isFeePaidLater, toReceiptBooking } from '@/ride/fares/bill/ride-bill';
import { SubAutoJourneysRating } from '@/transit/feedback/SubAutoJourneysRating';
import { getPropsFromBookingDetails, RideHistoryStatus } from '../entries/history-entry';
import { filterCategoriesForRide, type IssueCategory, isAirportRide } from '../entries/issue-rides';
import { Panel } from '../Panel';
import { hasBillableReceipt } from '../receipt/receipt-view';
import { openRideSupport } from '../ride-support';
import { BookingDetailLocationCard } from './BookingDetailLocationCard';
import { BookingDetailNavigationCard, IssueCategoryList } from './BookingDetailNavigationCard';
import { BookingDetailTopCardTeravin } from './BookingDetailTopCardTeravin';
import { BookingRideDetails } from './BookingRideDetails';
import { CancellationCard } from './CancellationCard';
import { downloadInsurancePolicy } from './details-actions';
import { EarlierDriverCard } from './EarlierDriverCard';
import { RideHelpSheet, topicsFor } from './RideHelpSheet';

/**
 * Lists the places after the pickup in the order they are passed: stops, destination, then
 * whatever wayBackOf adds for the ride. With stops A and B and destination C the list starts A, B,
 * C. The pickup itself is handed to the location card separately, as its source.
 */
function placesOf(
  { fromLocation, bookingDetails: { fareProductType, contents } }: BookingAPIEntity,
  ride: RideAPIEntity | undefined,
) {
  // A rental returns early because it is described by a single optional stop location; without one
  // the list is empty, not a list holding undefined.
  if (fareProductType === 'RENTAL') return contents.stopLocation ? [contents.stopLocation] : [];
  // Only some kinds of contents have stops, so the key is tested before it is read, and the other
  // kinds count as having none.
  const stops = 'stops' in contents ? contents.stops : [];
  return [...stops, contents.toLocation, ...wayBackOf(ride, fromLocation)];
}

/**
 * Kept as a component of its own because the tip hook must not be called conditionally: it runs
 * only while this is mounted, which the page does for completed rides alone. The offer shows when
 * a tip was already given or while its banner is due.
 */
function LaterTip({ booking, ride }: { booking: BookingAPIEntity; ride: RideAPIEntity }) {
  const tip = useTipHandling(booking);
  return (tip.postRideCustomerTip || isTipBannerVisible(tip)) && <TipOffer tip={tip} ride={ride} />;
}

interface BookingDetailsProps {
  booking: BookingAPIEntity;
  /** Set where the ride was a leg of a journey. */
  journeyLeg?: { journeyId: string; legOrder: number };
  /**
   * Topics the caller already knows. When any are left after filtering they are listed on the
   * page, and the help button no longer looks them up.
   */
  issueCategories?: readonly IssueCategory[];
}

export function BookingDetails({ booking, journeyLeg, issueCategories = [] }: BookingDetailsProps) {
  const { showHelpAndSupport } = useAppSelector(state => selectFeatureFlags(state).myRidesDetails);
  const replacedBooking = useAppSelector(state => selectReplacedBooking(state, booking.id));
  const isStillHere = useStillHere();
  // Undefined means the help sheet is closed. An empty list is not stored here, so an open sheet
  // has at least one topic.
  const [helpTopics, setHelpTopics] = useState<readonly IssueCategory[]>();
  const entry = getPropsFromBookingDetails(booking);
  const ride = rideThatCounts(booking);
  // A cancelled booking can still have a ride, so cards that need a finished trip test this value
  // and not the ride alone.
  const completedRide = entry.rideStatus === RideHistoryStatus.Completed ? ride : undefined;
  // A fee that is paid with another ride stands on that ride's invoice.
  const isBilledHere = !!completedRide || (entry.isCancelled && !isFeePaidLater(booking));
  // Both conditions must hold. A cancelled booking whose fee is paid later has no invoice here,
  // even if its receipt has something billable.
  const hasInvoice = isBilledHere && hasBillableReceipt(toReceiptBooking(booking));
  const categories = filterCategoriesForRide(issueCategories, isAirportRide(booking.specialLocationTag));
  async function askForHelp() {
    // Whoever came from help has the topics below.
    const topics = categories.length > 0 ? [] : await topicsFor(booking);
    // The lookup takes time, and the rider may have left the page meanwhile. Without this check a
    // late answer would open the support screen over whatever is shown by then.
    if (!isStillHere()) return;
    // No topics, whether because some are on the page already or because the lookup found none,
    // leads straight to the chat about the ride.
    if (topics.length > 0) setHelpTopics(topics);
    else openRideSupport('rideChat', ride);
  }
  return (
    <View style={{ gap: 12 }}>
      <BookingDetailTopCardTeravin entry={entry} />
      {entry.isCancelled && <CancellationCard booking={booking} />}
      {completedRide && journeyLeg && <SubAutoJourneysRating {...journeyLeg} />}
      {completedRide && <LaterTip booking={booking} ride={completedRide} />}
      <BookingDetailLocationCard
        source={booking.fromLocation}
        stops={placesOf(booking, ride)}
        rideStartTime={booking.rideStartTime}
        rideEndTime={booking.rideEndTime}
        stopsInfo={ride?.stopsInfo}
      />
      {ride && <BookingRideDetails booking={booking} ride={ride} />}
      {replacedBooking && <EarlierDriverCard replacedBooking={replacedBooking} />}
      <BookingDetailNavigationCard
        onInvoice={
          hasInvoice
            ? () =>
                navigate('invoiceScreen', { kind: 'RIDE', bookingId: booking.id, receiptMode: 'ADJUSTED' })
            : undefined
        }
        onInsurance={
          completedRide && booking.insuredAmount ? () => downloadInsurancePolicy(completedRide.id) : undefined
        }
        onHelp={showHelpAndSupport ? askForHelp : undefined}
      />
      {categories.length > 0 && (
        <Panel>
          <IssueCategoryList
            categories={categories}
            onPress={category => openRideSupport('ride', ride, category)}
          />
        </Panel>
      )}
      {helpTopics && (
        <RideHelpSheet booking={booking} topics={helpTopics} onClose={() => setHelpTopics(undefined)} />
      )}
    </View>
  );
}
