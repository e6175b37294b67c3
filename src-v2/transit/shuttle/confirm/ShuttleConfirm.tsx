/*
 * Puts the confirmation together: a map, a sheet with the trip's details over it, and a footer
 * pinned to the bottom. One selection, made from the route's params, feeds all three, so they show
 * the same trip. When buying, the screen searches for quotes and hands them to the payment flow;
 * when rescheduling, it leaves out the search and moves the booked ride instead. The measured
 * heights of the sheet and the footer meet in the layout, whose lowest snap point tells the map
 * how much of it is covered.
 */
import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { HardwareBackpressHandler } from '@/app/back-press/HardwareBackpressHandler';
import { goBack } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useAppSelector } from '@/app/store/hooks';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useTheme } from '@/design/theme/theme';
import { MapProvider } from '@/maps/MapProvider';
import { useStartingPoint } from '../../bus-tracking/map/use-starting-point';
import { useHeldPassengers } from '../../legs/passengers/use-frfs-category-selection';
import { FrfsPaymentFlow } from '../../single-tickets/payment/FrfsPaymentFlow';
import { fittingQuote } from '../../single-tickets/payment/quote-choice';
import { useFrfsSearchAndPolling } from '../../single-tickets/payment/use-frfs-search-and-polling';
import { RescheduleStatusScreen } from '../../single-tickets/reschedule/RescheduleStatusScreen';
import { useRescheduledRide } from '../reschedule-mode';
import { selectShuttleBooking } from '../shuttle-slice';
import { ShuttleRouteHeader } from '../trips/ShuttleRouteHeader';
import { ConfirmDestinationHeader } from './ConfirmDestinationHeader';
import { ShuttlePassedFooter, ShuttleRescheduleFooter } from './ConfirmFooter';
import { ConfirmSheet } from './ConfirmSheet';
import { ShuttleConfirmMap } from './ShuttleConfirmMap';
import { ShuttleTripCarousel } from './ShuttleTripCarousel';
import { ShuttleTripSummary } from './ShuttleTripSummary';
import { StopPointSection } from './StopPointSection';
import { useShuttleSheetLayout } from './sheet-layout';
import { useShuttleConfirmSelection } from './use-shuttle-confirm-selection';
import { useShuttleReschedule } from './use-shuttle-reschedule';

/** Chromium leaves out the map under an opaque footer, and the wrong part of it without a graphics card. */
const ALMOST_OPAQUE = 0.999;

