/**
 * Gives the transform that scales and shifts a service's picture, looked up by the service's tag.
 * A tuple holds the scale first, then the optional shifts down and to the right, and a tag without
 * an entry keeps scale 1 and no shift.
 */
type Placement = readonly [scale: number, down?: number, right?: number];

const ride: Placement = [1.25, 6, -20];
const large: Placement = [1.2];

/** Where each service's picture stands in its card, so that they all look equally large. */
const placements: Readonly<Record<string, Placement>> = {
  RENTAL: [1, 4],
  INTERCITY_BUS: [1.05, 2, 8],
  INTERCITY: [1.15, 6, -7],
  VELKATRANSIT: [0.82, 16, -7],
  INSTANT: ride,
  BUS: ride,
  METRO: ride,
  METRO_V2: ride,
  BUS_V2: ride,
  BIKE_TAXI: [1.3, 6],
  DELIVERY: large,
  AMBULANCE_SERVICE: large,
  TICKETING: large,
  BUS_HYBRID: [1.55, -3, -6],
  PREMIUM_SHUTTLE: [1.3, -6],
};

export function placePicture(serviceTag: string) {
  // Object.hasOwn keeps a tag such as 'constructor' from finding a member that the object
  // inherits.
  const [scale, translateY = 0, translateX = 0] = (Object.hasOwn(placements, serviceTag) &&
    placements[serviceTag]) || [1];
  // The scale stands first, so it applies to the shifts too: BIKE_TAXI with [1.3, 6] moves down by
  // 7.8, not 6.
  return { transform: [{ scale }, { translateY }, { translateX }] };
}
