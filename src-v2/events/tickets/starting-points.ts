import { getJsonItem, setJsonItem } from '@/app/storage/storage';

const MOST_KEPT = 50;

const startingPoints = () => getJsonItem<[shortId: string, name: string][]>('EVENT_STARTING_POINTS', []);

/**
 * At which jetty or hall a booked visit begins. The backend sells for one, and its ticket doesn't name it.
 */
export const startingPointOf = (ticketShortId: string) =>
  startingPoints().find(([shortId]) => shortId === ticketShortId)?.[1];

export function keepStartingPoint(ticketShortId: string, name: string | undefined) {
  if (name)
    setJsonItem('EVENT_STARTING_POINTS', [[ticketShortId, name], ...startingPoints()].slice(0, MOST_KEPT));
}