/** The last look at a trip, before it is paid for or before a booked ride moves to it. */
export function ShuttleConfirm(params: ScreenProps<'shuttleConfirm'>) {
  const theme = useTheme();
  const { height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  // The position is the distance of the sheet's upper edge from the top. Starting at the window's
  // height means that the sheet counts as out of view until it reports its own place.
  const [position, index] = [useSharedValue(height), useSharedValue(0)];
  // Set by the payment flow through onConfirmingChange. It reaches the selection and locks the
  // carousel, so that the rider can't change the trip in the middle of a payment.
  const [isBuying, setIsBuying] = useState(false);
  const heldPassengers = useHeldPassengers();
  const layout = useShuttleSheetLayout(height, bottom);
  const places = useAppSelector(selectShuttleBooking);
  // A trip between two stops has no walks, so both places stay undefined here, even when the store
  // still holds some. The map then leaves out the pins and the lines on foot.
  const { source, destination } = params.isBetweenStops ? {} : places;
  const startingPoint = useStartingPoint();

  const rescheduled = useRescheduledRide();
  const { isRescheduleMode, booked } = rescheduled;
  // The order of these three hooks is fixed by what they need: the selection takes the booked
  // ride, and the reschedule takes both the ride and the selected trip.
  const trip = useShuttleConfirmSelection(params, { isBuying, booked });
  const reschedule = useShuttleReschedule(rescheduled, trip);
  const { displaySourceName: sourceName, displayDestinationName: destinationName } = trip;
  // The search, the choice of the quote and the payment flow all use this one object, so the price
  // shown belongs to the ride being paid for. It follows the selected trip, and a trip with
  // another route or other stops changes it.
  const ride = {
    fromStationCode: trip.sourceStopCode,
    toStationCode: trip.destinationStopCode,
    vehicleType: 'BUS',
    serviceTier: params.serviceTier,
    routeCode: trip.routeCode,
  } as const;
  // A hook can't be called conditionally, so reschedule mode switches the search off through its
  // enabled flag.
  const search = useFrfsSearchAndPolling({ ...ride, enabled: !isRescheduleMode });
  // Used for the price in the summary only. The payment flow gets the whole list of quotes.
  const quote = fittingQuote(search.quotes, ride);
  // The first snap point is the lowest one. If it isn't a number, the map reckons with 0.66 of the
  // window instead, which is 528 for a height of 800.
  const [low] = layout.snapPoints;
  const isLocked = isBuying || reschedule.isSubmitting;

  // Chooses one of three footers, and the order of the checks matters. Whether the trip can be
  // taken at all is asked first, in both modes, so that neither a payment nor a reschedule is
  // offered for one that can't.
  const footer = () => {
    // The ride that is already booked belongs here too, as there is nothing to move it to. The
    // spread brings along hasOtherTrips and onSeeOtherTrips.
    if (trip.isSelectedPassed || trip.isSoldOut || trip.insufficientSeats || trip.isBookedTrip)
      return <ShuttlePassedFooter {...trip} onBack={goBack} />;
    if (isRescheduleMode)
      return (
        <ShuttleRescheduleFooter isSubmitting={reschedule.isSubmitting} onConfirm={reschedule.onConfirm} />
      );
    return (
      <FrfsPaymentFlow
        {...ride}
        tripId={trip.selectedTripId}
        maxTotalTickets={trip.maxTotalTickets}
        quotes={search.quotes}
        isSearchLoading={search.isLoading}
        observingFailures={search.observingFailures}
        refetchSearch={search.refetch}
        renewQuotes={search.renew}
        heldPassengers={heldPassengers}
        frfsPaymentCallbacks={{ onConfirmingChange: setIsBuying }}
      />
    );
  };

  return (
    <HardwareBackpressHandler>
      <View testID="shuttle-confirm" style={theme.style('flex-1 overflow-hidden')}>
        <MapProvider
          mapId="shuttleConfirmMap"
          initialCoordinate={startingPoint}
          showsNativeUserLocation={false}
        >
          <ShuttleConfirmMap
            trip={trip}
            source={source}
            destination={destination}
            coveredHeight={typeof low === 'number' ? low : height * 0.66}
            sheetAnimatedPosition={position}
            sheetAnimatedIndex={index}
          />
          <ConfirmSheet
            layout={layout}
            position={position}
            index={index}
            top={
              <>
                <ShuttleRouteHeader
                  sourceName={sourceName}
                  destinationName={destinationName}
                  onBack={goBack}
                />
                <ConfirmDestinationHeader destinationName={destinationName} />
                <ShuttleTripCarousel
                  dayTrips={trip.carouselTrips}
                  selectedId={trip.selectedId}
                  onSelectTrip={trip.onSelectTrip}
                  isLocked={isLocked}
                />
                <ShuttleTripSummary
                  trip={trip}
                  showPrice={!isRescheduleMode}
                  footerFare={quote?.priceWithCurrency?.amount}
                  footerLoading={!isRescheduleMode && search.isLoading}
                />
              </>
            }
          >
            <StopPointSection trip={trip} source={source} destination={destination} />
          </ConfirmSheet>
          <View
            style={[theme.style('absolute bottom-0 left-0 right-0'), { opacity: ALMOST_OPAQUE }]}
            onLayout={({ nativeEvent }) => layout.onFooterLayout(nativeEvent.layout.height)}
          >
            {footer()}
          </View>
        </MapProvider>
      </View>
      <RescheduleStatusScreen
        status={reschedule.rescheduleStatus}
        errorMessage={reschedule.rescheduleErrorMessage}
        onExit={reschedule.onExitToTicket}
      />
    </HardwareBackpressHandler>
  );
}
