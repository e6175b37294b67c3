/*
 * Shows how long a driver has been waiting, as a pill docked to the ride's sheet. The hook
 * useDynamicIsland supplies the stage and a time text that ticks; the text is turned into seconds
 * and divided by the free waiting time, and that share picks the colours from the app's config.
 * The slot at the end gives the classic variant FloatingRideStatus instead, with the same props.
 */
import { StyleSheet, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { selectAppConfig } from '@/config/selectors';
import { SheetDockedView } from '@/design/sheet-position/SheetDockedView';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { getFreeWaitingTimeInMinutes, useIsWaitingChargeApplicable } from '../fares/waiting-terms';
import { rideLabels } from '../ride-labels';
import { createRideSlot } from '../shared/create-ride-slot';
import { isWaitingCharged, stageTable } from '../stage/stage-table';
import { FloatingRideStatus } from './FloatingRideStatus';
import { ProgressRing } from './ProgressRing';
import { useDynamicIsland } from './use-dynamic-island';
import { WaitTimerButton } from './WaitTimerButton';
import { secondsOf } from './waited-time';

interface WaitingTimerProps {
  bookingId: string;
  sheetAnimatedPosition: SharedValue<number>;
}

/** High enough to stand above the driver's photo as well. */
const ABOVE_SHEET = 104;

/**
 * The time that the driver has waited, in a ring that fills up and changes its
 * colour until waiting costs money.
 */
function TimerPill({ bookingId, sheetAnimatedPosition }: WaitingTimerProps) {
  const t = useTranslate();
  const { booking } = useRide(bookingId);
  const { displayIconValue: waited, stage } = useDynamicIsland(bookingId);
  const { iconSize, ringWidth, defaultTextColor, colorStages } =
    useAppSelector(selectAppConfig).uiConfig.rideConfirmedVariants.waitingTimerConfig;
  const free = useAppSelector(state => getFreeWaitingTimeInMinutes(state, booking));
  const mayCost = useIsWaitingChargeApplicable(booking);
  // Both conditions are needed: the stage must carry the 'driverArrived' badge, and there must be
  // a time to show. An empty or absent time hides the pill.
  if (stageTable[stage].badge !== 'driverArrived' || !waited) return null;

  // The share of the free time that is used up: "1:30" with 3 free minutes gives 90 / 180 = 0.5.
  // It is not capped here, so "4:30" gives 1.5. Where waiting can't cost anything it stays 0, and
  // the ring doesn't fill.
  const progress = mayCost ? secondsOf(waited) / (free * 60) : 0;
  // Takes the last stage whose threshold is reached, so colorStages must be listed in rising
  // order. With thresholds 0, 0.5 and 1, a progress of 0.6 picks the one at 0.5. If none is
  // reached, the defaults below apply and the pill gets no background colour.
  const look = colorStages.findLast(({ atProgress }) => progress >= atProgress);
  const color = look?.textColor ?? defaultTextColor;
  // Digits of equal width (tabular-nums) keep the pill from changing its size with each tick of
  // the clock.
  return (
    <SheetDockedView
      sheetAnimatedPosition={sheetAnimatedPosition}
      verticalPosition={ABOVE_SHEET}
      hideUntilPositioned
      style={styles.docked}
    >
      <WaitTimerButton>
        <View testID="waiting-timer" style={[styles.pill, { backgroundColor: look?.fillColor }]}>
          <ProgressRing
            size={iconSize}
            width={ringWidth}
            progress={progress}
            color={look?.ringColor ?? defaultTextColor}
            trackColor={look?.bgColor ?? '#FFFFFF'}
          />
          <View>
            <Text
              textWithoutTranslation={waited}
              accessibilityLabel={t(rideLabels.WaitingTimeOf, [waited])}
              type="subhead-700"
              style={{ color, fontVariant: ['tabular-nums'] }}
            />
            <Text
              textKey={isWaitingCharged(stage) ? 'ChargesApply' : 'WaitingTime'}
              type="body-6"
              style={{ color }}
            />
          </View>
        </View>
      </WaitTimerButton>
    </SheetDockedView>
  );
}

/** What stands on the edge of the ride's sheet while a driver comes and waits. */
export const WaitingTimer = createRideSlot('waitingTimer', {
  classic: FloatingRideStatus,
  modern: TimerPill,
});

/**
 * The offset uses `end`, so the pill changes sides in languages written from right to left.
 */
const styles = StyleSheet.create({
  docked: { position: 'absolute', end: 16, top: 0 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 6,
    paddingEnd: 18,
    borderRadius: 34,
    boxShadow: '0 2px 12px rgba(20, 23, 31, 0.18)',
  },
});
