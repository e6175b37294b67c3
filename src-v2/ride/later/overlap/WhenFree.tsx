import { View } from 'react-native';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectDropTime, selectFareProductType } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { useOverTime } from '@/app/time/use-over-time';
import { isDriverOverdue } from '@/booking/booking-kind';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { formatClockOfDay } from '@/i18n/formats/dates';
import { isAmbulance } from '../../search/options/service-tiers';
import { selectSelectedPricingItems } from '../../search/record/search-selectors';
import { clampTo, leadRuleOf, pickupWindow } from '../../search/time/pickup-window';
import { selectIsSchedulable, selectTimeAhead } from '../../search/time/use-schedule-ride';
import { rideInTheWay, selectIsRentalForNow, selectWish } from './ride-in-the-way';

const texts = defineTexts({
  YouHaveARideThen: 'You have another ride then. Choose a later time for this one.',
  YouHaveARideUntilThen: 'You already have a ride. You can book this one once it’s over.',
  RideFrom: 'From {0}',
});

const STEP_MS = 5 * 60_000;

/**
 * The first pickup that can be chosen after the rides in the way of this one;
 * nothing while the rider is free.
 */
function selectNextPickup(state: AppState): number | undefined {
  const met = rideInTheWay(state, selectWish(state));
  // An ambulance is wanted now, and a ride that nobody has taken gives way.
  const isForAmbulance =
    selectFareProductType(state) === 'AMBULANCE' || selectSelectedPricingItems(state).some(isAmbulance);
  if (!met) return undefined;
  if (isDriverOverdue(met.ride) || isForAmbulance || selectIsRentalForNow(state)) return undefined;
  const rule = leadRuleOf(selectAppConfig(state).uiConfig.scheduleRideConfig, selectFareProductType(state));
  const earliest = clampTo(pickupWindow(serverNow(), rule), met.freeFrom).getTime();
  return Math.ceil(earliest / STEP_MS) * STEP_MS;
}

/** Tells riders who have another ride then from when on they can have this one, and takes that time. */
export function WhenFree() {
  const theme = useTheme();
  const pickup = useOverTime(selectNextPickup);
  const canChoose = useAppSelector(selectIsSchedulable);
  // A ride for now can be had right after the other one, and often sooner than one that is booked ahead.
  const isForLater = !!useAppSelector(selectTimeAhead);
  if (pickup === undefined) return null;
  const choose = () => {
    dispatch(sessionActions.setPickupTime(new Date(pickup).toISOString()));
    const dropTime = selectDropTime(store.getState());
    // On the details of a trip out of town, the rider says anew when they want to be back.
    if (dropTime && Date.parse(dropTime) <= pickup)
      return gotoStage(BottomSheetStage.IntercitySearchDetails, 'when_free');
    // Fares that are on the screen were for another time.
    dispatch(sessionActions.setRetrySearch(true));
  };
  return (
    <View
      testID="when-free"
      accessibilityLiveRegion="polite"
      style={theme.style('flex-row items-center gap-3 mx-4 my-2 px-3 py-2 rounded-xl bg-warningSoft')}
    >
      <Text
        textKey={isForLater ? texts.YouHaveARideThen : texts.YouHaveARideUntilThen}
        type="body-3"
        style={{ flex: 1, color: '#14171F' }}
      />
      {canChoose && (
        <Button
          textKey={texts.RideFrom}
          args={[formatClockOfDay(pickup)]}
          type="secondary"
          size="md"
          testID="when-free-choose"
          onPress={choose}
        />
      )}
    </View>
  );
}
