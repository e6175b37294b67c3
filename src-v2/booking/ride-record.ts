import type { InsuranceAPIEntity } from '@/api/entities/rides/insurance';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import type { LatLngV2 } from '@/app/session/places';

/**
 * Whether the driver is on the way to a stop or waits there. Added to the stop's
 * place it counts the stops reached.
 */
export enum StopStatus {
  Approaching = 0,
  OnStop = 1,
}

export interface StopCondition {
  status: StopStatus;
  /** The place of the stop in the trip, from 0. */
  stop: number;
  waitingTimeStart?: string;
}

/** The two steps of a rating: stars alone, then stars with questions and a comment. */
export enum RatingScreenType {
  Review = 'Review',
  Feedback = 'Feedback',
}

/** An answer that the rider chose, with the question as it was shown. */
export interface ChosenBadge {
  id: string;
  question: string;
  questionId: string;
}

export const NOT_RATED = -1;

/** What the app keeps of one ride and of its rating. Distances are in metres, times of arrival in minutes. */
export interface RideRecord {
  rideDetails?: RideAPIEntity;
  stopInfo?: StopCondition;
  /** Where the driver still takes another rider before the pickup. */
  previousDrop?: LatLngV2;
  /** The road that lies between the driver and the pickup. */
  pickupDistance?: number;
  /** The road that lies ahead once the rider is on board. */
  distanceMoved?: number;
  /** The same up to the next stop, while there is one before the destination. */
  toNextStop?: { metres: number; minutes?: number };
  driverETA?: number;
  destinationETA?: number;
  /** The first values known: how long and how far the driver had to come. */
  initialDriverETA?: number;
  initialPickupDistance?: number;
  isRideEnded: boolean;
  /** Who sits in it, as far as the phone's way and the car's have told. */
  passenger?: 'rider' | 'other';
  /** The rider was asked, as the car had left without their phone. */
  hasSaidWhoRides?: boolean;
  currentChatSessionId?: string;
  numberConsentAnnounced?: boolean;
  insuranceData?: InsuranceAPIEntity;
  /** What the rider adds for the driver's health insurance, in rupees. 0 was taken back. */
  contribution?: number;

  rating: number;
  ratingScreen: RatingScreenType;
  feedback?: string;
  submitApiData?: readonly ChosenBadge[];
  isFavorite?: boolean;
  isDanger?: boolean;
  /** The rating is done, and the rider is thanked. */
  showLogo?: boolean;
}

export const blankRide = (): RideRecord => ({
  isRideEnded: false,
  rating: NOT_RATED,
  ratingScreen: RatingScreenType.Review,
});
