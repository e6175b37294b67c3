const named = <const Names extends readonly string[]>(...names: Names) =>
  Object.fromEntries(names.map(name => [name, name])) as { readonly [Name in Names[number]]: Name };

/** What the home sheet shows. */
export const BottomSheetStage = named(
  'Home',
  'Search',
  'ConfirmPickup',
  'ChooseRide',
  'UniversalSearch',
  'LookingForRides',
  'RetryBoostedSearch',
  'IntercitySearchDetails',
  'SearchErrorStates',
  'SelectQuote',
  'ChooseTripMode',
);
export type BottomSheetStage = keyof typeof BottomSheetStage;

/** Which input of the place search is being filled. */
export const SearchInput = named('Source', 'Destination');
export type SearchInput = keyof typeof SearchInput;

export const SearchType = named('TAXI', 'PUBLIC_TRANSPORT');
export type SearchType = keyof typeof SearchType;

export const SearchWarningType = named(
  'None',
  'DriversNotAvailable',
  'StripeCardError',
  'CancellationFee',
  'OffersRanOut',
);
export type SearchWarningType = keyof typeof SearchWarningType;

/** What the app may ask the rider about a ride. The numbers are stored on the device. */
export const RideChecksType = {
  RideStoppage: 0,
  RideDeviation: 1,
  OtpRideExpired: 2,
  Parking: 3,
  TollIncluded: 4,
  TollExcluded: 5,
  DriverDemandExtra: 6,
  AcVehicle: 7,
  VehicleCleanliness: 8,
  None: 9,
  Acknowledged: 10,
  TollAndParkingIncluded: 11,
} as const;
export type RideChecksType = (typeof RideChecksType)[keyof typeof RideChecksType];

export type NetworkState = 'none' | 'slow' | 'okay';
export type AppActivity = 'active' | 'background' | 'inactive';
