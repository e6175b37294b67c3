/*
 * Builds the props that the ticket UI draws, for a journey looked up in the store by id or for one
 * the caller already holds. Both hooks fetch the departures of a single leg and read the metro QR
 * size from the feature flags, then leave the derivation to `ticket-ui-props`.
 */
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { convertJourneyToJourneyInfoResp } from '../journey/journey-record';
import { selectJourneyLegs, selectJourneyWithId } from '../journey/journey-selectors';
import { sortLegs } from '../legs/connected-legs';
import { transitLegsOf } from '../legs/leg-extras';
import { createLegOrder } from '../legs/leg-order';
import { isSameData } from '../tickets/data/same-data';
import { getTicketStatus, isTicketValid } from '../tickets/ticket-status';
import { legInfoToTimetableRequests, useTimetables } from '../timetable/use-timetables';
import {
  _deriveTicketUIProps,
  getTicketUIPropsFromJourneyInfoResp,
  type RenderType,
  type TicketData,
} from './ticket-ui-props';

/**
 * One shared array, so that a ticket without departures gets the same reference on each render.
 */
const NO_DEPARTURES: TicketData['timeTable'] = [];

const dismissTicketSheet = () => refsContext.ticketUIRef.current?.dismiss();

/**
 * Sorting comes before the cut, so the leg asked for is the first in travel order, whatever order
 * the array has. With no legs the request list is built from an empty array.
 */
function useFirstTimetable(legs: readonly LegInfo[], skip = false) {
  const first = transitLegsOf(sortLegs(legs)).slice(0, 1);
  const { legTimetables } = useTimetables(legInfoToTimetableRequests(first), skip);
  // The check on `first[0]` keeps `createLegOrder` from running without a leg. No leg and no
  // timetable under its key both end in `NO_DEPARTURES`.
  return (first[0] && legTimetables[createLegOrder(first[0])]) ?? NO_DEPARTURES;
}

const selectMetroQrSize = (state: AppState) => selectNewFeatureFlags(state).metroQrSize;

/** The ticket of a journey in the store; nothing for one that has no leg on a ticket. */
export function useTicketUIProps(journeyId: string | null, renderType: RenderType) {
  // The record also holds the vehicles' positions, which change all the time and are no matter of the ticket.
  const journey = useAppSelector(state => {
    const kept = selectJourneyWithId(state, journeyId);
    return kept?.journeyId ? convertJourneyToJourneyInfoResp(kept) : undefined;
  }, isSameData);
  const metroQrSize = useAppSelector(selectMetroQrSize);
  // Hooks must run on every render, so a missing journey passes an empty list here instead of
  // returning early.
  const timeTable = useFirstTimetable(journey?.legs ?? []);
  return (
    journey &&
    _deriveTicketUIProps(journey, {
      renderType,
      timeTable,
      metroQrSize,
      legsInfoFromRedux: [],
      onClose: dismissTicketSheet,
    })
  );
}

/** The ticket of a journey at hand, as a block inside a screen. */
export function useInlineTicketProps(journey: JourneyInfoResp) {
  const storedLegs = useAppSelector(state => selectJourneyLegs(state, journey.journeyId), isSameData);
  const metroQrSize = useAppSelector(selectMetroQrSize);
  // The second argument is `skip`: a ticket whose status is not valid asks for no timetable.
  const timeTable = useFirstTimetable(journey.legs, !isTicketValid(getTicketStatus(journey)));
  return getTicketUIPropsFromJourneyInfoResp(journey, 'normal', timeTable, storedLegs, metroQrSize);
}
