import type { SavedReqLocationAPIEntity } from '@/api/entities/places/saved-places';
import type { ProfileRes } from '@/api/entities/rider/profile';
import type { LocationObject } from '../session/places';
import type { TripWishes } from '../session/trip-wishes';

export interface EmergencyContact {
  id?: string;
  name?: string;
  mobileNumber: string;
  mobileCountryCode?: string;
  priority?: number;
  contactPersonId?: string;
  [detail: string]: unknown;
}

/** Whether the rider lets the partner's page have the mobile number. */
export const RedBusState = { Allow: 'Allow', Deny: 'Deny', Ask: 'Ask' } as const;
export type RedBusState = keyof typeof RedBusState;

/** A way to pay that the rider has saved. Its brand also says "upi", "wallet" or "netbanking". */
export interface CustomerCard {
  cardId: string;
  brand: string;
  country?: string;
  expMonth?: number;
  expYear?: number;
  last4?: string;
}

/** Where the rider likes to be picked up when a ride begins in one map cell. Times are ISO texts. */
export interface RiderPreference {
  id: string;
  sourceGeohash: string;
  sourceLat: number;
  sourceLon: number;
  sourceAddress?: string;
  pickupLat: number;
  pickupLon: number;
  pickupAddress?: string;
  pickupSubtitle?: string;
  createdAt: string;
  updatedAt: string;
  rideCount: number;
}

export interface RideSearch {
  searchId?: string;
  estimateId?: string;
  /** Only of a ride that was found here: a driver has accepted, or the rider boards with a code. */
  wishes?: TripWishes;
  /** No driver comes: any car of the zone takes the rider with a code. */
  isWithCode?: boolean;
  /** The pickup to which the rider moved away from where they began. */
  confirmedPickup?: RiderPreference;
}

/** What the app keeps of one rider. */
export interface RiderRecord {
  /** The search that the ride flow shows now. */
  searchId: string | null;
  /** A search that was sent and has not answered. */
  pendingSearchRequestId: string | null;
  /** The search to fall back to when that one is given up. */
  searchIdBeforeRequest: string | null;
  /** The estimate for which drivers are asked in that search. */
  confirmedEstimateId: string | null;
  /** The booking that waits for its driver in that search. */
  awaitedBookingId: string | null;
  /** The ride in front: the one that the rider is in the middle of, or looked at last. */
  bookingId: string | null;
  /** All rides that aren't done with: under way, booked for later, or waiting for their stars. */
  activeBookingIds: string[];
  /** The search from which each of them came, by booking. A ride that was booked elsewhere has none. */
  rideSearches: Record<string, RideSearch>;
  profile?: ProfileRes;
  mobileNumber: string | null;
  emergencyContacts: EmergencyContact[];
  followers: unknown[];
  currentFollower?: unknown;
  scannedGeohashes: string[];
  shareNumberNoticeRideIds: string[];
  /** Read through `cellsOf`, since a stored copy may be damaged. */
  cachedDestinations?: unknown;
  riderPreferences?: RiderPreference[];
  /** Missing until the backend has told them once. */
  savedLocations?: SavedReqLocationAPIEntity[];
  suggestedDestinations: LocationObject[];
  recentTrips: unknown[];
  selectedPaymentMethod: 'Cash' | CustomerCard | null;
  paymentInfo?: {
    placeId?: string;
    paymentOrderId?: string;
    paymentSource?: string;
    bookingReqData?: unknown;
    sdkPayload?: unknown;
  };
  ticketBookingOrderId?: string;
  payoutVpa?: string;
  referralAmountToCollect: number;
  referralApplied: boolean;
  specialAssistance?: { id: string; tag?: string; description?: string };
  closestPickupInstruction?: unknown;
  redBusPermission?: RedBusState;
}

export const blankRider = (): RiderRecord => ({
  searchId: null,
  pendingSearchRequestId: null,
  searchIdBeforeRequest: null,
  confirmedEstimateId: null,
  awaitedBookingId: null,
  bookingId: null,
  activeBookingIds: [],
  rideSearches: {},
  mobileNumber: null,
  emergencyContacts: [],
  followers: [],
  scannedGeohashes: [],
  shareNumberNoticeRideIds: [],
  suggestedDestinations: [],
  recentTrips: [],
  selectedPaymentMethod: null,
  referralAmountToCollect: 0,
  referralApplied: false,
});
