import { storedRecord } from './stored-record';

export const networkConditions = ['okay', 'slow', 'broken'] as const;
export type NetworkCondition = (typeof networkConditions)[number];

/** What developers have turned on. */
export const switches = storedRecord('switches', {
  network: 'okay' as NetworkCondition,
  /** Time moves a ride with a driver on. */
  isDriving: true,
  /** Rides take minutes instead of seconds. */
  isCalm: false,
  /** Searches for a driver end without one. */
  nobodyAnswers: false,
});
