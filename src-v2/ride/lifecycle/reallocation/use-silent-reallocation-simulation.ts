import { useEffect, useEffectEvent, useRef } from 'react';
import type { LatLong } from '@/app/session/places';
import { useIsSilentReallocationActive } from './silent-reallocation';
import { fallbackDriverStart, nextSimulatedDriverStep, type SimulatedStep } from './simulated-driver';

const STEP_MS = 2000;

interface Simulation {
  bookingId: string;
  pickup?: LatLong;
  /** The road that was still ahead of the driver, up to the pickup. It is asked for once. */
  roadAhead(): readonly LatLong[];
  /** Takes the made-up driver's place like one that the backend told. */
  onStep(step: SimulatedStep): void;
}

/**
 * Shows a made-up driver who comes nearer while another driver is looked for. While `isActiveRef` is true,
 * the positions of the real driver are to be ignored.
 */
export function useSilentReallocationSimulation({ bookingId, pickup, roadAhead, onStep }: Simulation) {
  const isActive = useIsSilentReallocationActive(bookingId);
  const isActiveRef = useRef(false);

  const begin = useEffectEvent(() => {
    const road = roadAhead();
    const route = road.length > 1 || !pickup ? road : [fallbackDriverStart(pickup, bookingId), pickup];
    const [start] = route;
    return start && { route, at: { index: 0, point: start } };
  });
  const step = useEffectEvent(onStep);

  useEffect(() => {
    const driver = isActive ? begin() : undefined;
    if (!driver) return undefined;
    isActiveRef.current = true;
    const timer = setInterval(() => {
      const next = nextSimulatedDriverStep(driver.route, driver.at, STEP_MS);
      if (!next) return;
      driver.at = next;
      step(next);
    }, STEP_MS);
    return () => {
      isActiveRef.current = false;
      clearInterval(timer);
    };
  }, [isActive]);
  return { isActiveRef };
}
