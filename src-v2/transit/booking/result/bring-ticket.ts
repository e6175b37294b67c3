import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { dispatch, store } from '@/app/store/store';
import { isLongAgo } from '@/payments/orders/riders-orders';
import { refreshPasses } from '../../passes/data/refresh-passes';
import { reloadJourney } from '../../planning/changes/leg-changes';
import { spreadJourney } from '../../tickets/spread-journey';
import { isBeingIssued } from '../../tickets/use-ticket-being-issued';
import { boughtIsAwaited, boughtIsHere, selectAwaited } from '../purchase/ticket-orders-slice';

const TRY_EVERY_MS = 10_000;

/** Stands for the rider's passes, which are all loaded at once. */
export const PASSES = 'passes';

const beingBrought = new Set<string>();

function isAwaited(id: string) {
  const openedAt = selectAwaited(store.getState())[id];
  return openedAt !== undefined && !isLongAgo({ openedAt });
}

/** Loads a journey's tickets, or the passes. Tells whether the device now has all that it takes to travel. */
async function load(id: string) {
  if (id === PASSES) return !!(await refreshPasses());
  const journey = await quietly('The ticket was not loaded:', () => reloadJourney(id));
  if (!journey || !isAwaited(id)) return false;
  spreadJourney(journey);
  return !isBeingIssued(journey);
}

/**
 * Tries to load what was bought until it is on the device, codes and all, wherever the
 * rider is in the app by then: at the gate there may be no network. Goes on after a restart.
 */
export async function bringToDevice(id: string) {
  if (beingBrought.has(id)) return;
  beingBrought.add(id);
  if (!isAwaited(id)) dispatch(boughtIsAwaited(id));
  while (isAwaited(id) && !(await load(id))) await wait(TRY_EVERY_MS);
  beingBrought.delete(id);
  dispatch(boughtIsHere(id));
}
