/*
 * Fills the frame that journeys use with a single ride: fare and time go to the frame, the footer
 * is passed through, and the body shows the state of the search or the ride's card. Skeleton,
 * failure and card are separate conditions, so a leg that is already known stays in view next to
 * the skeleton.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { StateView } from '@/design/screen/StateView';
import { useTheme } from '@/design/theme/theme';
import { InAppUpiBanner } from '@/payments/upi/InAppUpiBanner';
import { directTexts as texts } from '../../single-tickets/direct-texts';
import type { JourneyMapData } from '../map/journey-map-data';
import { JourneyFrame } from '../view/JourneyFrame';
import { SkeletonLoader } from '../view/SkeletonLoader';
import { VelkaTransitHeader } from '../view/SourceDestinationCard';
import { rideCards } from './RideCards';
import type { SingleMode } from './use-single-mode-flow';

/** One ride on the map, its card, and what its ticket is good for. */
export function DirectBookingUI({
  ride,
  mapData,
  footer,
}: {
  ride: SingleMode;
  mapData: JourneyMapData;
  footer: ReactNode;
}) {
  const theme = useTheme();
  // The leg may be missing. Fare and time are then undefined, and showFare holds only while the
  // search loads. Seconds become rounded minutes: 1530 / 60 is 25.5 and shows as 26.
  const { leg, search, mpDispatch } = ride;
  // Needs a capital letter to be used as a JSX tag below.
  const RideCard = rideCards[ride.codes.vehicleType];
  return (
    <JourneyFrame
      testID="direct-booking"
      ends={ride.ends}
      sums={{
        showFare: !!leg || search.isLoading,
        fare: leg?.estimatedMinFare?.amount,
        time: leg?.estimatedDuration && Math.round(leg.estimatedDuration / 60),
      }}
      mapData={mapData}
      hasPreferences={false}
      mpDispatch={mpDispatch}
      footer={footer}
    >
      <View style={theme.style('grow gap-4 px-4')}>
        <VelkaTransitHeader />
        {search.isLoading && <SkeletonLoader />}
        {search.observingFailures && (
          <StateView
            isFailure
            icon="ticket"
            titleKey={texts.NoFaresForRide}
            descriptionKey={texts.NoFaresForRideDetail}
          />
        )}
        {leg && (
          <>
            <RideCard ride={ride} leg={leg} mapData={mapData} />
            <InAppUpiBanner isEligible screen="journey_info" />
          </>
        )}
      </View>
    </JourneyFrame>
  );
}
