/*
 * Shows how far a ride has used up the time that was paid for. A rental gets a progress bar with
 * the time used, left or extra; an intercity trip gets just the line telling until when it is
 * paid. The time used is counted from the ride's start by the server's clock and held back while
 * no news arrives, then feeds the texts and the bar alike. Both clocks are looked at each second,
 * though the time moves on in whole minutes.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { isRental } from '@/booking/booking-kind';
import { kindOf } from '@/booking/rides';
import { useRide } from '@/booking/use-ride';
import { DrawnImage } from '@/design/pictures/PictureFrame';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { formatDistance } from '@/i18n/formats/distance';
import { formatTimeFromSeconds } from '@/i18n/formats/times';
import { useTranslate } from '@/i18n/translate';
import { isEndUnheard, silenceOf } from '../../stage/last-heard';
import { IncludedTime } from './IncludedTime';

const texts = defineTexts({
  RentalTimeUsed: '{0} of {1}',
  RentalTimeLeft: '{0} left',
  RentalTimeOver: '{0} extra',
  RentalDistanceIncluded: '{0} included',
  RentalTime: 'Rental time',
});

/** The bar is never shorter than the car that rides on its end. */
const SHORTEST_FILL = 47;

const CarSide = () => <DrawnImage name="sedan" style={{ width: 40, height: 24 }} />;

function ProgressBar({ share }: { share: number }) {
  const t = useTranslate();
  const theme = useTheme();
  // Starting from 0 lets the bar grow to its share when it first appears.
  const progress = useSharedValue(0);
  const trackWidth = useSharedValue(0);
  useEffect(() => progress.set(withTiming(share, { duration: 600 })), [progress, share]);
  // The share is spread over the track beyond the shortest fill. On a track 327 wide, half the
  // time gives 47 + 280 × 0.5 = 187, and a share of 1 gives the full 327. Before the layout is
  // known the track counts as 0, and the lower bound of 0 keeps the fill at 47.
  const fill = useAnimatedStyle(() => ({
    width: SHORTEST_FILL + Math.max(0, trackWidth.get() - SHORTEST_FILL) * progress.get(),
  }));
  return (
    <View
      role="progressbar"
      aria-label={t(texts.RentalTime)}
      aria-valuenow={Math.round(share * 100)}
      onLayout={({ nativeEvent }) => trackWidth.set(nativeEvent.layout.width)}
      style={theme.style('h-9 rounded-full bg-line overflow-hidden')}
    >
      <Animated.View style={[theme.style('h-9 rounded-full bg-accent items-end justify-center pe-1'), fill]}>
        <CarSide />
      </Animated.View>
    </View>
  );
}

/** How much of a running rental's time is used, and until when that or a trip out of town is paid for. */
export function RentalDetails({ bookingId }: { bookingId: string }) {
  const { booking } = useRide(bookingId);
  // What a ride of last night costs by now is told by its end alone.
  const isOver = useEachSecond(() => isEndUnheard(booking));
  // This return has to follow the hooks above it, as React needs them called in the same order at
  // every render.
  if (isOver) return null;
  if (isRental(booking)) return <RentalProgress bookingId={bookingId} />;
  return booking && kindOf(booking) === 'intercity' ? <IncludedTime bookingId={bookingId} /> : null;
}

function RentalProgress({ bookingId }: { bookingId: string }) {
  const theme = useTheme();
  const { booking, ride } = useRide(bookingId);
  // Without a start time this is NaN, which passes through the sums below until the last step
  // turns it into 0.
  const startedAt = Date.parse(ride?.rideStartTime ?? '');
  const total = booking?.estimatedDuration;
  // Up to the paid time the clock runs freely; beyond it, the time since the last news is taken
  // off, but never to below the paid time. With 120 minutes paid and 130 gone by, a silence of 20
  // gives max(110, 120) = 120, and a silence of 5 gives max(125, 120) = 125.
  const usedMinutes = useEachSecond(() => {
    const usedMs = serverNow() - startedAt;
    // What is paid for runs on by itself. Whether the ride takes longer, only news can tell.
    const toldMs = Math.max(usedMs - silenceOf(bookingId), Math.min(usedMs, (total ?? 0) * 1000));
    return Math.max(0, Math.floor(toldMs / 60_000)) || 0;
  });
  // Requiring a total also keeps the share below from being divided by zero.
  if (!booking || ride?.status !== 'INPROGRESS' || !total) return null;
  const used = usedMinutes * 60;
  // Using exactly the paid time is not over yet: the text then says that nothing is left, and
  // extra time shows from the next full minute.
  const isOver = used > total;
  const time = (seconds: number) => formatTimeFromSeconds(seconds, true);
  return (
    <View testID="rental-progress" style={theme.style('gap-2 p-4 rounded-2xl bg-page')}>
      <View style={theme.style('flex-row justify-between gap-2')}>
        <Text textKey={texts.RentalTime} type="body-1" />
        <Text
          textKey={isOver ? texts.RentalTimeOver : texts.RentalTimeLeft}
          args={[time(Math.abs(total - used))]}
          type="body-1"
          tone={isOver ? 'danger' : 'text'}
        />
      </View>
      <ProgressBar share={Math.min(1, used / total)} />
      <IncludedTime bookingId={bookingId} />
      <View style={theme.style('flex-row justify-between gap-2')}>
        <Text textKey={texts.RentalTimeUsed} args={[time(used), time(total)]} type="body-4" tone="muted" />
        {!!booking.estimatedDistance && (
          <Text
            textKey={texts.RentalDistanceIncluded}
            args={[formatDistance(booking.estimatedDistance)]}
            type="body-4"
            tone="muted"
          />
        )}
      </View>
    </View>
  );
}
