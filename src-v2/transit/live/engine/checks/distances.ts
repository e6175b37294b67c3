/** In metres. What the engine takes for near, and for far. */
export const distances = {
  /** Both sides of the road, and what a good fix is off. */
  atStop: 100,
  /**
   * The length of a platform. Between roads that are closer than this, the
   * direction tells which the rider is on.
   */
  onRoute: 200,
  /** A block: a detour or a shop on the way ends nothing. */
  offRoute: 300,
  /** Five minutes on foot. */
  nearStop: 500,
  /** A diverted bus stays closer. */
  farAway: 1000,
} as const;
