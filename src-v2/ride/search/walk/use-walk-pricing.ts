/*
 * Prices walks in the background and tracks how far each has come. New entries in `wanted` start a
 * request by themselves; the fares go into the search record of `ownerId`, while `states` here
 * holds just what is pending or failed. A walk with no state is therefore either priced already or
 * not asked for yet, and the record tells which.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { dispatch, store } from '@/app/store/store';
import { selectSearch } from '../record/search-selectors';
import { searchActions } from '../record/search-slice';
import { rideSearchApi } from '../request/ride-search-api';
import { applySuggestedFares } from './walk-fares';
import type { WalkOption } from './walk-options';
import { pricedWalkOf } from './walk-selectors';

/** Asks for the fares of the walks that are `wanted`, once each. `price` tries a failed one again. */
export function useWalkPricing(ownerId: string | null, wanted: readonly WalkOption[]) {
  const [states, setStates] = useState<Record<string, 'pricing' | 'failed' | undefined>>({});

  const price = async ({ key, pickup, drop }: WalkOption) => {
    const owner = selectSearch(store.getState(), ownerId);
    // A failed walk passes this check, so calling `price` again retries it.
    if (!ownerId || pricedWalkOf(owner, key) || states[key] === 'pricing') return;
    setStates(known => ({ ...known, [key]: 'pricing' }));
    const body = { parentSearchId: ownerId, suggestedPickup: pickup, suggestedDrop: drop };
    const { data: estimates } = await dispatch(rideSearchApi.endpoints.suggestedFare.initiate(body));
    // An answer that matches none of the rider's own options counts as failed, since nothing in it
    // could be booked.
    const isPriced = estimates && applySuggestedFares(owner.pricingItems, estimates.estimates).length > 0;
    if (isPriced)
      dispatch(searchActions.setSuggestedAlternativeEstimates({ id: ownerId, payload: { key, estimates } }));
    setStates(known => ({ ...known, [key]: isPriced ? undefined : 'failed' }));
  };

  const priceNew = useEffectEvent(() => {
    // Any state stops a walk here, 'failed' included, so a failure isn't asked for again until
    // someone calls `price`.
    for (const option of wanted) if (!states[option.key]) void price(option);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: walks that come late are priced, too
  useEffect(() => priceNew(), [wanted.length]);

  return { states, price };
}
