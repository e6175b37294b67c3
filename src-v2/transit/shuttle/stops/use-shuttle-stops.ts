import { useEffect, useState } from 'react';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import { loadTransportData } from '../../network/load-transport-data';
import { peekTransportData } from '../../network/transport-data-store';
import { usePublicTransportData } from '../../network/use-public-transport-data';
import { deriveShuttleStops } from './shuttle-stops';

/** A city's stops that haven't come by then are told to be missing. */
const PATIENCE_MS = 10_000;

const NO_STOPS = deriveShuttleStops([]);

/** Resolves once the city's stops are there. */
export async function loadShuttleStops() {
  await loadTransportData();
  return deriveShuttleStops(peekTransportData()?.stations ?? []).mapStops;
}

/** The stops that a shuttle ride can begin and end at. */
export function useShuttleStops() {
  const { data, error, retry } = usePublicTransportData();
  useRetryUnanswered(error, retry);
  const derived = data ? deriveShuttleStops(data.stations) : NO_STOPS;
  const isMissing = derived.mapStops.length === 0;
  const [round, setRound] = useState(0);
  const [givenUp, setGivenUp] = useState<number>();

  useEffect(() => {
    if (!isMissing) return undefined;
    const timer = setTimeout(() => setGivenUp(round), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [isMissing, round]);

  const unavailable = isMissing && givenUp === round;
  return {
    ...derived,
    loading: isMissing && !unavailable,
    unavailable,
    retry() {
      setRound(count => count + 1);
      retry();
    },
  };
}
