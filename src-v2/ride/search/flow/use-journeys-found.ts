import { useEffect, useRef } from 'react';
import { logEvent } from '@/app/analytics/log-event';

/** Logs the first time that public transport is found as well. */
export function useJourneysFound(areFound: boolean) {
  const isLogged = useRef(false);
  useEffect(() => {
    if (areFound && !isLogged.current) logEvent('USER_GOT_VELKA_TRANSIT_ESTIMATE');
    isLogged.current ||= areFound;
  }, [areFound]);
}
