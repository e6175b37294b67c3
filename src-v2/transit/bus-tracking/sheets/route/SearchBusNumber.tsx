/*
 * Puts together the sheet of a tracked route and the pop-ups that open from it. It derives a model
 * from the props, asks the sheet rules which content, heights and footer suit that model, and
 * hands the answers to the heading, the cards and the rows. Local state covers just the open
 * pop-up and whether the banner has loaded. Choosing a bus, a stop or a ticket goes out through
 * props, and the chosen bus is read back from the options' `isSelected` flags.
 */
import { useState } from 'react';
import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { CityAdImage } from '@/offers/ads/city/CityAdImage';
import { useCityAdSource } from '@/offers/ads/city/city-ad-source';
import { trackingTexts as texts } from '../../../buses/tracking-texts';
import { deriveEndTripCardState, isRiding } from '../../model/trip-phase';
import { BusDetailSheet, BusRouteView } from '../pop-ups/BusDetailSheet';
import { SelectSourceBottomSheet } from '../pop-ups/SelectSourceBottomSheet';
import { BusesPending, SearchDestination, StopLine } from '../sheet-parts';
import type { RouteSheetProps } from '../sheet-props';
import { TrackingSheet } from '../TrackingSheet';
import { useBusTrackingModel } from '../tracking-context';
import { BusRowsContent } from './BusRowsContent';
import {
  AllBusesFutureMessage,
  BookedTripCard,
  GoesAwayNotice,
  PreviousTripBanner,
} from './booked-bus-cards';
import { RouteHeading } from './RouteHeading';
import { SimilarRoutesFooter } from './SimilarRoutesFooter';
import {
  bookedTripStartLine,
  busDetailContent,
  nextBusMessage,
  resolveBusSheetContent,
  resolveBusSheetSnapPoints,
  shouldShowSimilarRoutesFooter,
  similarRoutesFromOptions,
} from './sheet-rules';

type PopUp = 'stops' | 'routeView' | 'boardingStop';

