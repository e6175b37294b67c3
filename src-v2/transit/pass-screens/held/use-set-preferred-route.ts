/*
 * Keeps the rows of a form in local state and saves the complete ones as two lists of station
 * names. Edits go through updater functions on the newest rows, and what the form may do is
 * derived from the rows at each render.
 */
import { useState } from 'react';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { logger } from '@/app/log/logger';
import { showToast } from '@/design/toast/show-toast';
import { isOfVehicleType } from '../../network/nearby-stations';
import { usePublicTransportData } from '../../network/use-public-transport-data';
import { updatePassPreferredRouteSet } from '../../passes/pass-cache';
import { useMultimodalPassSetPrefSrcAndDestPurchasedPassIdPostMutation } from '../../passes/pass-endpoints';
import { passTexts as texts } from '../../passes/pass-texts';

const MAX_ROUTES = 5;

export interface PreferredRoute {
  source: TransportStation | null;
  destination: TransportStation | null;
}

/**
 * Shared by all blank rows, which is fine as long as rows are replaced and not mutated.
 */
const EMPTY: PreferredRoute = { source: null, destination: null };

const isComplete = ({ source, destination }: PreferredRoute) => !!source && !!destination;

/** The routes that a pass's holder usually takes, as rows to fill. When they aren't saved, the rows stay. */
export function useSetPreferredRoute({ purchasedPassId }: { purchasedPassId: string }) {
  const { data } = usePublicTransportData();
  const [save, { isError }] = useMultimodalPassSetPrefSrcAndDestPurchasedPassIdPostMutation();
  const [routes, setRoutes] = useState([EMPTY]);
  const { isRunning: isSubmitting, run } = useOneAtATime();
  const complete = routes.filter(isComplete);
  const change = (index: number, changes: Partial<PreferredRoute>) =>
    setRoutes(rows => rows.map((row, at) => (at === index ? { ...row, ...changes } : row)));

  async function submit() {
    // Both lists keep the order of the rows, so the backend can pair them by place: A to B and C
    // to D give "A,C" and "B,D".
    const namesOf = (side: keyof PreferredRoute) => complete.map(route => route[side]?.name ?? '').join(',');
    const { error } = await save({
      purchasedPassId,
      body: { prefSrc: namesOf('source'), prefDest: namesOf('destination') },
    });
    if (error) return logger.error('[SetPreferredRoute] Failed to set preferred route:', error);
    // Reached only after a successful save, so the cache doesn't claim routes that were refused.
    updatePassPreferredRouteSet(purchasedPassId);
    showToast(texts.PreferredRoutesSaved);
  }

  return {
    routes,
    isSubmitting,
    hasFailed: isError,
    stations: (data?.stations ?? []).filter(station => isOfVehicleType(station, 'BUS')),
    canAddRoute: routes.length < MAX_ROUTES && complete.length === routes.length,
    canSubmit: complete.length > 0 && !isSubmitting,
    // Checks the limit again on the newest rows, because canAddRoute dates from the last render.
    addRoute: () => setRoutes(rows => (rows.length < MAX_ROUTES ? [...rows, EMPTY] : rows)),
    // At least one row remains: removing the last one leaves a blank row.
    removeRoute: (index: number) =>
      setRoutes(rows => (rows.length > 1 ? rows.filter((_, at) => at !== index) : [EMPTY])),
    updateSource: (index: number, source: TransportStation | null) => change(index, { source }),
    updateDestination: (index: number, destination: TransportStation | null) =>
      change(index, { destination }),
    handleSubmit: () => complete.length > 0 && run(submit),
  };
}
