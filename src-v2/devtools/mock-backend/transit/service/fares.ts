/*
 * Prices a ride from its tier, distance and passenger category, rounding the full fare to a stage
 * before the category's share is taken.
 */
import type { ApiEnum } from '@/api/enums/api-enums';
import { drawnCity, inCurrency } from '../../city/served-cities';
import { serviceTiers, type TierType } from '../network/service-tiers';

export type PassengerCategory = ApiEnum<'FRFSQuoteCategoryType'>;

/** Fares rise in stages of so many rupees. */
const STAGE = 5;

const shares: Record<PassengerCategory, number> = {
  ADULT: 1,
  FEMALE: 1,
  MALE: 1,
  SENIOR_CITIZEN: 0.75,
  STUDENT: 0.6,
  CHILD: 0.5,
};

/** What one passenger pays, in the city's money. */
export function transitFare(tier: TierType, metres: number, category: PassengerCategory = 'ADULT'): number {
  // From a full fare of 25 a student pays 15, and a senior's 18.75 is rounded up to 19.
  const { baseFare, perKm } = serviceTiers[tier];
  const full = Math.round((baseFare + (perKm * metres) / 1000) / STAGE) * STAGE;
  return inCurrency(Math.ceil(full * shares[category]), drawnCity()?.currency);
}

export const transitPrice = (amount: number) => ({ amount, currency: drawnCity()?.currency ?? 'INR' });
