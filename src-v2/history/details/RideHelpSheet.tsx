/*
 * Finds the topics that can still be reported for a ride and offers them in a sheet. The lookup
 * comes first and decides whether the sheet is needed at all: its caller opens the sheet only for
 * a list that isn't empty, and the chat otherwise.
 */
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { rideThatCounts } from '@/booking/booking-kind';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { useTranslate } from '@/i18n/translate';
import { askTopics } from '@/support/open-help';
import {
  filterCategoriesForRide,
  type IssueCategory,
  isAirportRide,
  meetsAgeAndStatusCriteria,
  topicsOfRide,
} from '../entries/issue-rides';
import { openRideSupport } from '../ride-support';
import { IssueCategoryList, NavigationRow } from './BookingDetailNavigationCard';
import { pastRideTexts as texts } from './details-texts';

/**
 * What can still be reported about a ride. Nothing where the bot finds that
 * out, or where nobody can tell now.
 */
export async function topicsFor(booking: BookingAPIEntity): Promise<readonly IssueCategory[]> {
  const { categories, hasBot } = await askTopics();
  if (hasBot) return [];
  // Topics are narrowed in two steps, first by whether it was an airport ride, then by each
  // topic's own limits on the ride's age and status.
  return filterCategoriesForRide(topicsOfRide(categories), isAirportRide(booking.specialLocationTag)).filter(
    ({ maxAllowedRideAge, allowedRideStatuses }) =>
      meetsAgeAndStatusCriteria({ tag: 'Ride', contents: booking }, maxAllowedRideAge, allowedRideStatuses),
  );
}

interface RideHelpSheetProps {
  booking: BookingAPIEntity;
  topics: readonly IssueCategory[];
  onClose(): void;
}

/** Asks what the rider needs help with, and leads to support. */
export function RideHelpSheet({ booking, topics, onClose }: RideHelpSheetProps) {
  const t = useTranslate();
  const ride = rideThatCounts(booking);
  // Called with a topic it opens support for that topic; the last row calls it without one, which
  // leads to the general chat about the ride.
  const ask = (category?: IssueCategory) => {
    // The sheet is closed before support opens, so it isn't still there when the rider comes back.
    onClose();
    openRideSupport(category ? 'ride' : 'rideChat', ride, category);
  };
  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame testID="ride-help-sheet" titleKey={texts.GetHelpWithRide}>
        <IssueCategoryList categories={topics} onPress={ask} />
        <NavigationRow
          icon="message"
          text={t(texts.HelpWithSomethingElse)}
          testID="ride-help-else"
          onPress={() => ask()}
        />
      </SheetFrame>
    </ShownSheet>
  );
}
