/*
 * Joins the boarding view in the store, kept by `otp`, with local state for the chosen route code
 * and section, and returns one object to show and one dispatcher to act with. Switching direction
 * takes one of two paths: a ride opened by route name swaps the route code, and the new route
 * loads, while a bus found by its code moves between routes that it already has. Effects pass on a
 * position that comes late, turn the route round at its last stop and forget the ride when the
 * screen goes.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { logEvent } from '@/app/analytics/log-event';
import { events } from '@/app/analytics/telemetry/boot/boot-events';
import { goBack, popTo } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { forgetSearch } from '@/app/session/booking-flow-actions';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { getCachedRecentBookings } from '../../../booking/recents/recent-bookings';
import { selectBoardingView, useBoardingView } from '../../../bus-boarding/code/boarding-view';
import { busOtpActions } from '../../../bus-boarding/code/bus-otp-slice';
import type { StationSection } from '../../../bus-boarding/station-sections';
import { usePublicTransportUtils } from '../../../network/use-public-transport-utils';
import { frequentSection } from '../../picker/frequent-destinations';
import { sectionKey } from '../../picker/station-list';
import { oneRouteTexts as texts } from '../one-route-texts';
import { useFrfsRouteDataForBusOtp } from '../use-frfs-route-data-for-bus-otp';

const ABOVE_THE_STOPS = { tone: 'info', durationMs: 2000, spannerType: 'top' } as const;
const SCREEN_TIME = 'VR_BUS_OTP_PICK_SOURCE_DEST_SCREEN_TIME';

export type PickStopsAction =
  | { type: 'SELECT_SOURCE'; station: TransportStation }
  | { type: 'SELECT_DESTINATION'; station: TransportStation; section: StationSection }
  | { type: 'SELECT_ROUTE'; index: number }
  | { type: 'SWITCH_ROUTE' }
  | { type: 'EDIT_BUS' }
  | { type: 'UNSET_SOURCE_DESTINATION' };

/**
 * The route of a bus found by its code, or of one chosen by name, and the two
 * stops between which the rider goes.
 */
