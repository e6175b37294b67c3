/*
 * Lets the rider set pickup and return for a trip to another city, and checks the trip before
 * fares are searched. Choices are kept in the session, and until there are any, the times come
 * from the earlier search. A time from the picker passes the check for overlapping rides before it
 * is kept. Viewing fares checks the whole trip again, because time has gone on and the driving
 * time may have arrived since, and then writes it to the session's search fields.
 */
import { useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { navigate } from '@/app/routes/navigate';
import { watchPlace } from '@/app/routes/watch-place';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import {
  selectDropTime,
  selectFareProductType,
  selectSearchedSource,
  selectSearchedStops,
  selectTripOutOfTown,
} from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import type { TripOutOfTown } from '@/app/session/session-state';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectAppConfig } from '@/config/selectors';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { clampTo, type LeadRule, pickupWindow, returnWindow } from '../../search/time/pickup-window';
import { selectTimeAhead } from '../../search/time/use-schedule-ride';
import { useFreeTime } from '../overlap/use-free-time';
import { IntercityView } from './IntercityView';
import type { TripKind } from './TripKindToggle';
import { awayMs, canReturn, isReturnPossible, rideMs, type TripTimes, withPickup } from './trip-times';
import { useDrivingTime } from './use-driving-time';

/** Hands the trip to the ride search. */
function viewFares(times: TripTimes, drivingMs: number) {
  const { pickup, back } = times;
  logEvent('USER_CLICKED_VIEW_FARES_INTERCITY', { is_round_trip: !!back });
  dispatch(sessionActions.setFareProductType('INTERCITY'));
  // Clears both times, since the return of an earlier round trip may still be set.
  dispatch(sessionActions.clearScheduledTripTimes());
  // A ride for now leaves the pickup time cleared, which `timesSoFar` reads back as 'now'.
  if (pickup !== 'now') dispatch(sessionActions.setPickupTime(pickup.toISOString()));
  if (back) dispatch(sessionActions.setDropTime(back.toISOString()));
  // The session takes whole seconds: 9,000,400 ms becomes 9000.
  dispatch(sessionActions.setRideDuration(Math.round(rideMs(times, drivingMs) / 1000)));
  gotoStage(BottomSheetStage.ChooseRide, 'intercty_detls_onViewFares');
  navigate('homeTab_homeScreen');
}

/**
 * What the rider has chosen already: in the search, or here before they came back from the fares. Where such
 * a trip can't begin at once, a time from within the city may be too soon for it.
 */
function timesSoFar(rule: LeadRule & { scheduleOnly: boolean }): TripTimes {
  const state = store.getState();
  const time = selectTimeAhead(state);
  const isOfSuchTrip = selectFareProductType(state) === 'INTERCITY';
  // A drop time counts only if the last search was for such a trip; otherwise the rider never
  // chose a return here.
  const dropTime = isOfSuchTrip ? selectDropTime(state) : null;
  const back = dropTime ? new Date(dropTime) : undefined;
  if (!time) return { pickup: 'now', back };
  const pickup = new Date(time);
  // A time chosen for an intercity trip stays as it is, even if it has passed by now.
  // `onViewFares` catches that.
  const mayBeTooSoon = rule.scheduleOnly && !isOfSuchTrip;
  return { pickup: mayBeTooSoon ? clampTo(pickupWindow(serverNow(), rule), pickup) : pickup, back };
}

/** The phone may end the app while the rider is putting the trip together. */
function keepChosen(isRoundTrip: boolean, { pickup, back }: TripTimes) {
  // Null stands for 'now', and `timesOf` turns it back. Times are stored as ISO strings, since
  // Redux state should stay serializable.
  const pickupTime = pickup === 'now' ? null : pickup.toISOString();
  dispatch(sessionActions.setTripOutOfTown({ isRoundTrip, pickupTime, dropTime: back?.toISOString() }));
}

const timesOf = ({ pickupTime, dropTime }: TripOutOfTown): TripTimes => ({
  pickup: pickupTime ? new Date(pickupTime) : 'now',
  back: dropTime ? new Date(dropTime) : undefined,
});

