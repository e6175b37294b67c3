/*
 * Checks the two rules that keep a rider from booking or seeing a wrong walk: which options
 * survive the fares of a walk, and which walks are listed.
 */
import type { EstimateAPIEntity } from '@/api/entities/rides/estimates';
import { convertEstimateToPricingItem } from '../pricing/convert-to-pricing-item';
import type { PricingItem } from '../pricing/pricing-item';
import { applySuggestedFares } from './walk-fares';
import { buildWalkOptions } from './walk-options';

/**
 * Carries just the fields these tests need; the cast hides that the rest is absent.
 */
const estimate = (id: string, serviceTierType: string, amount: number) =>
  ({ id, serviceTierType, estimatedFareWithCurrency: { amount, currency: 'INR' } }) as EstimateAPIEntity;
const item = (id: string, tier: string) =>
  convertEstimateToPricingItem(estimate(id, tier, 150)) as PricingItem;

test('after a walk no option is left that would book the old pickup', () => {
  const own = [
    item('sedan', 'SEDAN'),
    item('suv', 'SUV'),
    { ...item('queue', 'SEDAN'), tripMode: 'RideOtp' as const },
  ];
  // Of three options one is left: the SUV has no fare for the walk, and the queue ride is left out
  // although its tier was priced.
  expect(applySuggestedFares(own, [estimate('walked', 'SEDAN', 130)])).toMatchObject([
    { id: 'walked', cost: 130 },
  ]);
  expect(applySuggestedFares(own, [])).toEqual([]);
});

test('each pair of corners is offered once, the suggested one first', () => {
  const pickup = { suggestedPickup: { lat: 12.9716, lon: 77.5946 } };
  const drop = { suggestedDrop: { lat: 13, lon: 77.6 } };
  // Of the four alternatives one remains: the first repeats the suggestion, the third repeats the
  // second, and the last has no point.
  const options = buildWalkOptions({
    searchId: 'walk',
    estimates: [],
    ...pickup,
    alternatives: [pickup, drop, drop, {}],
  });
  expect(options).toMatchObject([
    { kind: 'pickup', isRecommended: true },
    { kind: 'drop', key: '-|13.000000,77.600000' },
  ]);
});
