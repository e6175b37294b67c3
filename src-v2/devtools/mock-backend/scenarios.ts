/** How far the simulated ride has come. */
export const mockPhases = [
  'IDLE',
  'AUTHENTICATED',
  'SEARCHING',
  'ESTIMATES_READY',
  'BOOKING_REQUESTED',
  'DRIVER_ASSIGNED',
  'DRIVER_EN_ROUTE',
  'DRIVER_ARRIVED',
  'RIDE_IN_PROGRESS',
  'RIDE_COMPLETED',
  'RATING_PENDING',
  'DONE',
  'NO_DRIVERS_FOUND',
  'DRIVER_CANCELLED',
  'RIDER_CANCELLED',
  'PAYMENT_FAILED',
] as const;
export type MockPhase = (typeof mockPhases)[number];

export const isRidePhase = (text: unknown): text is MockPhase => mockPhases.some(phase => phase === text);

export interface Scenario {
  /** The phases in their order. A phase that is not on the path leads nowhere. */
  path: readonly MockPhase[];
  /** How many vehicle tiers a search offers. */
  estimateCount: number;
  hasSurge: boolean;
  /** Milliseconds that every answer takes. */
  responseDelay: number;
}

const toEstimates = ['IDLE', 'AUTHENTICATED', 'SEARCHING', 'ESTIMATES_READY'] as const;
const toDriver = [...toEstimates, 'BOOKING_REQUESTED', 'DRIVER_ASSIGNED'] as const;
const toEnd = [
  ...toDriver,
  'DRIVER_EN_ROUTE',
  'DRIVER_ARRIVED',
  'RIDE_IN_PROGRESS',
  'RIDE_COMPLETED',
] as const;
const wholeRide = [...toEnd, 'RATING_PENDING', 'DONE'] as const;

const scenario = (path: readonly MockPhase[], particulars: Partial<Scenario> = {}): Scenario => ({
  path,
  estimateCount: 6,
  hasSurge: false,
  responseDelay: 200,
  ...particulars,
});

export const scenarios = {
  happyPath: scenario(wholeRide),
  noDrivers: scenario([...toEstimates, 'NO_DRIVERS_FOUND'], { estimateCount: 0 }),
  driverCancelled: scenario([...toDriver, 'DRIVER_CANCELLED']),
  riderCancels: scenario(toDriver),
  surgePricing: scenario(wholeRide, { estimateCount: 3, hasSurge: true }),
  paymentFailed: scenario([...toEnd, 'PAYMENT_FAILED']),
  scheduledRide: scenario(wholeRide),
};
export type ScenarioName = keyof typeof scenarios;
