/**
 * Describes the kinds of vehicle that can be booked, with their fares, room and usual models, and
 * finds one by its type. Everyday tiers and ambulances are separate lists of the same shape, so a
 * caller can offer one without the other, while the lookup goes through both.
 */
export interface VehicleTier {
  type: string;
  name: string;
  shortDesc: string;
  baseFare: number;
  /** Rupees for each kilometre. */
  perKm: number;
  seating: number;
  luggage: number;
  isAC: boolean;
  /** What drivers of this tier drive. */
  models: readonly string[];
}

/**
 * Each `type` must be unique across both lists, because the lookup stops at the first match and a
 * second tier of that type would never be found.
 */
export const vehicleTiers: readonly VehicleTier[] = [
  {
    type: 'AUTO_RICKSHAW',
    name: 'Auto',
    shortDesc: 'Convenient & Affordable',
    baseFare: 30,
    perKm: 14,
    seating: 3,
    luggage: 1,
    isAC: false,
    models: ['Bajaj RE'],
  },
  {
    type: 'HATCHBACK',
    name: 'Mini',
    shortDesc: 'Budget AC Ride',
    baseFare: 50,
    perKm: 18,
    seating: 4,
    luggage: 1,
    isAC: true,
    models: ['Maruti Suzuki Swift', 'Tata Tiago'],
  },
  {
    type: 'SEDAN',
    name: 'Sedan',
    shortDesc: 'Comfortable AC Ride',
    baseFare: 60,
    perKm: 22,
    seating: 4,
    luggage: 2,
    isAC: true,
    models: ['Maruti Suzuki Dzire', 'Hyundai Aura', 'Honda Amaze'],
  },
  {
    type: 'SUV',
    name: 'SUV',
    shortDesc: 'Spacious & Premium',
    baseFare: 90,
    perKm: 34,
    seating: 6,
    luggage: 4,
    isAC: true,
    models: ['Maruti Suzuki Ertiga', 'Toyota Innova'],
  },
  {
    type: 'BIKE',
    name: 'Bike Taxi',
    shortDesc: 'Quick through traffic',
    baseFare: 20,
    perKm: 8,
    seating: 1,
    luggage: 0,
    isAC: false,
    models: ['Honda Activa', 'TVS Jupiter'],
  },
  {
    type: 'TESHVALI_OMRUN',
    name: 'Teshvali Omrun',
    shortDesc: 'An auto with a woman driver',
    baseFare: 30,
    perKm: 15,
    seating: 3,
    luggage: 1,
    isAC: false,
    models: ['Mahindra Treo'],
  },
];

/**
 * What the ambulances have in common. It is spread first in each entry, so a field written after
 * it would override it.
 */
const ambulance = { seating: 2, luggage: 0, isAC: true, models: ['Force Traveller'] };

export const ambulanceTiers: readonly VehicleTier[] = [
  {
    ...ambulance,
    type: 'AMBULANCE_TAXI',
    name: 'Basic ambulance',
    shortDesc: 'For patients who can sit',
    baseFare: 400,
    perKm: 20,
  },
  {
    ...ambulance,
    type: 'AMBULANCE_AC_OXY',
    name: 'Oxygen ambulance',
    shortDesc: 'With oxygen and a paramedic',
    baseFare: 900,
    perKm: 35,
  },
  {
    ...ambulance,
    type: 'AMBULANCE_VENTILATOR',
    name: 'ICU ambulance',
    shortDesc: 'With a ventilator and a doctor',
    baseFare: 2200,
    perKm: 60,
  },
];

/**
 * Everyday tiers are searched before ambulances. An unknown or undefined type gives undefined, so
 * callers must handle having no tier.
 */
export const tierOfType = (type: string | undefined): VehicleTier | undefined =>
  [...vehicleTiers, ...ambulanceTiers].find(tier => tier.type === type);
