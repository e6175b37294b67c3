/*
 * The catalogue of bus passes and the lookups by pass code that the other pass modules use.
 * Products, groups and types are linked only by that code, so a new pass needs an entry among the
 * products and in a group.
 */
import type { PassAPIEntity, PassTypeAPIEntity } from '@/api/entities/transit/passes';
import { known } from '../transit/network/network';

const passCategory = {
  id: 'bus-passes',
  name: 'Bus passes',
  description: 'Unlimited rides on city buses',
};

/**
 * Spread first in each product, so a product can override these values.
 */
const common = { autoApply: false, eligibility: true };

/**
 * The order matters, since pass numbers are counted from it. `vehicleServiceTierType` decides
 * which buses a pass is valid on: only DIAMOND covers AC.
 */
export const passesOnSale: PassAPIEntity[] = [
  {
    ...common,
    id: 'pass-gold',
    code: 'GOLD',
    name: 'Gold Pass',
    description: 'A month on all non-AC buses',
    amount: 1000,
    maxDays: 30,
    benefitDescription: 'Unlimited rides, Ordinary and Express, Deluxe',
    documentsRequired: ['ProfilePicture'],
    vehicleServiceTierType: ['ORDINARY', 'EXPRESS', 'EXECUTIVE'],
  },
  {
    ...common,
    id: 'pass-diamond',
    code: 'DIAMOND',
    name: 'Diamond Pass',
    description: 'A month on every bus',
    amount: 1800,
    originalAmount: 2000,
    maxDays: 30,
    benefitDescription: 'Unlimited rides, AC buses included',
    documentsRequired: ['ProfilePicture'],
    vehicleServiceTierType: ['ORDINARY', 'EXPRESS', 'EXECUTIVE', 'AC'],
  },
  {
    ...common,
    id: 'pass-tourist',
    code: 'TOURIST',
    name: 'Tourist Day Pass',
    description: 'One day of sightseeing',
    amount: 100,
    maxDays: 1,
    benefitDescription: 'Unlimited rides, No photo needed',
    documentsRequired: [],
    vehicleServiceTierType: ['ORDINARY', 'EXPRESS'],
  },
];

const touristCategory = {
  id: 'unlimited-zaza-pass',
  name: 'Tourist passes',
  description: 'Days of sightseeing',
};

/** The passes on sale in their groups. */
export const passGroups = [
  { passCategory, codes: ['GOLD', 'DIAMOND'] },
  { passCategory: touristCategory, codes: ['TOURIST'] },
];

/**
 * Searches the groups, not the products, so a code that is on sale but in no group has no
 * category.
 */
export const categoryOf = (code: string) =>
  known(passGroups.find(({ codes }) => codes.includes(code))).passCategory;

export const productOf = (code: string) => known(passesOnSale.find(pass => pass.code === code));

/**
 * Every code but TOURIST counts as monthly, so another short pass would need its own case here.
 */
export const passTypeOf = (code: string): PassTypeAPIEntity =>
  code === 'TOURIST'
    ? { id: 'tourist', title: 'Tourist pass', passEnum: 'TouristPass' }
    : { id: 'monthly', title: 'Monthly pass', passEnum: 'RegularPass' };
