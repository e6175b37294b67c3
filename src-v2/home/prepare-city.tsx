import { deadline } from '@/app/async/deadline';
import { logger } from '@/app/log/logger';
import { selectOperatingCity } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { showToastMeanwhile } from '@/design/toast/show-toast';
import { colors } from '@/design/tokens/colors';

const LONGEST_WAIT_MS = 10_000;
const nothing = () => undefined;

interface Journey {
  city: string;
  hideNotice: () => void;
  isUnderWay: boolean;
  network: Promise<() => void>;
}

/** Where the rider is coming to. Positions that arrive meanwhile wait for the same answer. */
let coming: Journey | undefined;

async function fetchNetwork(city: string): Promise<() => void> {
  try {
    return await deadline(LONGEST_WAIT_MS, async () => {
      const { fetchTransportDataOf } = await import('@/transit/data/load-transport-data');
      return fetchTransportDataOf(city);
    });
  } catch (error) {
    logger.error('home refreshData failed:', error instanceof Error ? error.message : error);
    return nothing;
  }
}

function comeTo(city: string): Journey {
  const hideNotice = showToastMeanwhile('LoadingStopsAndStations', {
    logo: <ActivityIndicator aria-hidden color={colors.white} />,
    backgroundColor: colors.neutral900,
    durationMs: LONGEST_WAIT_MS,
  });
  const journey: Journey = {
    city,
    hideNotice,
    isUnderWay: true,
    network: fetchNetwork(city).finally(() => {
      hideNotice();
      journey.isUnderWay = false;
    }),
  };
  return journey;
}

/**
 * Has the stops and stations of another city ready before the app moves there. What it gives is called after that. The
 * first city that the app learns needs no such wait.
 */
export async function prepareCity(city: string): Promise<() => void> {
  const present = selectOperatingCity(store.getState());
  if (city !== present && present !== 'default') {
    if (coming?.city !== city) coming = comeTo(city);
    return coming.network;
  }
  // Back before the other city's network came.
  if (coming?.isUnderWay) coming.hideNotice();
  coming = undefined;
  return nothing;
}
