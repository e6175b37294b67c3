import type { Decoder } from '../codec/decoder';
import { enumerations } from '../codec/enumeration';
import { account } from './account';
import { cities } from './cities';
import { payments } from './payments';
import { places } from './places';
import { rides } from './rides';
import { safety } from './safety';
import { support } from './support';
import { tickets } from './tickets';
import { transit } from './transit';
import { vehicles } from './vehicles';

/** Reads and writes the backend's enumerations: `apiEnums.City.decodeCity`, `apiEnums.City.cityToString`. */
export const apiEnums = enumerations({
  ...account,
  ...cities,
  ...payments,
  ...places,
  ...rides,
  ...safety,
  ...support,
  ...tickets,
  ...transit,
  ...vehicles,
});

type ApiEnums = typeof apiEnums;

/** The values of an enumeration by its name: `ApiEnum<'Gender'>`. */
export type ApiEnum<Name extends keyof ApiEnums> = ApiEnums[Name] extends {
  readonly [K in `decode${Name}`]: Decoder<infer V>;
}
  ? V
  : never;

export type City = ApiEnum<'City'>;
export type Currency = ApiEnum<'Currency'>;
export type Gender = ApiEnum<'Gender'>;
export type ServiceTierType = ApiEnum<'ServiceTierType'>;
export type VehicleVariant = ApiEnum<'VehicleVariant'>;
export type BookingStatus = ApiEnum<'BookingStatus'>;
export type MultimodalTravelMode = ApiEnum<'MultimodalTravelMode'>;
/** The app has a `RideStatus` and a `JourneyStatus` of its own, with other values. */
export type BackendRideStatus = ApiEnum<'RideStatus'>;
export type BackendJourneyStatus = ApiEnum<'JourneyStatus'>;