/** The sheet of a tracked route. */
export function SearchBusNumber(props: RouteSheetProps) {
  const {
    busStopOptions: options,
    similarBusStopOptions: similarOptions,
    sourceStopCode,
    destinationStopName,
  } = props;
  const model = useBusTrackingModel(props.trackingModel);
  const [popUp, setPopUp] = useState<PopUp>();
  // Pop-ups open and close through here, so the parent hears whether the route view is showing.
  // Without an argument it closes the pop-up and reports false; calling `setPopUp` directly would
  // leave the parent with an outdated answer.
  const show = (next?: PopUp) => {
    setPopUp(next);
    props.onShowRouteViewChange(next === 'routeView');
  };

  const isBooked = model.trackingMode === 'PostBooking';
  // The route's own options come first, so they win if a bus is flagged in both lists. Undefined
  // when no option is selected.
  const selected = [...options, ...similarOptions].find(option => option.isSelected);
  const hasEndTripCard = deriveEndTripCardState(model, options).showEndTripCard;
  // The model is spread first, so that the fields named after it win over any of the same name.
  const content = resolveBusSheetContent({
    ...model,
    hasEndTripCard,
    currentRouteOptions: options,
    similarRouteOptions: similarOptions,
    selectedVehicle: selected,
  });
  const similarRoutes = similarRoutesFromOptions(similarOptions);
  const detail = busDetailContent(model, props.selectedVehicleId);
  const isMissed = props.busMissedState === 'missed';
  // True while the rider has to decide about the end of the trip or a missed bus. The booked card
  // then moves above the rows, and the stop line, the goes-away notice and the ad make way. A
  // `dismissed` miss no longer counts.
  const needsAnswer = hasEndTripCard || isMissed;
  // Built once and placed in one of two spots below: above the rows when an answer is needed,
  // otherwise under them. Without a booking it is false and neither spot shows anything.
  const bookedTripCard = isBooked && (
    <BookedTripCard
      model={model}
      hasEndTripCard={hasEndTripCard}
      busMissedState={props.busMissedState}
      mpDispatch={props.mpDispatch}
    />
  );
  // The picker leaves out the last stop, so a route with a single stop would open an empty list.
  const canChangeStop = !isBooked && !model.fromJourneyInfoScreen && model.routeStops.length > 1;

  function body() {
    // Options that are already at hand are shown even before the initial data is in; the pending
    // state is for an empty list only.
    if (!model.hasReceivedInitialData && options.length === 0)
      return <BusesPending error={model.serviceabilityError} />;
    // This check and the next also narrow `content` to the `busRows` kind, which the code after
    // them needs to read the show flags.
    if (content.kind === 'previousTripBanner')
      return <PreviousTripBanner startLine={bookedTripStartLine(model)} />;
    // The rules return this kind only when there is at least one current option, so `options[0]`
    // exists here.
    if (content.kind === 'allBusesFuture') {
      return (
        <AllBusesFutureMessage
          bookedBusOnAnotherTrip={model.bookedBusOnAnotherTrip}
          bookedTripStartLine={bookedTripStartLine(model)}
          busScheduleMessage={nextBusMessage(options[0], model)}
        />
      );
    }
    // A rider with a booking isn't sent to search for another destination. They go on to the rows,
    // where `NoBuses` is told whether a seat is booked.
    if (content.showNoBusesText && model.viewState === 'route_noLiveNoSchedule' && !isBooked) {
      return (
        <SearchDestination
          destinationName={model.resolvedStops.destinationName}
          onSearchDestinationPress={props.onSearchDestinationPress}
        />
      );
    }
    // A missing map of stop times counts as an empty one, so `hasStopTimings` is true only when at
    // least one stop has an entry.
    return (
      <BusRowsContent
        content={content}
        options={options}
        similarOptions={similarOptions}
        selected={selected}
        nearestStopName={destinationStopName}
        isRiding={isRiding(model)}
        isSeatBooked={isBooked && !!model.tripStartTime}
        hasStopTimings={Object.keys(detail.stopEtaByIndex ?? {}).length > 0}
        resetKey={`${model.routeCode} ${sourceStopCode}`}
        onBusPress={props.onBusSelect}
        onPressViewDetails={() => show('stops')}
      />
    );
  }

  const adSource = useCityAdSource('transitBanner', AD_VIEW_UNIT_IDS.BUS_TRACKING_SHEET_BANNER);
  const [isBannerLoaded, setIsBannerLoaded] = useState(false);
  // Also goes into the snap points, so the sheet makes room for the ad before its image has
  // loaded.
  const hasAd = adSource.isAvailable && !!selected && !needsAnswer;
  // The similar routes give way only to an ad that can be seen. An in-house ad counts at once, any
  // other after `onResolved` reports it, so the footer stays while a banner is loading.
  const isAdShown = hasAd && (adSource.hasInHouseAd || isBannerLoaded);

  return (
    <>
      <TrackingSheet
        testID="bus-route-sheet"
        snapPoints={resolveBusSheetSnapPoints({ hasSimilarRow: similarOptions.length > 0, hasAd })}
        footer={
          shouldShowSimilarRoutesFooter(similarRoutes.length, model, isAdShown) && (
            <SimilarRoutesFooter
              similarRoutes={similarRoutes}
              fromJourneyInfoScreen={model.fromJourneyInfoScreen}
              onSimilarRouteSelect={props.onSimilarRouteSelect}
            />
          )
        }
      >
        <RouteHeading
          model={model}
          selected={selected}
          onRoutePress={() => show('routeView')}
          onBookTicket={props.onBookTicket}
        />
        {needsAnswer ? bookedTripCard : <GoesAwayNotice model={model} />}
        {!!destinationStopName && !needsAnswer && (
          <StopLine
            testID="bus-boarding-stop"
            titleKey={isRiding(model) ? texts.BusGetOffAt : texts.BusBoardAt}
            name={destinationStopName}
            onPress={canChangeStop ? () => show('boardingStop') : undefined}
            onDirectionsPress={props.onDirectionsPress}
          />
        )}
        {body()}
        {!needsAnswer && bookedTripCard}
        <CityAdImage
          viewUnitId={AD_VIEW_UNIT_IDS.BUS_TRACKING_SHEET_BANNER}
          imageSource="transitBanner"
          additionalCondition={hasAd}
          testID="bus_tracking_transit_ad"
          eventName="bus_tracking_transit_ad_press"
          onResolved={setIsBannerLoaded}
        />
      </TrackingSheet>
      {popUp === 'stops' && <BusDetailSheet content={detail} onDismiss={() => show()} />}
      {popUp === 'routeView' && (
        <BusRouteView
          routeName={selected?.routeShortName ?? model.routeShortName}
          content={detail}
          onDismiss={() => show()}
        />
      )}
      {popUp === 'boardingStop' && (
        <SelectSourceBottomSheet
          titleKey={texts.BusChooseBoardingStop}
          stops={model.routeStops.slice(0, -1)}
          selectedCode={sourceStopCode}
          onClose={stop => {
            // The pop-up closes whether or not a stop was chosen. Closing it without a choice
            // leaves the source stop as it was.
            show();
            if (stop) props.onSourceStopSelect(stop.stopCode, stop.stopName);
          }}
        />
      )}
    </>
  );
}
