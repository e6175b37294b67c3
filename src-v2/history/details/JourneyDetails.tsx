/*
 * Shows a past journey as a whole and then leg by leg, with its totals, invoice and help. Ticket
 * topics are fetched once for the journey and handed to each leg card, which offers them only for
 * ticketed legs. A taxi leg instead links to its own ride page, opened on the same route with a
 * booking id. Whether the journey was cancelled decides if times and totals appear.
 */
import { View } from 'react-native';
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { navigate, push } from '@/app/routes/navigate';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatDistanceWithUnit } from '@/i18n/formats/distance';
import { useTranslate } from '@/i18n/translate';
import { detailsTexts } from '@/ride/shared/details/details-texts';
import { useTovikSupportBot } from '@/support/bot/use-tovik-support-bot';
import { getDistanceOrUnitForJourney } from '@/transit/journey/journey-distances';
import { paidForLeg, wasCalledOff } from '@/transit/journey/journey-prices';
import { getlocationAPIEntitySourceOrDestination } from '@/transit/legs/leg-places';
import { ModeTile } from '@/transit/modes/ModeIcon';
import { getTransitType } from '@/transit/modes/modes';
import { convertTimestamp, endLegsOf, getPropsFromJourneyDetails } from '../entries/history-entry';
import { type IssueCategory, ticketIssueCategories } from '../entries/issue-rides';
import { bookedLegs, toInvoiceLeg } from '../journey-legs';
import { Panel } from '../Panel';
import { RideIdRow } from '../RideIdRow';
import { AmountRow } from '../receipt/AmountRow';
import { openRideSupport, openTicketSupport } from '../ride-support';
import { BookingDetailLocationCard } from './BookingDetailLocationCard';
import { BookingDetailNavigationCard, IssueCategoryList, NavigationRow } from './BookingDetailNavigationCard';
import { BookingDetailTopCardTeravin } from './BookingDetailTopCardTeravin';
import { pastRideTexts as texts } from './details-texts';
import { RideDistanceAndTime } from './RideDistanceAndTime';

interface JourneyDetailsProps {
  journey: JourneyInfoResp;
  issueCategories?: readonly IssueCategory[];
}

/**
 * The booking id of a leg, if its contents have one. An empty id also becomes undefined, so the ??
 * fallbacks of the callers take effect.
 */
const ticketOf = ({ legExtraInfo: { contents } }: LegInfo) =>
  ('bookingId' in contents && contents.bookingId) || undefined;

/**
 * One leg with its places, fare and departure. What can be done with it depends on its tag: a taxi
 * leg with a booking opens that ride, a walk offers nothing, and other legs list the topics that
 * can be reported.
 */
function LegCard({
  leg,
  journey: { journeyId },
  issueCategories = [],
}: JourneyDetailsProps & { leg: LegInfo }) {
  const t = useTranslate();
  const theme = useTheme();
  const { mode, fare, sourceAddress, destinationAddress, details } = toInvoiceLeg(leg);
  const departure = convertTimestamp(leg.startTime).time;
  const { tag, contents } = leg.legExtraInfo;
  // Stays undefined for legs other than taxis, which hides the link to the ride page.
  const bookingId = tag === 'Taxi' ? contents.bookingId : undefined;
  // Support needs something to refer to, so a leg without a booking id of its own is reported
  // under the journey.
  const ticketId = ticketOf(leg) ?? journeyId;
  // The target is the route this page is on, so it is pushed on top and going back returns to the
  // journey. The journey id and leg order go along because the ride page needs both to offer the
  // rating of that leg.
  const openRide = () =>
    push('myRideDetails', { bookingId, journeyId, subAutoDetails: { legOrder: leg.order } });
  return (
    <Panel testID={`pt-card-${leg.order}`}>
      <View style={theme.style('flex-row items-center gap-3')}>
        <ModeTile type={getTransitType(leg.travelMode)} />
        <View style={theme.style('flex-1')}>
          <Text textWithoutTranslation={mode} type="callout" />
          <Text
            textWithoutTranslation={`${sourceAddress} – ${destinationAddress}`}
            type="body-subtext"
            numberOfLines={2}
          />
        </View>
        <Text textWithoutTranslation={fare} type="callout" />
      </View>
      {!!departure && <AmountRow label={t(texts.LegDeparture)} value={departure} />}
      {details.map(detail => (
        <AmountRow key={detail.label} {...detail} />
      ))}
      {!!bookingId && (
        <NavigationRow
          icon="info"
          text={t(detailsTexts.PastRideDetails)}
          testID="open-taxi-leg"
          onPress={openRide}
        />
      )}
      {tag !== 'Taxi' && tag !== 'Walk' && (
        <IssueCategoryList
          categories={ticketIssueCategories(issueCategories, leg.startTime)}
          onPress={category => openTicketSupport(ticketId, category)}
        />
      )}
    </Panel>
  );
}

