import type { Distance } from '@/api/entities/money/money';
import type { LegInfo } from '@/api/entities/transit/journeys';
import type { JourneyLeg } from '@/api/entities/transit/transit-options';
import { convertDistance } from '@/i18n/formats/distance';
import { getTranslationString } from '@/i18n/translate';

type OptionLeg = Pick<JourneyLeg, 'journeyMode' | 'distance'>;

/** In the unit of the last distance; nothing when there is none. */
function addDistances(distances: Distance[]): Distance | undefined {
  const unit = distances.at(-1)?.unit;
  if (!unit) return undefined;
  const sum = distances.reduce((sum, each) => sum + convertDistance(each.value, each.unit, unit), 0);
  return { value: Number(sum.toFixed(3)), unit };
}

const walked = (legs: readonly OptionLeg[]) =>
  addDistances(legs.flatMap(leg => (leg.journeyMode === 'Walk' && leg.distance) || []));

export function getWalkingDistance(legs: readonly OptionLeg[]): [total: number, unit: Distance['unit'] | ''] {
  const total = walked(legs);
  return total ? [total.value, total.unit] : [0, ''];
}

/** For comparing journeys, whose walks may come in different units. */
export function getWalkingMetres(legs: readonly OptionLeg[]): number {
  const total = walked(legs);
  return total ? convertDistance(total.value, total.unit, 'Meter') : 0;
}

export function getWalkingDistanceText(legs: readonly OptionLeg[]): string {
  const [total, unit] = getWalkingDistance(legs);
  if (total === 0) return getTranslationString('NoWalking');
  const amount = unit === 'Meter' ? `${Math.ceil(total)} m` : `${total} ${unit === 'Kilometer' ? 'km' : unit}`;
  return getTranslationString('TotalWalkingDistance', [amount]);
}

/** How far a journey went: as measured where a leg was measured, else as planned. */
export function getDistanceOrUnitForJourney(legs: readonly LegInfo[]) {
  const total = addDistances(legs.flatMap(leg => leg.actualDistance ?? leg.estimatedDistance ?? []));
  return { distance: total?.value ?? 0, unit: total?.unit ?? 'Meter' };
}
