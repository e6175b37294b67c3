/*
 * Lays out one planned journey in a frame that also gets the map data: option chips first, then
 * the legs, with the payment area in the footer. `journey` and `hasFailed` decide what appears: a
 * journey brings its legs and footer, and without one there is either a skeleton or a failure with
 * a retry. The rider's actions leave through `mpDispatch`, and their results come back as new
 * props. The timetables requested here serve only the arrival time, which the chips and the footer
 * share as one function.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { serverNow } from '@/app/time/each-second';
import { LoadFailure } from '@/design/screen/LoadedContent';
import { useTheme } from '@/design/theme/theme';
import { InAppUpiBanner } from '@/payments/upi/InAppUpiBanner';
import type { JourneyDispatch } from '../journey/changes/journey-action';
import { arrivalOf } from '../journey/journey-schedule';
import type { JourneyEnds } from '../journey/journey-search';
import { legInfoToTimetableRequests, useTimetables } from '../timetable/use-timetables';
import { JourneyLegsList } from './cells/JourneyLegsList';
import type { JourneyMapData } from './map/journey-map-data';
import { ClosedLinesNotice } from './view/ClosedLinesNotice';
import { JourneyFooter, LoadingFooter } from './view/JourneyFooter';
import { JourneyFrame } from './view/JourneyFrame';
import { JourneyOptionChips } from './view/JourneyOptionChips';
import { SkeletonLoader } from './view/SkeletonLoader';

interface JourneyViewProps {
  ends: JourneyEnds;
  options?: readonly JourneyData[];
  /** The chosen option, and its legs once they have come. */
  journeyId?: string;
  journey?: JourneyInfoResp;
  hasFailed: boolean;
  error: unknown;
  /** False for the journeys of a ride search, which other preferences wouldn't change. */
  canSearchAgain: boolean;
  journeyMapData: JourneyMapData;
  loadingDataForLeg?: number;
  /** The legs are there, but some fares are still to come. */
  isAwaitingFares: boolean;
  skippedLegOrders: Readonly<Record<number, boolean>>;
  mpDispatch: JourneyDispatch;
  hasTicketsToBuy: boolean;
  paymentArea: ReactNode;
  /** What the rider has to know of the search. */
  notice?: ReactNode;
}

export function JourneyView({
  ends,
  options,
  journeyId,
  journey,
  hasFailed,
  error,
  canSearchAgain,
  hasTicketsToBuy,
  paymentArea,
  notice,
  ...legs
}: JourneyViewProps) {
  // `legs` gathers every prop the signature doesn't name, and is spread into the legs list further
  // down. A prop added to the interface but not destructured above therefore reaches that list
  // too.
  const { mpDispatch, journeyMapData, skippedLegOrders, isAwaitingFares } = legs;
  const theme = useTheme();
  const { legTimetables } = useTimetables(legInfoToTimetableRequests(journey?.legs));
  // Kept as a function so that each call reads the server's clock afresh. Without a journey it
  // gives NaN, which the callers have to expect.
  const arrivesAt = () =>
    journey ? arrivalOf(journey, legTimetables, serverNow(), skippedLegOrders) : Number.NaN;
  // A journey takes precedence over a failure: if both are set, its footer stays. After a failure
  // without a journey this is `false`, so the frame gets no footer content.
  const footer = journey ? (
    <JourneyFooter
      journey={journey}
      arrivesAt={arrivesAt}
      skippedLegOrders={skippedLegOrders}
      isAwaitingFares={isAwaitingFares}
      mpDispatch={mpDispatch}
    >
      {paymentArea}
    </JourneyFooter>
  ) : (
    !hasFailed && <LoadingFooter />
  );
  // Known options keep their chips even when loading the legs has failed, so another option can
  // still be chosen beside the retry. The chips go only when the failure left no options at all.
  return (
    <JourneyFrame
      testID="journey-details"
      ends={ends}
      mapData={journeyMapData}
      hasPreferences={canSearchAgain}
      mpDispatch={mpDispatch}
      footer={footer}
    >
      {(options || !hasFailed) && (
        <JourneyOptionChips
          options={options}
          journeyId={journeyId}
          journey={journey}
          arrivesAt={arrivesAt}
          mpDispatch={mpDispatch}
        />
      )}
      <View style={theme.style('grow gap-4 px-4')}>
        {journey && <ClosedLinesNotice />}
        {journey && notice}
        {journey && (
          <>
            <JourneyLegsList legs={journey.legs} {...legs} />
            <InAppUpiBanner isEligible={hasTicketsToBuy} screen="journey_info" />
          </>
        )}
        {!journey &&
          (hasFailed ? (
            <LoadFailure error={error} onRetry={() => mpDispatch({ type: 'RETRY' })} />
          ) : (
            <SkeletonLoader />
          ))}
      </View>
    </JourneyFrame>
  );
}
