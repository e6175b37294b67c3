import { scenarioEngine } from './scenario-engine';
import type { MockPhase } from './scenarios';
import { switches } from './switches';

/** From the driver on, nothing that the rider does moves the ride, so time does. */
const secondsIn: Partial<Record<MockPhase, number>> = {
  DRIVER_ASSIGNED: 6,
  DRIVER_EN_ROUTE: 12,
  DRIVER_ARRIVED: 8,
  RIDE_IN_PROGRESS: 30,
  RIDE_COMPLETED: 2,
};
const CALM_FACTOR = 6;

export const phaseMs = (phase: MockPhase) =>
  (secondsIn[phase] ?? 0) * 1000 * (switches.get().isCalm ? CALM_FACTOR : 1);

let timer: ReturnType<typeof setTimeout> | undefined;

function scheduleStep() {
  clearTimeout(timer);
  const { currentPhase, phaseTimes } = scenarioEngine.getState();
  const length = phaseMs(currentPhase);
  if (!switches.get().isDriving || !length) return;
  const end = (phaseTimes[currentPhase] ?? Date.now()) + length;
  timer = setTimeout(scenarioEngine.advance, Math.max(0, end - Date.now()));
}

/** Moves a ride with a driver on by itself. */
export const automaticDrive = {
  start() {
    scenarioEngine.subscribe(scheduleStep);
    scheduleStep();
  },
  set(changes: { isDriving?: boolean; isCalm?: boolean }) {
    switches.update(changes);
    scheduleStep();
  },
};
