/*
 * Connects the help home to its data and destinations: hooks and selectors supply topics, tickets,
 * settings and a single booking, and the UI gets them as plain props and callbacks. One filtered
 * topic list feeds the rows, the choice of the last trip and the topics handed to ride details, so
 * a topic dropped here is gone from all three. Presses end in a navigation, in ride details or in
 * `openHelp`, which isn't awaited.
 */
import type { IssueCategoryRes } from '@/api/entities/support/issue-categories';
import { type BookingAPIEntityV2, useRideBookingListV2GetQuery } from '@/app/endpoints/booking-list-v2';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { rideThatCounts } from '@/booking/booking-kind';
import { selectAppConfig } from '@/config/selectors';
import { hapticEffect } from '@/design/press/haptics';
import { openRideDetails } from '@/ride/after/open-ride-details';
import { useTovikSupportBot } from '@/support/bot/use-tovik-support-bot';
import { selectHasCrm } from '@/support/crm/has-crm';
import { openHelp } from '@/support/open-help';
import { useActiveAndClosedIssues } from '@/support/tickets/use-active-and-closed-issues';
import { topicsOfRide } from '../entries/issue-rides';
import { HelpAndSupportUI } from './HelpAndSupportUI';
import { type LastTrip, lastTripOf } from './last-trip';

/** The way from a topic to support: first a ticket or a ride, where it is about one. */
function openTopic(issueCategory: IssueCategoryRes) {
  const { isTicketRequired, isRideRequired } = issueCategory;
  // The ticket is asked about first, so a topic with both flags set leads to the ticket history
  // and not to the rides.
  if (isTicketRequired) navigate('ticketHistory', { isHelpAndSupportScreen: true, issueCategory });
  else if (isRideRequired) navigate('myRidesScreen', { isHelpAndSupportScreen: true, issueCategory });
  else void openHelp({ from: 'app', category: issueCategory });
}

function openQuestions({ issueCategoryId }: IssueCategoryRes) {
  hapticEffect('selection');
  navigate('metroIssueFaqScreen', { SelectedOption: issueCategoryId });
}

function openBusinessQuestions() {
  hapticEffect('selection');
  navigate('businessIssueFaqScreen', { SelectedOption: 'BUSINESS_PROFILE_ISSUES' });
}

/**
 * Reduces a booking to the ids that `openHelp` takes. Of a journey only the first leg is looked
 * at: unless that is a taxi, or if there are no legs, `rideId` is undefined.
 */
function rideOf({ tag, contents }: BookingAPIEntityV2) {
  if (tag === 'Ride') {
    const ride = rideThatCounts(contents);
    return { rideId: ride?.id, shortRideId: ride?.shortRideId, driverNumber: ride?.driverNumber };
  }
  const info = contents.legs[0]?.legExtraInfo;
  return { rideId: info?.tag === 'Taxi' ? info.contents.rideId : undefined };
}

/** The home of help: the last trip, topics, questions and the rider's tickets. */
export function HelpAndSupportFlow() {
  const { topics, tovikActive } = useTovikSupportBot();
  const { activeIssues, closedIssues } = useActiveAndClosedIssues();
  const hasCrm = useAppSelector(selectHasCrm);
  const { enableBusinessProfile } = useAppSelector(selectAppConfig).flowConfig.businessProfileConfig;
  // One booking is enough, as only the first is read. Each mount asks again, so a cached answer
  // can't stand in for a trip taken since.
  const { data: trips } = useRideBookingListV2GetQuery({ limit: 1 }, { refetchOnMountOrArgChange: true });
  // Stays undefined until topics have arrived, which is why `lastTripOf` gets an empty list
  // instead.
  const categories = topics.data?.categories.filter(
    ({ label }) => enableBusinessProfile || label !== 'BUSINESS_RELATED',
  );

  function reportTrip(last: LastTrip) {
    const { tag, trip } = last;
    // `lastTripOf` picks only topics with `isTicketRequired`, so this press ends in the ticket
    // history.
    if (tag === 'Ticket') return openTopic(last.category);
    // The check of the tag also narrows `contents` to a ride booking. A journey that `lastTripOf`
    // offers as a ride fails it and goes to `openHelp` with the ids from `rideOf`.
    if (trip.tag === 'Ride' && !tovikActive && !hasCrm)
      return openRideDetails({ bookingDetail: trip.contents, issueCategories: topicsOfRide(categories) });
    return void openHelp({ from: trip.tag === 'Ride' ? 'recentRide' : 'recentJourney', ...rideOf(trip) });
  }

  return (
    <HelpAndSupportUI
      query={{ ...topics, data: categories }}
      hasTrips={!!trips?.list.length}
      lastTrip={lastTripOf(trips?.list[0], hasCrm, categories ?? [])}
      activeCount={activeIssues.length}
      closedCount={closedIssues.length}
      hasBusinessQuestions={enableBusinessProfile}
      onReportTrip={reportTrip}
      onOtherRides={() => navigate('myRidesScreen')}
      onTopic={openTopic}
      onQuestions={openQuestions}
      onBusinessQuestions={openBusinessQuestions}
      onActiveTickets={() => navigate('activeTicketsScreen')}
      onClosedTickets={() => navigate('recentChatsScreen', { closedTicketIds: closedIssues })}
      onChat={() => void openHelp({ from: 'chat' })}
    />
  );
}
