/*
 * Adds up the distances of legs, for the text on walking and for the length of a whole journey.
 * Both go through `addDistances`, which converts to one unit before it sums.
 */
import type { Distance } from '@/api/entities/money/money';
import type { LegInfo } from '@/api/entities/transit/journeys';
import type { JourneyLeg } from '@/api/entities/transit/transit-options';
import { convertDistance, formatDistance, formatExactDistance } from '@/i18n/formats/distance';
import { getTranslationString } from '@/i18n/translate';
import { modeTexts } from '../modes/mode-texts';

type OptionLeg = Pick<JourneyLeg, 'journeyMode' | 'distance'>;

/** In the unit of the last distance; nothing when there is none. */
function addDistances(distances: Distance[]): Distance | undefined {
  // 300 m followed by 0.5 km gives 0.8 km; in the other order it gives 800 m.
  const unit = distances.at(-1)?.unit;
  if (!unit) return undefined;
  const sum = distances.reduce((sum, each) => sum + convertDistance(each.value, each.unit, unit), 0);
  // Three decimals remove floating-point remainders: 0.1 + 0.2 becomes 0.3.
  return { value: Number(sum.toFixed(3)), unit };
}

const getWalkingDistance = (legs: readonly OptionLeg[]) =>
  addDistances(legs.flatMap(leg => (leg.journeyMode === 'Walk' && leg.distance) || []));

export function getWalkingDistanceText(legs: readonly OptionLeg[]): string {
  const total = getWalkingDistance(legs);
  // A sum of zero reads as no walking, just like a missing one.
  if (!total?.value) return getTranslationString(modeTexts.NoWalking);
  const { value, unit } = total;
  // Metres are rounded up, so 240.2 becomes 241.
  const length = unit === 'Meter' ? formatDistance(Math.ceil(value)) : formatExactDistance(value, unit);
  return getTranslationString(modeTexts.TotalWalkingDistance, [length]);
}

/** How far a journey went: as measured where a leg was measured, else as planned. */
export function getDistanceOrUnitForJourney(legs: readonly LegInfo[]) {
  // Chosen leg by leg, so one sum can mix measured and planned distances. Legs with neither are
  // left out.
  const total = addDistances(legs.flatMap(leg => leg.actualDistance ?? leg.estimatedDistance ?? []));
  return { distance: total?.value ?? 0, unit: total?.unit ?? 'Meter' };
}
