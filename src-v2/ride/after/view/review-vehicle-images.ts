/*
 * Builds two lookup tables from service tier to a remote picture, one for each look, out of a
 * single list of rows. Both are computed once, when the module loads. A row can name several tiers
 * that share a picture, and `mappingFor` flattens the rows into one entry per tier.
 */
import type { ApiEnum } from '@/api/enums/api-enums';
import { getDefaultRemoteImageSource } from '@/config/asset-host';
import { carTypes } from '../../car-types';

type Tier = ApiEnum<'ServiceTierType'>;

const CAR = 'zv_ic_car_ride_complete';
const ELECTRIC = 'ferrox_ic_electric_vehicle_review';

/** Tiers with their picture in the main look and, where that differs, in the Ferrox look. */
const pictures: [tiers: Tier[], main: string, ferrox?: string][] = [
  [['AUTO_RICKSHAW', 'INSTANT_AUTO'], 'zv_auto_right_avatar'],
  [['AUTO_PLUS'], 'zv_ic_auto_priority'],
  [
    ['AMBULANCE_TAXI', 'AMBULANCE_TAXI_OXY', 'AMBULANCE_AC', 'AMBULANCE_AC_OXY', 'AMBULANCE_VENTILATOR'],
    'zv_ic_ambulance',
  ],
  [['BIKE', 'DELIVERY_BIKE'], 'zv_ic_bike_ride_complete'],
  [['BIKE_PLUS'], 'zv_ic_bike_plus'],
  [['E_RICKSHAW'], 'zv_ic_e_rickshaw_right', ELECTRIC],
  [['EV_AUTO_RICKSHAW'], CAR, ELECTRIC],
  [carTypes.hatchback, CAR, 'ferrox_ic_ac_mini_review'],
  [
    [...carTypes.sedan, 'DELIVERY_LIGHT_GOODS_VEHICLE', 'UNKNOWN_SERVICE_TYPE'],
    CAR,
    'ferrox_ic_sedan_vehicle_review',
  ],
  [carTypes.suv, CAR, 'ferrox_ic_white_premiuim_review'],
  [carTypes.largeSuv, CAR, 'ferrox_ic_black_xl_review'],
  [carTypes.prioritySuv, 'zv_ic_priority_cab', 'ferrox_ic_black_xl_review'],
];

/**
 * A row without a `ferrox` name uses `main` for both, so `BIKE` looks the same in either table
 * while `E_RICKSHAW` differs. If a tier stood in two rows, the later one would win. The result is
 * partial: callers must expect undefined for a tier that no row names.
 */
function mappingFor(look: 'main' | 'ferrox'): Partial<Record<Tier, { uri: string }>> {
  const sourceOf = (name: string) =>
    getDefaultRemoteImageSource('media/velkarombu/user/images/vehicleImage', `${name}.webp`);
  return Object.fromEntries(
    pictures.flatMap(([tiers, main, ferrox = main]) =>
      tiers.map(tier => [tier, sourceOf(look === 'main' ? main : ferrox)]),
    ),
  );
}

export const VR_REVIEW_FEEDBACK_SERVICE_TIER_MAPPING = mappingFor('main');
export const FERROX_REVIEW_FEEDBACK_SERVICE_TIER_MAPPING = mappingFor('ferrox');
