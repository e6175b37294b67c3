import { quietly } from '@/app/async/quietly';
import { dispatch, store } from '@/app/store/store';
import { followLeft } from '@/payments/orders/follow-left';
import { isLongAgo } from '@/payments/orders/orders-slice';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { refreshPasses } from '../../passes/refresh-passes';
import { spreadJourney } from '../../tickets/spread-journey';
import { isBeingIssued } from '../../tickets/use-ticket-being-issued';
import {
  AWAITED_PASSES,
  boughtIsAwaited,
  boughtIsHere,
  selectAwaited,
} from '../purchase/ticket-orders-slice';
import { beginBought } from './begin-bought';

function isAwaited(id: string) {
  const openedAt = selectAwaited(store.getState())[id];
  return openedAt !== undefined && !isLongAgo({ openedAt });
}

/**
 * Tries to load what was bought until it is on the device, codes and all, wherever the rider is in the app by
 * then: at the gate there may be no network. Goes on after a restart. `isBegun` tells that the journey has
 * loaded once, and only lacks a code; `paidAt` when it was paid, if that was long before.
 */
export async function bringToDevice(
  id: string,
  { isBegun = false, paidAt }: { isBegun?: boolean; paidAt?: number } = {},
) {
  if (!selectAwaited(store.getState())[id]) dispatch(boughtIsAwaited(id, paidAt));
  let hasBegun = isBegun;

  /** Tells whether the device now has all that it takes to travel. */
  async function load() {
    if (id === AWAITED_PASSES) return !!(await refreshPasses());
    const journey = await quietly('The ticket was not loaded:', () => reloadJourney(id));
    if (!journey || !isAwaited(id)) return false;
    spreadJourney(journey);
    if (!hasBegun) beginBought(journey, selectAwaited(store.getState())[id]);
    hasBegun = true;
    return !isBeingIssued(journey);
  }
  await followLeft({
    id,
    isOpen: () => isAwaited(id),
    settle: async () => ((await load()) ? () => dispatch(boughtIsHere(id)) : undefined),
  });
  // What hasn't come within a day never will.
  if (!isAwaited(id)) dispatch(boughtIsHere(id));
}
