import { useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { navigate } from '@/app/routes/navigate';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import {
  selectFareProductType,
  selectSearchedSource,
  selectSearchedStops,
} from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectAppConfig } from '@/config/selectors';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { useFreeTime } from '../overlap/use-free-time';
import { clampTo, type LeadRule, pickupWindow, returnWindow } from '../time/pickup-window';
import { selectTimeAhead } from '../time/use-schedule-ride';
import { IntercityView } from './IntercityView';
import type { TripKind } from './TripKindToggle';
import { awayUntil, canReturn, endOfRide, type TripTimes, withPickup } from './trip-times';
import { useDrivingTime } from './use-driving-time';

interface SettledTrip {
  times: TripTimes;
  drivingMs: number;
  /** Otherwise the ride is for now. */
  isScheduled: boolean;
}

/** Hands the trip to the ride search. */
function viewFares({ times, drivingMs, isScheduled }: SettledTrip, isRoundTrip: boolean) {
  const { pickup, back } = times;
  logEvent('USER_CLICKED_VIEW_FARES_INTERCITY', { is_round_trip: isRoundTrip });
  dispatch(sessionActions.setFareProductType('INTERCITY'));
  // Clears both times, since the return of an earlier round trip may still be set.
  dispatch(sessionActions.clearScheduledTripTimes());
  // A round trip always has a pickup time, even if the rider hasn't chosen one.
  if (isScheduled || back) dispatch(sessionActions.setPickupTime(pickup.toISOString()));
  if (back) dispatch(sessionActions.setDropTime(back.toISOString()));
  const seconds = Math.round((endOfRide(times, drivingMs).getTime() - pickup.getTime()) / 1000);
  dispatch(sessionActions.setRideDuration(seconds));
  gotoStage(BottomSheetStage.ChooseRide, 'intercty_detls_onViewFares');
  navigate('homeTab_homeScreen');
}

/**
 * The pickup time that the rider has chosen already: in the search, or here before they came back from the fares.
 * Within the city a ride can be had sooner, so a time from there may have to move.
 */
function timeSoFar(rule: LeadRule): TripTimes | undefined {
  const state = store.getState();
  const time = selectTimeAhead(state);
  if (!time) return undefined;
  const pickup = new Date(time);
  const isOfSuchTrip = selectFareProductType(state) === 'INTERCITY';
  return { pickup: isOfSuchTrip ? pickup : clampTo(pickupWindow(serverNow(), rule), pickup) };
}

/** The stage in which a trip to another city gets its times, before fares are searched. */
export function IntercitySearchDetails({ backPress }: { backPress: () => void }) {
  const source = useAppSelector(selectSearchedSource);
  const stops = useAppSelector(selectSearchedStops);
  const rule = useAppSelector(selectAppConfig).uiConfig.scheduleRideConfig.intercity;
  const { drivingMs, hasFailed, retry } = useDrivingTime([source, ...stops]);
  const [openedAt, setOpenedAt] = useState(serverNow);
  const [kind, setKind] = useState<TripKind>('oneWay');
  const [chosen, setChosen] = useState(() => timeSoFar(rule));
  const [back, setBack] = useState<Date>();
  const [edited, setEdited] = useState<'pickup' | 'return'>('pickup');
  const { dateTimePickerBottomSheetModalRef } = useRefsContext();
  const { isFree, notice } = useFreeTime();
  useDebounceBackPress(() => {
    backPress();
    return true;
  });

  const range = pickupWindow(openedAt, rule);
  const times: TripTimes = { pickup: chosen?.pickup ?? range.earliest, back };
  const returns = drivingMs === undefined ? undefined : returnWindow(times.pickup, drivingMs);

  const openPicker = (field: 'pickup' | 'return') => {
    setEdited(field);
    if (field === 'pickup') setOpenedAt(serverNow());
    dateTimePickerBottomSheetModalRef.current?.present();
  };
  const setDateTime = (time: Date) => {
    if (edited === 'return') {
      if (isFree(times.pickup, time)) setBack(time);
      return;
    }
    // The driving time may still be unknown here. `onViewFares` checks the whole trip.
    const knownDrivingMs = drivingMs ?? 0;
    const next = withPickup(time, times, knownDrivingMs);
    if (!isFree(time, awayUntil(next, knownDrivingMs))) return;
    setChosen(next);
    setBack(next.back);
  };
  const rideNow = () => {
    setChosen(undefined);
    dateTimePickerBottomSheetModalRef.current?.dismiss();
  };
  const onViewFares = () => {
    if (drivingMs === undefined) return;
    // A ride for now starts now, not at the first time that can be chosen.
    const isScheduled = !!chosen || rule.scheduleOnly;
    // The pickup time on screen has passed, so the rider has to choose another one.
    if ((isScheduled || back) && times.pickup.getTime() <= serverNow()) return openPicker('pickup');
    if (isFree(times.pickup, endOfRide(times, drivingMs)))
      viewFares({ times, drivingMs, isScheduled }, kind === 'roundTrip');
  };
  return (
    <IntercityView
      source={source}
      stops={stops.flatMap(stop => stop ?? [])}
      kind={kind}
      onChooseKind={next => {
        setKind(next);
        setBack(undefined);
      }}
      pickup={chosen || rule.scheduleOnly || back ? times.pickup : undefined}
      back={back}
      canReturn={drivingMs === undefined || canReturn(times.pickup, drivingMs)}
      drivingMs={drivingMs}
      hasFailed={hasFailed}
      picker={
        edited === 'return' && returns
          ? { range: returns, time: back ?? returns.earliest, isReturn: true }
          : {
              range,
              time: times.pickup,
              isReturn: false,
              minLeadMinutes: rule.minLeadMinutes,
              onReset: chosen && !back && !rule.scheduleOnly ? rideNow : undefined,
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
