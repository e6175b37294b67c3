import { VEHICLE_BOX } from '@/design/pictures/drawings/drawing';
import { carTypes } from '../car-types';

const RIDE_ASSIGNED_HERO_IMAGE_MAP: Partial<Record<string, string>> = Object.fromEntries(
  Object.entries({
    white_suv: [...carTypes.suv, ...carTypes.largeSuv, ...carTypes.prioritySuv],
    white_sedan_front: carTypes.sedan,
    white_hatchback: carTypes.hatchback,
  }).flatMap(([image, tiers]) => tiers.map(tier => [tier, image])),
);
const RIDE_ASSIGNED_HERO_FALLBACK_IMAGE = 'black_suv';

/** The large picture of a ride type on the modern driver card. */
export const getRideAssignedHeroImage = (serviceTierType = '') =>
  RIDE_ASSIGNED_HERO_IMAGE_MAP[serviceTierType] ?? RIDE_ASSIGNED_HERO_FALLBACK_IMAGE;

/**
 * A picture's shape, and the middle of its plate as shares of its width and height. All our vehicles are
 * drawn from the side in one box, so the plate stands under the wheels of each.
 */
const RIDE_ASSIGNED_HERO_SPECS = { aspectRatio: VEHICLE_BOX[0] / VEHICLE_BOX[1], plateX: 0.5, plateY: 1.14 };

/** Where the plate lies when the picture is fitted into the middle of a box. */
export function getHeroPlateCentre(width: number, height: number) {
  const { aspectRatio, plateX, plateY } = RIDE_ASSIGNED_HERO_SPECS;
  const drawnWidth = Math.min(width, height * aspectRatio);
  const drawnHeight = drawnWidth / aspectRatio;
  return {
    x: (width - drawnWidth) / 2 + drawnWidth * plateX,
    y: (height - drawnHeight) / 2 + drawnHeight * plateY,
  };
}
