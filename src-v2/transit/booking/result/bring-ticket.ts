import { quietly } from '@/app/async/quietly';
import { dispatch, store } from '@/app/store/store';
import { followLeft } from '@/payments/orders/follow-left';
import { isLongAgo } from '@/payments/orders/orders-slice';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { journeyBought } from '../../live/followed-journey';
import { refreshPasses } from '../../passes/refresh-passes';
import { spreadJourney } from '../../tickets/spread-journey';
import { isBeingIssued } from '../../tickets/use-ticket-being-issued';
import { skipUnwanted } from '../journey/skipped-rides';
import { boughtIsAwaited, boughtIsHere, selectAwaited } from '../purchase/ticket-orders-slice';

/** Stands for the rider's passes, which are all loaded at once. */
export const PASSES = 'passes';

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
  // The journey may not have loaded when it was paid for.
  journeyBought(id);
  void skipUnwanted(journey);
  return !isBeingIssued(journey);
}

/**
 * Tries to load what was bought until it is on the device, codes and all, wherever the
 * rider is in the app by then: at the gate there may be no network. Goes on after a restart.
 */
export async function bringToDevice(id: string) {
  if (!selectAwaited(store.getState())[id]) dispatch(boughtIsAwaited(id));
  await followLeft({
    id,
    isOpen: () => isAwaited(id),
    settle: async () => ((await load(id)) ? () => dispatch(boughtIsHere(id)) : undefined),
  });
  // What hasn't come within a day never will.
  if (!isAwaited(id)) dispatch(boughtIsHere(id));
}
