import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectFareProductType, selectPickupTime } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { useMinute } from '@/app/time/use-each-second';
import { SearchedPlacesHeader } from '../header/SearchedPlacesHeader';
import { selectIsBeingBooked } from '../record/search-selectors';
import { PickupDateTimeSheet } from './PickupDateTimeSheet';
import { scheduleFor } from './schedule-for';
import { useSchedulePicker } from './use-schedule-picker';

/** Fares depend on the time, so another one is a new search, also from "gate or queue". */
function searchAnew() {
  dispatch(sessionActions.setRetrySearch(true));
  gotoStage(BottomSheetStage.ChooseRide, 'pickup_time_changed');
}

/** The trip's ends and its time over the map, while its ride is chosen. */
export function TripHeader() {
  const picker = useSchedulePicker();
  const pickupTime = useAppSelector(selectPickupTime);
  const now = useMinute();
  // Rentals and trips out of town get their times on screens of their own.
  const isPlainRide = useAppSelector(selectFareProductType) === null;
  const isBooking = useAppSelector(selectIsBeingBooked);
  if (!picker.isSchedulable || !isPlainRide) return <SearchedPlacesHeader />;
  return (
    <>
      <SearchedPlacesHeader
        schedule={scheduleFor(pickupTime, now)}
        onPickTime={isBooking ? undefined : picker.openPicker}
      />
      <PickupDateTimeSheet
        dateTime={picker.pickupDate}
        setDateTime={time => {
          picker.setScheduledTime(time);
          searchAnew();
        }}
        minPossibleDate={picker.minPossibleDate}
        maxPossibleDate={picker.maxPossibleDate}
        minLeadMinutes={picker.minLeadMinutes}
        onReset={
          picker.isScheduled
            ? () => {
                picker.handleReset();
                searchAnew();
              }
            : undefined
        }
        dateTimePickerBottomSheetModalRef={picker.dateTimePickerBottomSheetModalRef}
      />
    </>
  );
}