export function usePickStops({ otp, routeCode }: ScreenProps<'busOTPViaTicketBookingFlow'>) {
  // Starts with the route of the params and moves on when the rider switches direction. Later
  // params don't reach it, so PickSourceDestinationFlow remounts the picker through its key when
  // they change.
  const [chosenRouteCode, setChosenRouteCode] = useState(routeCode);
  const loading = useFrfsRouteDataForBusOtp({ routeCode: chosenRouteCode, otp });
  const { getRouteByCode } = usePublicTransportUtils();
  const view = useBoardingView(otp);
  const { routes, currentRouteIndex, detectedRoute, sourceStation, destinationStopsList } = view;
  // Tests the param and not the state, because only a ride opened by route name switches by code.
  // For a bus found by its code this stays undefined.
  const reverseRoute = routeCode ? getRouteByCode(chosenRouteCode)?.reverseRoute : undefined;
  const [selectedSectionKey, setSelectedSectionKey] = useState<string>();

  const position = useAppSelector(selectCurrentLocationCoords);
  // Keeps the position of the first render, so that the effect below acts only on one that has
  // come since.
  const [positionAtStart] = useState(position);
  useEffect(() => {
    // Indoors, the phone finds the rider only after the look-up of the bus has given up. A
    // boarding stop that is set stays.
    if (position?.coords && position !== positionAtStart && !sourceStation)
      dispatch(busOtpActions.setRiderPosition({ otp, payload: fromLatLng(position.coords) }));
  }, [position, positionAtStart, sourceStation, otp]);

  useEffect(() => events.start(SCREEN_TIME, Date.now()), []);
  // The dispatch is the clean-up and not the effect: it runs on unmount or when `otp` changes, so
  // it also covers a screen that is left without a press on close.
  useEffect(() => () => void dispatch(busOtpActions.forgetRide(otp)), [otp]);

  function handleSwitchRoute() {
    if (reverseRoute) setChosenRouteCode(reverseRoute);
    else dispatch(busOtpActions.switchRouteIndex(otp));
    // The destination was chosen for the old direction, so it goes on both paths.
    dispatch(busOtpActions.updateDestinationStation({ otp, payload: undefined }));
  }

  /** Shows another route of the bus, and tells the rider when that has changed their boarding stop. */
  function showRoute(index: number) {
    // Read from the store and not from `view`, which belongs to the last render and would show the
    // same stop before and after the dispatch.
    const before = selectBoardingView(store.getState(), otp).sourceStation?.code;
    dispatch(busOtpActions.selectRouteByIndex({ otp, payload: index }));
    const now = selectBoardingView(store.getState(), otp).sourceStation?.code;
    if (now && before && now !== before) showToast(texts.SourceStopChanged, ABOVE_THE_STOPS);
  }

  // Isn't set back while the screen is mounted, so the route turns by itself at most once. A rider
  // who then picks the last stop again keeps the route they see.
  const hasSwitched = useRef(false);
  // On a route A, B, C with the rider at C, the list of destinations holds just C. A route with no
  // other direction stays out, as there would be nothing to switch to.
  const isAtLastStop =
    (routes.length > 1 || !!reverseRoute) &&
    destinationStopsList.length === 1 &&
    destinationStopsList[0]?.code === sourceStation?.code;
  // As an effect event it sees the values of the latest render, while the effect below depends on
  // `isAtLastStop` alone.
  const turnRound = useEffectEvent(() => {
    if (hasSwitched.current) return;
    hasSwitched.current = true;
    handleSwitchRoute();
    // The chosen stop belongs to the old direction, so the boarding stop is settled anew for the
    // way back.
    dispatch(busOtpActions.updateSourceStation({ otp, payload: undefined }));
    showToast(texts.DestinationStopRouteSwitched, ABOVE_THE_STOPS);
  });
  useEffect(() => {
    if (isAtLastStop) turnRound();
  }, [isAtLastStop]);

  const frequent = frequentSection(getCachedRecentBookings('BUS'), sourceStation, destinationStopsList);

  function handleSourceSelect(station: TransportStation) {
    if (station.code === sourceStation?.code) return;
    // Only tells the rider. There is no return here, so the new boarding stop is still set.
    if (station.code === view.destinationStation?.code)
      showToast(texts.SourceAndDestinationCannotBeSame, { durationMs: 1500 });
    dispatch(busOtpActions.updateSourceStation({ otp, payload: station }));
    forgetSearch();
  }

  function handleDestinationSelectWithRouteUpdate(station: TransportStation, section: StationSection) {
    const { name: stopName, code: stopCode } = station;
    if (section.type === 'FrequentlyVisitedDestinations')
      logEvent('VR_BUS_OTP_FREQUENTLY_VISITED_DEST_SELECTED', { stopName, stopCode, otp });
    // Gives -1 for a section whose route this bus doesn't have, and then the shown route stays.
    const index = routes.findIndex(route => route.code === section.routeCode);
    if (index >= 0 && index !== currentRouteIndex) showRoute(index);
    setSelectedSectionKey(sectionKey(section));
    // Comes after showRoute, so that the stop is stored when its own route is already the selected
    // one.
    dispatch(busOtpActions.updateDestinationStation({ otp, payload: station }));
  }

  function mpDispatch(action: PickStopsAction) {
    switch (action.type) {
      case 'SELECT_SOURCE':
        return handleSourceSelect(action.station);
      case 'SELECT_DESTINATION':
        return handleDestinationSelectWithRouteUpdate(action.station, action.section);
      case 'SELECT_ROUTE':
        return showRoute(action.index);
      case 'SWITCH_ROUTE':
        return handleSwitchRoute();
      case 'EDIT_BUS':
        popTo('singleModeSearch', { bookingType: 'Bus', fallbackView: true, otp });
        return events.end(SCREEN_TIME, Date.now());
      case 'UNSET_SOURCE_DESTINATION':
        logEvent('VR_USER_QUIT_JOURNEY_INFO_PAGE');
        goBack();
        dispatch(busOtpActions.resetState());
        dispatch(sessionActions.setHideLoader(false));
        forgetSearch();
        return void dispatch(
          sessionActions.setSearchedSource(store.getState().session.currentLocation, true),
        );
    }
  }

  const current = detectedRoute?.code;
  // Frequent stops come first, then the shown route, then the others in their old order. With
  // routes X, Y, Z and Y shown, that is Y, X, Z.
  const sections = [
    ...frequent,
    ...view.filteredRouteSections.filter(section => section.routeCode === current),
    ...view.filteredRouteSections.filter(section => section.routeCode !== current),
  ];
  // A bus that was found by its code goes towards the end of its first route.
  // Another one may run the same way.
  const [ridden] = routes;
  const ahead =
    view.filteredRouteSections.find(section => section.routeCode === ridden?.code)?.stations ?? [];
  // Stops A, B, C, D with boarding at C give index 2 and so A and B as passed. If the boarding
  // stop isn't found, -1 is raised to 0 and nothing counts as passed.
  const boardsAt = view.sortedStations.findIndex(({ code }) => code === sourceStation?.code);
  const passed = view.sortedStations.slice(0, Math.max(boardsAt, 0)).map(({ name }) => name);
  // The reverse link settles it if there is one. Otherwise a stop that the bus still has ahead and
  // the shown route has already passed gives it away. On A to D, boarded at B, the bus has D
  // ahead, and the way back has passed D. A line that runs the same way has passed only A, so
  // nothing matches.
  const isOpposite = ridden?.reverseRoute === current || ahead.some(({ name }) => passed.includes(name));
  // Index 0 is the route that the bus itself runs, so only a later one can go against it. A ride
  // opened by route name has no bus to compare with.
  const goesTheOtherWay = !!otp && !routeCode && currentRouteIndex > 0 && isOpposite;
  return {
    ...view,
    sections,
    selectedSectionKey,
    /**
     * Where the bus goes, for a rider who has chosen a stop in the other direction.
     * At its last stop it turns round.
     */
    wrongBusTowards: goesTheOtherWay && ahead.length > 1 ? ahead.at(-1)?.name : undefined,
    loading,
    // Three routes or more aren't just two directions, so the rider picks one from a list.
    canSwitch: !!reverseRoute || routes.length === 2,
    mpDispatch,
  };
}
