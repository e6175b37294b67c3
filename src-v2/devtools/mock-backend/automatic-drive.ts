import { scenarioEngine } from './scenario-engine';
import type { MockPhase } from './scenarios';

const STEP_MS = 6000;
/** From the driver on, nothing that the rider does moves the ride, so time does. */
const drivenPhases: readonly MockPhase[] = [
  'DRIVER_ASSIGNED',
  'DRIVER_EN_ROUTE',
  'DRIVER_ARRIVED',
  'RIDE_IN_PROGRESS',
  'RIDE_COMPLETED',
];

let isOn = true;
let timer: ReturnType<typeof setTimeout> | undefined;

function scheduleStep() {
  clearTimeout(timer);
  if (isOn && drivenPhases.includes(scenarioEngine.getState().currentPhase)) {
    timer = setTimeout(scenarioEngine.advance, STEP_MS);
  }
}

/** Moves a ride with a driver on by itself, a phase every few seconds. */
export const automaticDrive = {
  start() {
    scenarioEngine.subscribe(scheduleStep);
    scheduleStep();
  },
  isOn: () => isOn,
  set(next: boolean) {
    isOn = next;
    scheduleStep();
  },
};
