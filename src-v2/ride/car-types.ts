import type { ServiceTierType } from '@/api/enums/api-enums';

/** The ride types that come with each kind of car. */
export const carTypes = {
  hatchback: ['HATCHBACK', 'TAXI', 'ECO', 'EV_HATCHBACK'],
  sedan: ['SEDAN', 'PREMIUM_SEDAN', 'TAXI_PLUS', 'COMFY', 'PREMIUM', 'BLACK', 'HERITAGE_CAB', 'EV_SEDAN'],
  suv: ['SUV', 'EV_SUV'],
  largeSuv: ['SUV_PLUS', 'BLACK_XL'],
  prioritySuv: ['AC_PRIORITY'],
} satisfies Record<string, ServiceTierType[]>;
