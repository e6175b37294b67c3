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

/** The city to which the rider is moving. Further positions in that city wait for the same download. */
let coming: Journey | undefined;

async function fetchNetwork(city: string): Promise<() => void> {
  try {
    return await deadline(LONGEST_WAIT_MS, async () => {
      const { fetchTransportDataOf } = await import('@/transit/network/load-transport-data');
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
 * Fetches the stops and stations of another city before the app switches to it. The returned function puts
 * them to use and is called after the switch. The first city that the app learns needs no such wait.
 */
export async function prepareCity(city: string): Promise<() => void> {
  const present = selectOperatingCity(store.getState());
  if (city !== present && present !== 'default') {
    if (coming?.city !== city) coming = comeTo(city);
    return coming.network;
  }
  // The rider is back before the other city's stops have come.
  if (coming?.isUnderWay) coming.hideNotice();
  coming = undefined;
  return nothing;
}
