import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { LocationObject } from '@/app/session/places';
import type { RideChecksType } from '@/app/session/session-enums';

/** The rider's answer to the first of two questions about the ride. */
const BannerResponse = { Yes: 'Yes', No: 'No' } as const;
type BannerResponse = keyof typeof BannerResponse;

/** What the rider still has to be told or asked about a booking. A pending field holds its own kind. */
export type RideChecks = Record<
  'acVehicle' | 'toll' | 'parking' | 'tollAndParking' | 'driverDemandExtra' | 'vehicleCleanliness',
  RideChecksType
>;

/** What the rider has been shown and asked about one ride of a booking. */
export interface RideDriverFlags {
  hasCustomerCallOptionBeenClicked: boolean;
  hasExtraFareBannerBeenShown: boolean;
  extraFareFirstBannerResponse: BannerResponse | null;
  hasExtraFareConfirmationBeenResponded: boolean;
  hasAcBannerBeenShown: boolean;
  acFirstBannerResponse: BannerResponse | null;
  hasAcConfirmationBeenResponded: boolean;
}

export const blankFlags = (): RideDriverFlags => ({
  hasCustomerCallOptionBeenClicked: false,
  hasExtraFareBannerBeenShown: false,
  extraFareFirstBannerResponse: null,
  hasExtraFareConfirmationBeenResponded: false,
  hasAcBannerBeenShown: false,
  acFirstBannerResponse: null,
  hasAcConfirmationBeenResponded: false,
});

interface SpecialAssistance {
  id: string;
  tag?: string;
  description?: string;
}

/** What the app keeps of one booking. */
export interface BookingRecord {
  /** As the backend last told it. */
  bookingDetails?: BookingAPIEntity;
  /** The city in which the ride was first opened. Its support stays available out of town. */
  city?: string;
  /** The start code of rides that are booked without a driver. */
  otpCode: string | null;
  rideId?: string;
  /**
   * The ride whose driver the rider has sent away, and when the backend agreed. The booking names them until
   * it tells that another one is looked for. By then the rider may have cancelled it, too, and wait for the
   * answer, or have waited in vain.
   */
  sentAway?: { rideId: string; at: number; cancellation?: 'asked' | 'failed' };
  /** The last ride that the rider had with it, and since when they no longer have it. */
  left?: { rideId: string; at: number };
  bookedSource?: LocationObject;
  /** The last one is the destination. */
  bookedStops: LocationObject[];
  /** The backend looks for another driver and the rider isn't to notice. */
  isSilentReallocation: boolean;
  /** The booking may have changed in a way that its short status doesn't tell. */
  isUpdateRequired?: boolean;

  rideDriverFlags?: Record<string, RideDriverFlags>;
  /** It was booked here, there and back. The backend's record doesn't tell. */
  isRoundTrip?: boolean;
  pickupInstructionsEditCount: number;
  specialAssistance?: SpecialAssistance;
  rideChecks?: RideChecks;
  /** The rider has chosen another pickup since it was booked. */
  isPickupMoved?: boolean;
  /** Somebody else's ride, which the rider follows and can't change. */
  isFollowed?: boolean;
  /** Somebody was sent the link to follow this ride, or that of the driver before. */
  isLinkSent?: boolean;
  /** So was the passenger, who isn't the rider and needs the start code. */
  isPassengerTold?: boolean;
  driverHighlightMessage: string | null;
  editLocationAttemptsExhausted: boolean;
  editPickupAttemptsExhausted: boolean;
  tripStartedLottieShown: boolean;
  driverAssignedShown: boolean;
}

export const blankBooking = (): BookingRecord => ({
  otpCode: null,
  bookedStops: [],
  isSilentReallocation: false,
  pickupInstructionsEditCount: 0,
  driverHighlightMessage: null,
  editLocationAttemptsExhausted: false,
  editPickupAttemptsExhausted: false,
  tripStartedLottieShown: false,
  driverAssignedShown: false,
});
