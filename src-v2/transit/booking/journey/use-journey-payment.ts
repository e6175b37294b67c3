import { useEffect, useState } from 'react';
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import { deadline } from '@/app/async/deadline';
import { quietly } from '@/app/async/quietly';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { trustedNow } from '@/app/time/trusted-time';
import { useEachSecond } from '@/app/time/use-each-second';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { isPrebookedBusTier } from '../../buses/premium/premium-routes';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { legEnds } from '../../legs/leg-ends';
import { busExtrasOf } from '../../legs/leg-extras';
import { isFareMissing } from '../../legs/leg-fares';
import { getJourneyLegDestination } from '../../legs/leg-places';
import { isLegCompleted } from '../../legs/leg-status';
import { asAdultFare } from '../../legs/passengers/plain-fare';
import {
  type CategoryName,
  countOf,
  createLegCategorySelection,
  defaultSelections,
  extractCategories,
  getMaxTicketsForLeg,
  handleCategoryQuantityChange,
  passengersIn,
  type Selections,
  TICKET_CAPS,
} from '../../legs/passengers/selections';
import { withLegs } from '../../legs/same-leg';
import { modeOfTravel } from '../../modes/modes';
import { usePublicTransportUtils } from '../../network/use-public-transport-utils';
import { useStoredPasses } from '../../passes/pass-cache';
import { passFor } from '../../passes/pass-rules';
import { refreshPasses } from '../../passes/refresh-passes';
import { canBookLeg } from '../../tickets/ticket-status';
import { everyoneOn, type LegOnSale, LONG_BEFORE_MS } from '../footer/leg-on-sale';
import { CONFIRM_LIMIT_MS } from '../purchase/run-purchase';
import { usePurchase } from '../purchase/use-purchase';
import { isTicketLeg } from '../railway/subway-legs';
import { useSoldAtStation } from '../railway/use-sold-at-station';
import { recordRecentBooking } from '../recents/recent-bookings';
import { journeyRoad } from './journey-road';

interface JourneyPaymentOptions {
  journey: Pick<JourneyInfoResp, 'journeyId' | 'legs'> | undefined;
  skippedLegOrders?: Readonly<Record<number, boolean>>;
  /** Takes the journey with its new fares, after the old ones have expired. */
  onRefreshed(journey: JourneyInfoResp): void;
  /** Searches for the same trip, for a rider who wants more tickets than the journey's. */
  planAnew?(): void;
  /** The journey under way that the rider gives up for this one. */
  insteadOf?: string;
}

/** The chosen passengers, by leg order. They stay when the rider takes another vehicle there. */
type Chosen = Readonly<Record<number, Selections>>;

/** The passengers of each leg: those that the rider chose, else one of the category that suits the rider. */
function getLegCategorySelections(
  legs: readonly LegInfo[],
  chosen: Chosen,
  gender: string | undefined,
  caps: typeof TICKET_CAPS,
) {
  return legs.map((leg): LegOnSale => {
    const listed = extractCategories(leg);
    const categories = listed.length > 0 ? listed : asAdultFare(leg.estimatedMinFare);
    const maxTickets = getMaxTicketsForLeg(leg.travelMode === 'Subway', caps);
    const held = chosen[leg.order];
    const selections = held
      ? passengersIn(categories, { selections: held, gender, room: maxTickets })
      : defaultSelections(categories, gender);
    return {
      ...createLegCategorySelection(categories, selections, leg.order, leg.travelMode),
      maxTickets,
      wanted: countOf(held ?? selections),
      destination: getJourneyLegDestination(leg),
    };
  });
}

/** A seat on such a bus is booked for one departure, which a planned journey doesn't name. */
function lacksDeparture(leg: LegInfo) {
  const bus = busExtrasOf(leg);
  return isPrebookedBusTier(bus?.selectedServiceTier?.serviceTierType) && !bus?.tripId;
}

/**
 * Whether this phone can't show the pass that covers the leg, as when it is on another
 * one. The backend counts it, too.
 */
function isPassElsewhere(leg: LegInfo, passes: readonly PurchasedPassAPIEntity[] | undefined) {
  const tier = busExtrasOf(leg)?.selectedServiceTier?.serviceTierType;
  return !!tier && !passFor(passes, tier, trustedNow());
}

/**
 * The vehicle that a pass covers; by their lines, where the rider needs a ticket for another one of the kind.
 */
function vehicleOnPass(covered: readonly LegInfo[], others: readonly LegInfo[]) {
  const [first] = covered;
  const isOneOfSeveral = others.some(leg => leg.travelMode === first?.travelMode);
  const lines = isOneOfSeveral ? covered.flatMap(leg => busExtrasOf(leg)?.routeName ?? []) : [];
  return first && { travelMode: first.travelMode, lines: lines.join(', ') };
}