/** What tickets can be reported for, unless the caller knows; asked only for a journey that has any. */
function useTicketTopics({ journey, issueCategories }: JourneyDetailsProps) {
  const hasTicket = journey.legs.some(({ legExtraInfo: { tag } }) => tag !== 'Walk' && tag !== 'Taxi');
  // Hooks can't be called conditionally, so the request is skipped by option instead. Even an
  // empty list from the caller counts as an answer and prevents it.
  const support = useTovikSupportBot({ skip: !!issueCategories || !hasTicket });
  // Undefined until the topics have arrived; the leg cards then fall back to an empty list.
  return issueCategories ?? support.issueCategories?.categories;
}

/** A journey with each of its rides. */
export function JourneyDetails(props: JourneyDetailsProps) {
  const { journey } = props;
  const issueCategories = useTicketTopics(props);
  // Either time may be missing. The duration below parses an empty string in its place, which
  // gives NaN, and RideDistanceAndTime shows that as not available. From 10:00 to 10:45 the
  // difference is 2,700,000 ms, so 2700 seconds.
  const { journeyId, legs, startTime, endTime, estimatedDistance } = journey;
  const entry = getPropsFromJourneyDetails(journey);
  const { first, last } = endLegsOf(journey);
  // The flag picks the end of the leg: false for where it leads, true for where it starts. The
  // journey thus runs from the source of its first leg to the destination of its last.
  const destination = getlocationAPIEntitySourceOrDestination(last, false);
  // Legs that were called off are left out, so they don't add to the distance travelled.
  const { distance, unit } = getDistanceOrUnitForJourney(legs.filter(leg => !wasCalledOff(leg)));
  const wasMade = !entry.isCancelled;
  // A cancelled journey still has an invoice if money was paid for any leg: with legs paid 0 and
  // 30 it is offered, with 0 and 0 it is not.
  const hasInvoice = wasMade || legs.some(leg => paidForLeg(leg) > 0);
  // Help goes to the ride chat when the entry names a ride. Otherwise it opens ticket support with
  // the first booking id found among the legs, or with the journey id when there is none.
  return (
    <View style={{ gap: 12 }}>
      <BookingDetailTopCardTeravin entry={entry} journey={journey} />
      <BookingDetailLocationCard
        source={getlocationAPIEntitySourceOrDestination(first, true)}
        stops={destination ? [destination] : []}
        {...(wasMade && { rideStartTime: startTime, rideEndTime: endTime })}
      />
      {bookedLegs(legs).map(leg => (
        <LegCard key={leg.order} leg={leg} journey={journey} issueCategories={issueCategories} />
      ))}
      <Panel>
        <RideIdRow id={journeyId} testID="copy-ride-id" />
        {wasMade && (
          <RideDistanceAndTime
            actualDistance={formatDistanceWithUnit(distance, unit)}
            estimatedDistance={formatDistanceWithUnit(estimatedDistance.value, estimatedDistance.unit)}
            rideSeconds={(Date.parse(endTime ?? '') - Date.parse(startTime ?? '')) / 1000}
            estimatedDuration={journey.estimatedDuration}
          />
        )}
      </Panel>
      <BookingDetailNavigationCard
        onInvoice={
          hasInvoice ? () => navigate('invoiceScreen', { kind: 'MULTIMODAL', journeyId }) : undefined
        }
        onHelp={() =>
          entry.rideId
            ? openRideSupport('rideChat', { id: entry.rideId, driverNumber: entry.driverNumber })
            : openTicketSupport(legs.map(ticketOf).find(Boolean) ?? journeyId)
        }
      />
    </View>
  );
}
