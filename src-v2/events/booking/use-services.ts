/*
 * Loads a place's services for a date whenever the date changes or the screen becomes visible, and
 * hands back the result with a `refetch`. Each result is stored with its date, so that one day's
 * services are never returned for another.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { TicketServiceResp } from '@/api/entities/transit/ticket-services';
import { latestOnly } from '@/app/async/latest-only';
import { logger } from '@/app/log/logger';
import { useIsVisible } from '@/app/session/use-is-visible';
import type { Loadable } from '@/design/screen/LoadedContent';
import { useTicketPlacesPlaceIdServicesGetMutation } from '../events-endpoints';

/**
 * What a place sells on a day. It asks again when the rider comes back to the
 * screen, since seats go meanwhile.
 */
export function useServices(
  placeId: string,
  date: string,
  subPlaceId?: string,
): Loadable<TicketServiceResp[]> {
  const [getServices] = useTicketPlacesPlaceIdServicesGetMutation();
  // Created once through the lazy initial state, so all requests of this hook go through the same
  // wrapper.
  const [fetchLatest] = useState(() =>
    latestOnly((request: Parameters<typeof getServices>[0]) => getServices(request).unwrap()),
  );
  const [loaded, setLoaded] = useState<{
    date: string;
    data?: TicketServiceResp[];
    isError: boolean;
    error?: unknown;
  }>();
  const isVisible = useIsVisible();

  async function refetch() {
    // A retry clears an earlier error, while loaded services stay on screen during a reload.
    setLoaded(before => (before?.isError ? undefined : before));
    try {
      const data = await fetchLatest({ placeId, date, subPlaceId });
      if (data) setLoaded({ date, data, isError: false });
    } catch (error) {
      logger.warn('The services were not loaded:', error);
      setLoaded({ date, isError: true, error });
    }
  }
  // As an effect event it reads the current props without making them dependencies of the effect.
  const load = useEffectEvent((_date: string) => void refetch());
  useEffect(() => {
    if (isVisible) load(date);
  }, [date, isVisible]);

  // After a change of date this has neither data nor error until the new answer arrives.
  return { isError: false, ...(loaded?.date === date && loaded), refetch };
}
