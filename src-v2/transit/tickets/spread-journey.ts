import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { dispatch } from '@/app/store/store';
import { reloadJourney } from '../journey/changes/leg-changes';
import { journeyActions } from '../journey/journey-slice';
import { addJourneyToMMKV } from './offline-tickets';
import { replaceListedJourney } from './use-ticket-data';

/** Brings a ticket's changed journey to all that show it: the store, the lists and the device's copy. */
export function spreadJourney(journey: JourneyInfoResp) {
  dispatch(journeyActions.setJourneyResp({ id: journey.journeyId, payload: journey }));
  addJourneyToMMKV(journey);
  replaceListedJourney(journey);
  dispatch(journeyActions.setMovedTo({ id: journey.journeyId, payload: undefined }));
}

/** Fetches a ticket's journey anew, for all that show it. */
export const refreshTicket = async (journeyId: string) => spreadJourney(await reloadJourney(journeyId));
