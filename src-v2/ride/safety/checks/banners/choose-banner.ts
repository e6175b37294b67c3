/*
 * Decides which banner about the fare or the vehicle a ride shows first, if any. The checks, the
 * ride's status, the rider's earlier answers and the city go into a list of rules, and the first
 * rule that passes gives the banner's id. It reads no store and changes nothing, so the same facts
 * give the same banner. The map from banner to check also tells which banners outlive the ride.
 */
import { RideChecksType } from '@/app/session/session-enums';
import type { RideChecks, RideDriverFlags } from '@/booking/store/booking-record';
import { type BannerPopupsConfig, isBannerVisibleForCity } from '@/config/ride-banner-rules';
import { isVehicleTypeCab } from '../../../driver/profile/driver-facts';
import type { BannerId } from './banner-configs';

const { AcVehicle, TollIncluded, Parking, TollAndParkingIncluded, DriverDemandExtra, VehicleCleanliness } =
  RideChecksType;

/** The banners that a chain can start with, and the check that it answers. */
export const bannerIdToRideChecksTypeMap = {
  driverDemandExtraConfirmationBanner: DriverDemandExtra,
  driverDemandExtraBanner: DriverDemandExtra,
  tollAndParkingIncludedBanner: TollAndParkingIncluded,
  tollIncludedBanner: TollIncluded,
  parkingBanner: Parking,
  acPreferenceConfirmationBanner: AcVehicle,
  acPreferenceBanner: AcVehicle,
  vehicleCleanlinessBanner: VehicleCleanliness,
} satisfies Partial<Record<BannerId, RideChecksType>>;
export type FirstBannerId = keyof typeof bannerIdToRideChecksTypeMap;

export interface BannerFacts {
  checks: RideChecks;
  ride: { status?: string; vehicleVariant?: string };
  flags: RideDriverFlags;
  /** Then only a driver's demand for more is still of interest. */
  isOver?: boolean;
  /** Asks about an extra fare already before the ride has started. */
  asksEarly: boolean;
  city: string;
  config: BannerPopupsConfig;
}

/**
 * The middle entry takes its type from `isBannerVisibleForCity`, so a misspelt config name doesn't
 * compile.
 */
type Rule = [FirstBannerId, cityRule: Parameters<typeof isBannerVisibleForCity>[1], applies: boolean];

/** The first banner that applies and that the city shows. */
export function getRideChecksBannerConfig({
  checks,
  ride,
  flags,
  isOver,
  asksEarly,
  city,
  config,
}: BannerFacts) {
  const isCab = isVehicleTypeCab(ride.vehicleVariant);
  const isOnBoard = ride.status === 'INPROGRESS';
  const extraFare =
    checks.driverDemandExtra === DriverDemandExtra && !flags.hasExtraFareConfirmationBeenResponded;
  // The AC banners need a cab, a ride under way and an open check. Once the confirmation has been
  // answered, neither comes back.
  const ac = isCab && isOnBoard && checks.acVehicle === AcVehicle && !flags.hasAcConfirmationBeenResponded;
  // Cleanliness waits until the AC check is no longer open, even if no AC banner can be shown at
  // the moment.
  const cleanliness = checks.vehicleCleanliness === VehicleCleanliness && checks.acVehicle !== AcVehicle;
  const { hasExtraFareBannerBeenShown: askedFare, hasAcBannerBeenShown: askedAc } = flags;

  // The order is the priority: the driver's demand, then charges, AC and cleanliness. The combined
  // toll and parking banner must stay ahead of the single ones, which would otherwise win whenever
  // both charges are open.
  const rules: Rule[] = [
    [
      'driverDemandExtraConfirmationBanner',
      'driverDemandExtraBannerConfig',
      extraFare && askedFare && flags.extraFareFirstBannerResponse === 'Yes',
    ],
    [
      'driverDemandExtraBanner',
      'driverDemandExtraBannerConfig',
      extraFare && !askedFare && (asksEarly || isOnBoard),
    ],
    [
      'tollAndParkingIncludedBanner',
      'tollAndParkingBannerConfig',
      isCab && checks.tollAndParking === TollAndParkingIncluded,
    ],
    ['tollIncludedBanner', 'tollIncludedBannerConfig', isCab && checks.toll === TollIncluded],
    ['parkingBanner', 'parkingBannerConfig', isCab && checks.parking === Parking],
    [
      'acPreferenceConfirmationBanner',
      'acPreferenceBannerConfig',
      ac && askedAc && flags.acFirstBannerResponse === 'No',
    ],
    ['acPreferenceBanner', 'acPreferenceBannerConfig', ac && !askedAc],
    ['vehicleCleanlinessBanner', 'vehicleCleanlinessBannerConfig', isCab && isOnBoard && cleanliness],
  ];
  // The city is tested inside the search, so a banner that it hides gives way to the next. In
  // Delhi an open demand check is passed over and the toll banner is found. Without a match the
  // result is undefined.
  return rules.find(
    ([id, cityRule, applies]) =>
      applies &&
      (!isOver || bannerIdToRideChecksTypeMap[id] === DriverDemandExtra) &&
      isBannerVisibleForCity(city, cityRule, config),
  )?.[0];
}
