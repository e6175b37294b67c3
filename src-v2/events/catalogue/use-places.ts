import { useEffect } from 'react';
import { logger } from '@/app/log/logger';
import { useTicketPlacesGetMutation } from '../events-endpoints';

/** All places, inactive ones too, asked for anew each time a screen shows them. */
export function usePlaces() {
  const [refetch, { data, isError, isLoading, error }] = useTicketPlacesGetMutation();
  useEffect(() => void refetch(), [refetch]);
  useEffect(() => {
    if (error) logger.warn('The places were not loaded:', error);
  }, [error]);
  return { data, isError, error, isFetching: isLoading, refetch: () => refetch() };
}
