import { useEffect, useState } from 'react';
import { deadline } from '@/app/async/deadline';
import { exchange } from '@/app/http/exchange';
import { selectNetworkState } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { buildSetting } from '@/platform/settings/build-settings';
import { judgeConnection, PROBE_TIMEOUT_MS, SLOW_FROM_MS, withSample } from './latency-samples';

const PROBE_EVERY_MS = 2000;
const TICK_MS = 50;
const BUSY_FROM_MS = 150;

/**
 * How long a public address takes to answer; nothing where it doesn't. The request carries no cookies and
 * none of the backend's headers.
 */
async function measureLatency(): Promise<number | undefined> {
  const url = `${buildSetting('CONNECTIVITY_CHECK_URL')}/generate_204`;
  const start = performance.now();
  try {
    await deadline(PROBE_TIMEOUT_MS, signal =>
      exchange(url, { mode: 'no-cors', credentials: 'omit', cache: 'no-store', signal }),
    );
    return performance.now() - start;
  } catch {
    return undefined;
  }
}

/**
 * Watches how late timers run. Returns a function that ends it and gives the
 * milliseconds that the thread was busy.
 */
function watchThread() {
  let busyMs = 0;
  let lastTick = performance.now();
  const tick = () => {
    const now = performance.now();
    busyMs += Math.max(0, now - lastTick - TICK_MS);
    lastTick = now;
  };
  const timer = setInterval(tick, TICK_MS);
  return () => {
    clearInterval(timer);
    tick();
    return busyMs;
  };
}

/**
 * Whether the connection is slow. It is measured only while the backend's answers give reason to think so.
 */
export function useNetworkCheck(isConnected: boolean): { slowInternet: boolean } {
  const [slowInternet, setSlowInternet] = useState(false);
  const isWanted = useAppSelector(
    state => selectAppConfig(state).uiConfig.slowInternetConfig.showSlowInternetSnackbar,
  );
  // Behind some filters the address is out of reach. Until it has answered once, its silence counts only
  // while the backend is slow too.
  const [isInReach, setIsInReach] = useState(false);
  const isBackendSlow = useAppSelector(selectNetworkState) === 'slow';
  const isSuspected = isBackendSlow || (slowInternet && isInReach);
  const isProbing = isWanted && isConnected && isSuspected;

  useEffect(() => {
    if (!isProbing) return;
    let samples: readonly number[] = [];
    const probe = async () => {
      const endWatch = watchThread();
      const answeredInMs = await measureLatency();
      if (answeredInMs !== undefined) setIsInReach(true);
      // A request that fails at once must not count as a quick answer.
      const latencyMs = answeredInMs ?? PROBE_TIMEOUT_MS;
      const isSlow = latencyMs > SLOW_FROM_MS;
      // A slow probe on a busy thread says nothing about the network.
      if (endWatch() > BUSY_FROM_MS && isSlow) return;
      samples = withSample(samples, latencyMs);
      const verdict = judgeConnection(samples);
      if (verdict === 'undecided' || !isOn) return;
      setSlowInternet(verdict === 'slow');
      if (verdict === 'good') dispatch(sessionActions.setNetworkState('okay'));
    };
    const probeLater = () => {
      timer = setTimeout(async () => {
        await probe();
        if (isOn) probeLater();
      }, PROBE_EVERY_MS);
    };
    let isOn = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    probeLater();
    return () => {
      isOn = false;
      clearTimeout(timer);
      setSlowInternet(false);
    };
  }, [isProbing]);

  return { slowInternet };
}