/** The stage in which a trip to another city gets its times, before fares are searched. */
export function IntercitySearchDetails({ backPress }: { backPress: () => void }) {
  const source = useAppSelector(selectSearchedSource);
  const stops = useAppSelector(selectSearchedStops);
  const rule = useAppSelector(selectAppConfig).uiConfig.scheduleRideConfig.intercity;
  const { drivingMs, hasFailed, retry } = useDrivingTime([source, ...stops]);
  // Held still between renders, so the picker's range doesn't move while the rider is choosing.
  // `openPicker` renews it.
  const [openedAt, setOpenedAt] = useState(serverNow);
  // Read once, on the first render. Later changes to the search fields don't alter what this stage
  // started from.
  const [atFirst] = useState(() => timesSoFar(rule));
  const kept = useAppSelector(selectTripOutOfTown);
  // As soon as something is kept, it replaces the first times as a whole, including the wish to
  // return.
  const chosen = kept ? timesOf(kept) : atFirst;
  const wantsReturn = kept ? kept.isRoundTrip : !!atFirst.back;
  const [edited, setEdited] = useState<'pickup' | 'return'>('pickup');
  const { dateTimePickerBottomSheetModalRef } = useRefsContext();
  const { isFree, notice } = useFreeTime();
  useDebounceBackPress(() => {
    backPress();
    return true;
  });

  const range = pickupWindow(openedAt, rule);
  const isForNow = chosen.pickup === 'now' && !rule.scheduleOnly;
  // Where riding now isn't offered, 'now' becomes the earliest pickup. This is worked out on
  // render and not stored, so it follows `openedAt`.
  const times: TripTimes =
    chosen.pickup === 'now' && rule.scheduleOnly ? { ...chosen, pickup: range.earliest } : chosen;
  // While the driving time is unknown, a return counts as possible, so a round trip doesn't flip
  // to one way during loading.
  const mayReturn = drivingMs === undefined || canReturn(drivingMs);
  // The wish itself stays kept when the trip is too long, so it applies again if a return becomes
  // possible.
  const kind: TripKind = mayReturn && wantsReturn ? 'roundTrip' : 'oneWay';

  const openPicker = (field: 'pickup' | 'return') => {
    setEdited(field);
    // Without this, a sheet opened after a long pause would offer pickups that are already too
    // soon.
    setOpenedAt(serverNow());
    dateTimePickerBottomSheetModalRef.current?.present();
  };
  const setDateTime = async (time: Date) => {
    // The driving time may still be unknown here. `onViewFares` checks the whole trip.
    const knownDrivingMs = drivingMs ?? 0;
    // A new return leaves the pickup alone, while a new pickup goes through `withPickup` together
    // with the current times.
    const next = edited === 'return' ? { ...times, back: time } : withPickup(time, times, knownDrivingMs);
    // If the rider isn't free then, nothing is kept and the former times stay on screen.
    if (await isFree({ pickup: next.pickup, awayMs: awayMs(next, knownDrivingMs) }))
      keepChosen(wantsReturn, next);
  };
  const rideNow = () => {
    // Doesn't ask whether the rider is free; `onViewFares` does that before going on.
    keepChosen(wantsReturn, withPickup('now', times, drivingMs ?? 0));
    dateTimePickerBottomSheetModalRef.current?.dismiss();
  };
  const onViewFares = async () => {
    // Taken before the first await, to tell later whether the rider has moved on meanwhile.
    const isStillThere = watchPlace();
    if (drivingMs === undefined) return;
    // The pickup time on screen has passed, so the rider has to choose another one.
    if (times.pickup !== 'now' && times.pickup.getTime() <= serverNow()) return openPicker('pickup');
    // Without it, only the way there would be sold.
    if (kind === 'roundTrip' && !isReturnPossible(times, drivingMs)) return openPicker('return');
    // A return left over from a round trip must not reach the search of a one-way trip.
    const trip = kind === 'roundTrip' ? times : { pickup: times.pickup };
    const isPossible = await isFree({ pickup: trip.pickup, awayMs: rideMs(trip, drivingMs) });
    // The check takes time, and a rider who has left must not be pulled to the fares.
    if (isPossible && isStillThere()) viewFares(trip, drivingMs);
  };
  const returnPicker = (driving: number) => {
    // For a ride now, the window of returns counts from the moment the picker was opened.
    const returns = returnWindow(times.pickup === 'now' ? new Date(openedAt) : times.pickup, driving);
    return { range: returns, time: times.back ?? returns.earliest, isReturn: true };
  };
  // Choosing a kind passes on `chosen.pickup` instead of the filled-in `times.pickup`, so 'now'
  // isn't frozen into a fixed time. It also drops the return.
  return (
    <IntercityView
      source={source}
      stops={stops.flatMap(stop => stop ?? [])}
      kind={kind}
      onChooseKind={next => keepChosen(next === 'roundTrip', { pickup: chosen.pickup })}
      pickup={times.pickup === 'now' ? undefined : times.pickup}
      back={times.back}
      canReturn={mayReturn}
      drivingMs={drivingMs}
      hasFailed={hasFailed}
      picker={
        edited === 'return' && drivingMs !== undefined
          ? returnPicker(drivingMs)
          : {
              range,
              time: times.pickup === 'now' ? range.earliest : times.pickup,
              isReturn: false,
              minLeadMinutes: rule.minLeadMinutes,
              onReset: isForNow || rule.scheduleOnly ? undefined : rideNow,
            }
      }
      onOpenPicker={openPicker}
      setDateTime={setDateTime}
      onRetry={retry}
      onViewFares={onViewFares}
      onBack={backPress}
      notice={notice}
    />
  );
}
