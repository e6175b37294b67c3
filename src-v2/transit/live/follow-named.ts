import { quietly } from '@/app/async/quietly';
import { store } from '@/app/store/store';
import { selectJourneyWithId } from '../journey/journey-selectors';
import { refreshStoredJourney } from './engine/journey-actions';
import { journeysNamed } from './followed-journey';

/**
 * Follows the journey that the rider is on, of those that the backend names, and returns it. What this phone
 * doesn't know is loaded first: it may have been over for hours.
 */
export async function followNamed(journeyIds: readonly string[]): Promise<string | undefined> {
  const isUnknown = (id: string) => !selectJourneyWithId(store.getState(), id)?.journeyId;
  const load = (id: string) => quietly('A named journey is not known:', () => refreshStoredJourney(id));
  await Promise.all(journeyIds.filter(isUnknown).map(load));
  return journeysNamed(journeyIds);
}