/** The passengers of each leg of a journey that still needs a ticket, and their purchase. */
export function useJourneyPayment({
  journey,
  skippedLegOrders = {},
  onRefreshed,
  planAnew,
  insteadOf,
}: JourneyPaymentOptions) {
  const gender = useAppSelector(selectUserProfile)?.gender;
  const caps = {
    ...TICKET_CAPS,
    default: useAppSelector(selectAppConfig).uiConfig.maxTicketsPerBooking.default,
  };
  const soldAtStation = useSoldAtStation();
  const { passEnabled } = useAppSelector(selectNewFeatureFlags);
  const passes = useStoredPasses()?.data;
  const isVisible = useIsVisible();
  const { getRouteByCode } = usePublicTransportUtils();
  const { isBuying, buy, question } = usePurchase();
  const [lastChoice, setLastChoice] = useState<{
    journeyId?: string;
    legs: readonly LegInfo[];
    chosen: Chosen;
  }>({ legs: [], chosen: {} });
  const [isWithoutTickets, setIsWithoutTickets] = useState(false);
  const [soldDespitePass, setSoldDespitePass] = useState<string>();

  const legsAhead = (journey?.legs ?? []).filter(
    leg => isTicketLeg(leg) && canBookLeg(leg) && !isLegCompleted(leg) && !skippedLegOrders[leg.order],
  );
  const isOnPass = (leg: LegInfo) =>
    passEnabled && !!leg.hasApplicablePasses && !isPassElsewhere(leg, passes);
  /** The list of passes has never come, and the backend knows of one for a bus ahead. */
  const mayHavePass =
    passEnabled && !passes && legsAhead.some(leg => leg.hasApplicablePasses && !isOnPass(leg));
  useEffect(() => {
    if (mayHavePass && isVisible) void refreshPasses();
  }, [mayHavePass, isVisible]);
  const vehicleOf = (leg: LegInfo) => modeOfTravel(leg.travelMode)?.vehicleType;
  const isOnSale = (leg: LegInfo) =>
    !lacksDeparture(leg) &&
    !isFareMissing({ ...leg, hasApplicablePasses: false }) &&
    !soldAtStation(vehicleOf(leg));
  const ignoresPass = !!journey && soldDespitePass === journey.journeyId;
  const legsWithTicket = legsAhead.filter(leg => ignoresPass || !isOnPass(leg));
  const bookableLegs = legsWithTicket.filter(isOnSale);
  const legs = journey?.legs ?? [];
  const chosen =
    lastChoice.journeyId === journey?.journeyId
      ? withLegs(lastChoice.chosen, lastChoice.legs, legs)
      : lastChoice.chosen;
  const legCategorySelections = getLegCategorySelections(bookableLegs, chosen, gender, caps);
  const [first] = bookableLegs;
  const bookableBuses = bookableLegs.filter(leg => busExtrasOf(leg));
  const isBusMuchLater = useEachSecond(() =>
    bookableBuses.some(
      leg =>
        // A seat is good for its departure, whenever it is bought.
        !isPrebookedBusTier(busExtrasOf(leg)?.selectedServiceTier?.serviceTierType) &&
        Date.parse(leg.startTime) - serverNow() > LONG_BEFORE_MS,
    ),
  );

  const confirm = (tickets: readonly LegOnSale[]) => {
    if (!journey) return;
    const onQuoteExpired = () =>
      quietly('The journey was not refreshed:', async () =>
        onRefreshed(await deadline(CONFIRM_LIMIT_MS, () => reloadJourney(journey.journeyId))),
      );
    const road = journeyRoad({ journey, tickets, skippedLegOrders, onQuoteExpired, planAnew, insteadOf });
    setIsWithoutTickets(tickets.length === 0);
    buy({
      ...road,
      authorize() {
        recordRecentBooking(journey.legs, code => getRouteByCode(code)?.shortName);
        return road.authorize();
      },
    });
  };

  return {
    legCategorySelections,
    hasBookableLeg: !!first,
    /** The vehicles ahead for which the rider needs a ticket that the app can't sell. */
    soldAtStation: [...new Set(legsWithTicket.map(vehicleOf))].flatMap(vehicle =>
      vehicle && soldAtStation(vehicle) ? vehicle : [],
    ),
    /** What the rider's passes cover ahead. */
    vehicleOnPass: vehicleOnPass(
      legsAhead.filter(isOnPass),
      legsAhead.filter(leg => !isOnPass(leg)),
    ),
    mayHavePass,
    /** The kind of the first bus on sale. */
    busTier: busExtrasOf(bookableBuses[0])?.selectedServiceTier,
    isBusMuchLater,
    /** Whether tickets are chosen for others too, whom the rider's pass doesn't cover. */
    hasCompanions: everyoneOn(legCategorySelections) > 1,
    /** The first bus ahead whose departure and seat the rider chooses elsewhere. */
    busWithoutDeparture: busExtrasOf(legsAhead.find(lacksDeparture)),
    /** The legs that the rider travels on a pass, without a ticket. */
    legsOnPass: ignoresPass ? [] : legsAhead.filter(isOnPass),
    /**
     * Switches between travelling on the pass and buying
     * tickets for the covered legs too, as for a companion.
     */
    togglePass: legsAhead.some(leg => isOnPass(leg) && isOnSale(leg))
      ? () => setSoldDespitePass(ignoresPass ? undefined : journey?.journeyId)
      : undefined,
    ignoresPass,
    /** The boarding stop of the first leg on sale, if that is a bus. */
    busStop: first?.travelMode === 'Bus' ? legEnds(first).origin?.stop : undefined,
    isConfirmingJourney: isBuying,
    /** The journey is being started without the tickets that are on sale. */
    isStartingWithoutTickets: isBuying && isWithoutTickets,
    question,
    handleCategoryQuantityChange(legOrder: number, name: CategoryName, increment: boolean) {
      const leg = legCategorySelections.find(each => each.legOrder === legOrder);
      if (!leg) return;
      const changed = handleCategoryQuantityChange(
        leg.selections,
        name,
        increment,
        leg.categories,
        gender,
        leg.maxTickets,
      );
      setLastChoice({ journeyId: journey?.journeyId, legs, chosen: { ...chosen, [legOrder]: changed } });
    },
    confirmJourney: () => confirm(legCategorySelections),
    startWithoutTickets: () => confirm([]),
  };
}

export type JourneyPayment = ReturnType<typeof useJourneyPayment>;
