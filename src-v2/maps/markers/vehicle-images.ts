/**
 * Sorts the backend's vehicle variants into the few kinds that have a picture of their own. The
 * lists are written by kind for reading and turned round once at load, so that a lookup goes
 * straight from variant to kind; a missing or unknown variant counts as an auto.
 */
export type VehicleImageKey = 'auto' | 'bike' | 'mini' | 'sedan' | 'xl' | 'xl_plus';

const variantsOf: Record<VehicleImageKey, readonly string[]> = {
  auto: ['AUTO_RICKSHAW', 'E_RICKSHAW', 'AUTO_PLUS', 'EV_AUTO_RICKSHAW', 'TESHVALI_OMRUN', 'INSTANT_AUTO'],
  bike: ['BIKE', 'BIKE_PLUS'],
  mini: ['HATCHBACK', 'TAXI', 'EV_HATCHBACK'],
  sedan: ['SEDAN', 'PREMIUM_SEDAN', 'TAXI_PLUS', 'BLACK', 'AC_PRIORITY', 'EV_SEDAN'],
  // An ambulance is a large car, too.
  xl: [
    ...['SUV', 'EV_SUV', 'AMBULANCE_TAXI', 'AMBULANCE_TAXI_OXY'],
    ...['AMBULANCE_AC', 'AMBULANCE_AC_OXY', 'AMBULANCE_VENTILATOR'],
  ],
  xl_plus: ['SUV_PLUS', 'BLACK_XL'],
};

/**
 * For example, 'SUV_PLUS' leads to 'xl_plus'. If a variant stood in two lists, the later one would
 * win.
 */
const imageOf = new Map(
  Object.entries(variantsOf).flatMap(([key, variants]) =>
    variants.map(variant => [variant, key as VehicleImageKey] as const),
  ),
);

/** The picture for a vehicle that the backend names. */
export const getVehicleImageKeyFromVariant = (variant?: string | null): VehicleImageKey =>
  imageOf.get(variant ?? '') ?? 'auto';
