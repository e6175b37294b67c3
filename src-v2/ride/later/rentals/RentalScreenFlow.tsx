/*
 * Holds the state of the rental screen and hands the finished choice to the home screen. Pickup,
 * time and the open search live here, while the drop and the rental's length are read from the
 * session. A time is checked against the rider's other plans when it is picked and again on
 * continuing. Continuing then writes the pickup, stage, product and time to the session and
 * navigates home.
 */
import { useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { watchPlace } from '@/app/routes/watch-place';
import { gotoStage } from '@/app/session/goto-stage';
import type { LocationObject } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import {
  selectCurrentLocation,
  selectSearchedSource,
  selectSearchedStops,
} from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectAppConfig } from '@/config/selectors';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { isPickupOfRider } from '@/places/search/steps/pickup-of-rider';
import { placeProperties } from '../../search/flow/search-events';
import { LocationType } from '../../search/rentals/location-type';
import { setPlace } from '../../search/rentals/rental-choice';
import { pickupWindow } from '../../search/time/pickup-window';
import { useFreeTime } from '../overlap/use-free-time';
import { RentalScreenView } from './RentalScreenView';

/**
 * A missing time, one that has passed and one that can't be parsed all give undefined; an invalid
 * date has the time NaN, which is never greater than now.
 */
function timeAhead(time?: string) {
  const date = time ? new Date(time) : undefined;
  return date && date.getTime() > serverNow() ? date : undefined;
}

/** The pickup of a rental that the rider comes back to; none while it is just where they are. */
function pickupChosenBefore() {
  // Read once from the store and not subscribed to, because it only provides the first value of
  // `chosenPickup`.
  const { session } = store.getState();
  return isPickupOfRider(session) ? null : session.searchedSource;
}

/** Where an hourly rental is put together. The home sheet goes on with its pickup. */
export function RentalScreenFlow({ pickupTime }: ScreenProps<'rentalsScreen'>) {
  const searchedSource = useAppSelector(selectSearchedSource);
  const source = useAppSelector(selectCurrentLocation);
  // Home lies beneath, and moves the session's pickup along with the rider.
  const [chosenPickup, setChosenPickup] = useState(pickupChosenBefore);
  // The rider's own choice comes first, then the session's pickup, then the current location.
  const pickup = chosenPickup ?? searchedSource ?? source;
  const [drop = null] = useAppSelector(selectSearchedStops);
  const rule = useAppSelector(selectAppConfig).uiConfig.scheduleRideConfig.rental;
  // The window is counted from this moment and not from each render, so its limits hold still
  // while the rider picks. `openPicker` renews it.
  const [openedAt, setOpenedAt] = useState(serverNow);
  const [chosenTime, setChosenTime] = useState(() => timeAhead(pickupTime));
  const [searching, setSearching] = useState<LocationType>();
  const { dateTimePickerBottomSheetModalRef } = useRefsContext();
  const { isFree, notice } = useFreeTime();
  const range = pickupWindow(openedAt, rule);
  // Undefined means a ride now. Where rentals must be scheduled, the earliest time stands in until
  // the rider picks one.
  const pickupDate = chosenTime ?? (rule.scheduleOnly ? range.earliest : undefined);

  const openPicker = () => {
    setOpenedAt(serverNow());
    dateTimePickerBottomSheetModalRef.current?.present();
  };
  // Read from the store at the moment of the call, so a length changed just before still counts.
  // Seconds become milliseconds: 4 hours are 14400 * 1000.
  const awayMs = () => store.getState().session.rentalDuration * 1000;
  const handleDateChange = async (time: Date) => {
    // A time that isn't free is dropped and the earlier choice stays.
    if (await isFree({ pickup: time, awayMs: awayMs() })) setChosenTime(time);
  };
  const onClickContinue = async () => {
    // Taken before the first await, so that the check further down can tell whether the rider left
    // the screen meanwhile.
    const isStillThere = watchPlace();
    // The pickup time has passed, so the rider has to choose another one.
    if (pickupDate && pickupDate.getTime() <= serverNow()) return openPicker();
    // Asked again because the rental's length may have changed since the time was picked.
    if (pickupDate && !(await isFree({ pickup: pickupDate, awayMs: awayMs() }))) return;
    if (!isStillThere()) return;
    logEvent('USER_ENTERED_LOCATION_PICKUP_DROP_RENTAL', {
      ...placeProperties('source', pickup),
      ...(drop && placeProperties('destination', drop)),
    });
    // Skipped when the session already holds this pickup. The second argument is true when the
    // rider chose none and the current location was used.
    if (pickup !== searchedSource) dispatch(sessionActions.setSearchedSource(pickup, !chosenPickup));
    dispatch(sessionActions.setIsPickup(true));
    gotoStage(BottomSheetStage.ConfirmPickup, 'rentals_onClickContinue');
    navigate('homeTab_homeScreen');
    dispatch(sessionActions.setFareProductType('RENTAL'));
    // Without a time the old one has to be cleared, or a ride now would keep the time of an
    // earlier choice.
    dispatch(
      pickupDate ? sessionActions.setPickupTime(pickupDate.toISOString()) : sessionActions.clearPickupTime(),
    );
    dispatch(sessionActions.setGoBackToRental(true));
    if (!drop) dispatch(sessionActions.updateSearchedStop({ index: 0, location: null }));
  };
  const onSearchCardClick = (place: LocationObject) => {
    if (searching) setPlace(searching, place);
    // The pickup is also kept here, since `chosenPickup` outranks the session's and the row would
    // otherwise go on showing the old one.
    if (searching === LocationType.Source) setChosenPickup(place);
    setSearching(undefined);
  };
  return (
    <RentalScreenView
      pickup={pickup}
      drop={drop}
      time={chosenTime}
      range={range}
      minLeadMinutes={rule.minLeadMinutes}
      mustSchedule={rule.scheduleOnly}
      searching={searching}
      onOpenSearch={setSearching}
      onCloseSearch={() => setSearching(undefined)}
      onSearchCardClick={onSearchCardClick}
      onRemoveDrop={() => setPlace(LocationType.Destination, null)}
      onOpenPicker={openPicker}
      handleDateChange={handleDateChange}
      onResetTime={() => {
        // With no time chosen, `pickupDate` falls back to its default above.
        setChosenTime(undefined);
        dateTimePickerBottomSheetModalRef.current?.dismiss();
      }}
      onClickContinue={onClickContinue}
      notice={notice}
    />
  );
}
