import type { CumulativeOfferResp } from '@/api/entities/money/combined-offers';
import type { Distance, PriceAPIEntity } from '@/api/entities/money/money';
import type { JourneyFeedBackForm } from '@/api/entities/transit/journey-feedback';
import type { VehiclePosition } from '@/api/entities/transit/journey-status';
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import type { BackendJourneyStatus } from '@/api/enums/api-enums';
import { logger } from '@/app/log/logger';
import type { LatLong } from '@/app/session/places';
import { combineSplitLegs } from '../legs/connected-legs';
import type { LegOrder } from '../legs/leg-order';
import type { CancellationState } from './cancellation-flow';
import type { BookedSeats, RescheduleContext } from './reschedule';

/** By the leg's order, then by the order of its line. */
export type ByLine<T> = Record<number, Record<number, T>>;

interface BusRouteDetails {
  start: string;
  end: string;
  /** Those between start and end. */
  stops: { name: string }[];
  busNumber: string;
  acType: string;
  totalStops: number;
}

export interface JourneyRecord {
  // The journey as the backend last described it.
  journeyId?: string;
  status?: BackendJourneyStatus;
  createdAt: string;
  startTime?: string;
  estimatedMinFare: PriceAPIEntity | null;
  estimatedMaxFare: PriceAPIEntity | null;
  estimatedDistance?: number;
  estimatedDistanceUnit?: Distance['unit'];
  estimatedDuration: number | null;
  unifiedQRV2?: string;
  paymentOrderShortId?: string;
  merchantOperatingCityName?: string;
  offer?: CumulativeOfferResp;
  /** In their order. A metro or suburban leg stands here once for each of its lines. */
  legs: LegInfo[];

  // What has been learned while following it. No screen reads the first five.
  vehiclePositions: ByLine<VehiclePosition[]>;
  nextStops: ByLine<{ nextStopCode: string }>;
  metroAndBusStation: ByLine<{ stops: FRFSStationAPI[]; wayPoints: LatLong[] }>;
  distances: ByLine<number>;
  initialDistances: ByLine<number>;
  legLoadingStatus: Record<LegOrder, true>;
  /**
   * By order of the leg: the fare at which drivers may have been asked since the
   * backend last described the journey.
   */
  askedRides?: Partial<Record<number, string>>;
  /** Asks the live screens to load the journey again. */
  journeyRefresh: boolean;

  journeyFeedBack?: JourneyFeedBackForm;
  cancellationFlow: { state: CancellationState; isLoading: boolean; error: string | null };
  routeDetails?: BusRouteDetails;
  rescheduleContext?: RescheduleContext;
  /** To where a seat was moved, until the ticket for it has been loaded. */
  movedTo?: BookedSeats;
}

export const blankJourney = (): JourneyRecord => ({
  createdAt: '',
  estimatedMinFare: null,
  estimatedMaxFare: null,
  estimatedDuration: null,
  legs: [],
  vehiclePositions: {},
  nextStops: {},
  metroAndBusStation: {},
  distances: {},
  initialDistances: {},
  legLoadingStatus: {},
  journeyRefresh: false,
  cancellationFlow: { state: { type: 'notInitialized' }, isLoading: false, error: null },
});

const FREE: PriceAPIEntity = { amount: 0, currency: 'INR' };

/** Turns a journey of the store back into the backend's form, for screens that take journeys from both. */
export function convertJourneyToJourneyInfoResp(journey: JourneyRecord): JourneyInfoResp {
  if (!journey.journeyId) logger.logDebug('Journery id not found', 'BookingFlow');
  return {
    journeyId: journey.journeyId ?? '',
    journeyStatus: journey.status ?? 'NEW',
    createdAt: journey.startTime ?? '',
    startTime: journey.startTime,
    estimatedDistance: {
      value: journey.estimatedDistance ?? 0,
      unit: journey.estimatedDistanceUnit ?? 'Kilometer',
    },
    estimatedDuration: journey.estimatedDuration ?? undefined,
    estimatedMinFare: journey.estimatedMinFare ?? FREE,
    estimatedMaxFare: journey.estimatedMaxFare ?? FREE,
    merchantOperatingCityName: journey.merchantOperatingCityName,
    paymentOrderShortId: journey.paymentOrderShortId,
    unifiedQRV2: journey.unifiedQRV2,
    legs: combineSplitLegs(journey.legs),
  };
}
