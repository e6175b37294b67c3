/*
 * Describes, as types alone, what the journey detail screen can be given to draw. The union at the
 * end is told apart by `viewMode`: checking that field narrows the value to one view and gives
 * access to that view's own props object, along with the backgrounds it may have. State and
 * callbacks travel together in those props, so a view needs no other source for its buttons.
 */
import type { MiniBusTrackingProps } from '../../../buses/strip/MiniBusTracking';
import type { PublicType } from '../../../modes/modes';
import type { DetailedLiveHeaderProps } from '../props/header-content';
import type { NextLegProps, RateTransitProps } from '../props/next-leg';
import type { CurrentLegSplitUpProps } from '../props/split-up';
import type { buildPlatformProps, InStationZoneProps } from '../props/station-props';

/**
 * An async function fits this type too, but its promise is lost to the caller, and so is a
 * rejection.
 */
type Action = () => void;

export interface ChooseRideProps {
  searchId: string;
  selectedQuoteId?: string;
  destination: string;
  isLoading: boolean;
  mayBeBooked?: boolean;
  hadNoDriver: boolean;
  /**
   * Takes the quote as an argument because `selectedQuoteId` may be undefined; the caller has to
   * settle on an id first.
   */
  onBook(quoteId: string): void;
  onPressWalk: Action;
}

/** Before the rider is in a vehicle. Each action that is given has its button. */
export interface PreboardingProps {
  status: 'rideSkipped' | 'walking' | 'starting' | 'taxiStarting' | 'waiting';
  detailedLiveHeaderProps: DetailedLiveHeaderProps;
  currentLegSplitUpProps?: CurrentLegSplitUpProps;
  /** The vehicle that the rider is heading for. */
  mode: PublicType;
  isLiveTrackingNotAvailable?: boolean;
  hasApplicablePasses: boolean;
  isButtonLoading: boolean;
  onPressVerifyPass: Action;
  onPressViewTicketButton?: Action;
  onPressTrackMode?: Action;
  onPressTimetable?: Action;
  onPressBusOtpScreen?: Action;
  onPressRebookSkippedLeg?: Action;
  onPressTakeNext?: Action;
  onPressSwitchToAuto?: Action;
  onPressRideDetails?: Action;
}

export interface InTransitProps {
  status: 'inTransit' | 'closeToDestination' | 'exitStation' | 'destinationReached';
  detailedLiveHeaderProps: DetailedLiveHeaderProps;
  miniBusTrackingProps?: MiniBusTrackingProps;
  nextLegProps?: NextLegProps;
  hasApplicablePasses?: boolean;
  onVerifyPass?: Action;
  onShowTicketPress?: Action;
  onPressExitStation?: Action;
  /**
   * Unlike the plain actions, this one returns a promise, so a view can wait for the end and has
   * to reckon with a rejection.
   */
  onCompleteJourney(): Promise<unknown>;
  onMarkLegComplete: Action;
  exitGateNo?: string;
  exitGateSide?: string;
  handleOnPressGoToNextTransit?: Action;
  isSingleMode?: boolean;
  rateTransitProps?: RateTransitProps;
  nextTransitInfo?: string;
}

/**
 * The platform fields follow whatever `buildPlatformProps` returns, so a change to its result
 * changes this type as well.
 */
export interface WaitingStationProps extends ReturnType<typeof buildPlatformProps> {
  onPressShowTicket?: Action;
  onPressShowTimetable: Action;
  onPressCheckIn: Action;
}

/** What the detail screen shows: a view in its sheet, over the map or over a scene. */
export type LiveJourneyViewData =
  | { viewMode: 'chooseRide'; backgroundMode: 'map'; chooseRideProps: ChooseRideProps }
  | { viewMode: 'preboarding'; backgroundMode: 'map' | 'inBusBackground'; preboardingProps: PreboardingProps }
  | {
      viewMode: 'waitingStation';
      backgroundMode: 'inStationBackground';
      waitingStationProps: WaitingStationProps;
    }
  | {
      viewMode: 'intransit';
      backgroundMode: 'map' | 'inTransitBackground';
      inTransitProps: InTransitProps;
      /**
       * Independent of `backgroundMode`: the type allows it over the map as well as over the
       * scene, so check for undefined rather than infer it from the background.
       */
      inStationZoneProps?: InStationZoneProps;
    };
