/*
 * Sends a snapshot of the location memory to the debug log. A timer and the state of the imports
 * feed the same effect, which acts on whichever comes first. A ref keeps the token already
 * reported, so the later of the two adds no second report.
 */
import { useEffect, useRef, useState } from 'react';
import { selectToken } from '@/app/rider/auth-slice';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { areImportsFinished, selectLocationMemory } from '../memory-selectors';
import { useLocationMemoryEnabled } from '../use-location-memory-enabled';
import { logCacheDebugEvent, toCacheDebugReport } from './cache-debug-report';

const CACHE_SNAPSHOT_WAIT_MS = 15_000;

/** Reports the whole memory once for each sign-in: when all imports are done, or when they take too long. */
export function useCacheDebugEvent() {
  const token = useAppSelector(selectToken);
  const isOn = useLocationMemoryEnabled('debugLogs');
  const isComplete = useAppSelector(state => areImportsFinished(selectLocationMemory(state)));
  // Holds the token that was waited for and not a plain flag, so a wait that ended under one
  // sign-in does not count for the next.
  const [waitedFor, setWaitedFor] = useState<string>();
  const reported = useRef<string>(undefined);

  useEffect(() => {
    if (!isOn || !token) return undefined;
    const timer = setTimeout(() => setWaitedFor(token), CACHE_SNAPSHOT_WAIT_MS);
    return () => clearTimeout(timer);
  }, [isOn, token]);

  useEffect(() => {
    const isDue = isComplete || waitedFor === token;
    if (!isOn || !token || !isDue || reported.current === token) return;
    reported.current = token;
    // The memory is read from the store at this moment and not subscribed to, so later changes to
    // it do not run the effect again.
    logCacheDebugEvent(toCacheDebugReport(selectLocationMemory(store.getState())));
  }, [isOn, token, isComplete, waitedFor]);
}
