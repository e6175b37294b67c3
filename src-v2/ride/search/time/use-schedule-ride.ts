import { useState } from 'react';
import {
  selectFareProductType,
  selectIsMultimodalSearch,
  selectIsTransitEnabled,
  selectPickupTime,
} from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { selectAppConfig } from '@/config/selectors';
import { NO_TRANSLATION } from '@/i18n/held-texts';
import type { AnyTextKey } from '@/i18n/translate';
import { leadRuleOf, pickupWindow } from './pickup-window';
import { dayAndTime, timeTexts } from './time-texts';

const schedulableProducts: readonly (string | null)[] = [null, 'INTERCITY', 'RENTAL'];

export const selectIsSchedulable = (state: AppState): boolean =>
  selectAppConfig(state).uiConfig.enableScheduledRides &&
  schedulableProducts.includes(selectFareProductType(state)) &&
  !selectIsMultimodalSearch(state) &&
  !selectIsTransitEnabled(state);

/** Whether the chosen pickup time is still to come. */
function hasTimeAhead(state: AppState): boolean {
  const pickupTime = selectPickupTime(state);
  return !!pickupTime && Date.parse(pickupTime) > serverNow();
}

/** Whether the search on screen is for later. */
export const selectIsScheduled = (state: AppState): boolean =>
  selectIsSchedulable(state) && hasTimeAhead(state);

const productsWithOwnTimes: readonly (string | null)[] = ['INTERCITY', 'RENTAL'];

/**
 * When the ride is to start, if later. Rentals and trips out of town have times also
 * where plain rides are only for now.
 */
export const selectTimeAhead = (state: AppState): string | undefined =>
  selectIsScheduled(state) ||
  (productsWithOwnTimes.includes(selectFareProductType(state)) && hasTimeAhead(state))
    ? (selectPickupTime(state) ?? undefined)
    : undefined;

function setScheduledTime(time: Date) {
  if (time.getTime() > serverNow()) dispatch(sessionActions.setPickupTime(time.toISOString()));
}
const resetToNow = () => void dispatch(sessionActions.clearPickupTime());

/** Whether and when the ride can be for later, and the pickup time that the rider has chosen. */
export function useScheduleRide() {
  const [baseInstant, setBaseInstant] = useState(serverNow);
  const { scheduleRideConfig } = useAppSelector(selectAppConfig).uiConfig;
  const rule = leadRuleOf(scheduleRideConfig, useAppSelector(selectFareProductType));
  const { earliest: minPossibleDate, latest: maxPossibleDate } = pickupWindow(baseInstant, rule);
  const pickupTime = useAppSelector(selectPickupTime);
  const isScheduled = useEachSecond(() => selectIsScheduled(store.getState()));
  const chosen = isScheduled && pickupTime ? new Date(pickupTime) : undefined;
  return {
    isSchedulable: useAppSelector(selectIsSchedulable),
    isScheduled,
    pickupDate: chosen ?? minPossibleDate,
    labelTextKey: (chosen ? NO_TRANSLATION : timeTexts.RideNow) as AnyTextKey,
    labelText: chosen && dayAndTime(chosen),
    minPossibleDate,
    maxPossibleDate,
    refreshBounds: () => setBaseInstant(serverNow()),
    minLeadMinutes: rule.minLeadMinutes,
    setScheduledTime,
    resetToNow,
  };
}
