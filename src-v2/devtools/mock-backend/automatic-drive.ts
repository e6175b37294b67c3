import { mockClock } from './mock-clock';
import { isDriving, slowness } from './ride/ride-switches';
import { scenarioEngine } from './scenario-engine';
import type { MockPhase } from './scenarios';
import { onRecordWritten } from './stored-record';

/** How long each phase lasts. Once a ride has a driver, it goes on by itself, whatever the rider does. */
const secondsIn: Partial<Record<MockPhase, number>> = {
  DRIVER_ASSIGNED: 6,
  DRIVER_EN_ROUTE: 12,
  DRIVER_ARRIVED: 8,
  RIDE_IN_PROGRESS: 30,
  RIDE_COMPLETED: 2,
};

export const phaseMs = (phase: MockPhase) => (secondsIn[phase] ?? 0) * 1000 * slowness();

let callOff: (() => void) | undefined;

function scheduleStep() {
  callOff?.();
  const { currentPhase, phaseTimes } = scenarioEngine.getState();
  const length = phaseMs(currentPhase);
  if (!isDriving.get() || !length) return;
  callOff = mockClock.at((phaseTimes[currentPhase] ?? mockClock.now()) + length, scenarioEngine.advance);
}

function followChange(record: string) {
  if (record === 'state' || record === 'switches') scheduleStep();
}

/** Moves a ride with a driver on by itself. */
export const automaticDrive = {
  start() {
    onRecordWritten(followChange);
    scheduleStep();
  },
};
