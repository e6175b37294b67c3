import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { FadeInDown, FadeOutDown } from 'react-native-reanimated';
import { isReturnLegPending } from '@/booking/booking-kind';
import { useRide } from '@/booking/use-ride';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { useTranslate } from '@/i18n/translate';
import { openRide } from '../../booking/open-ride';
import { useRideStatus } from '../stage/use-ride-status';
import { type PillContent, pillContentOf } from './pill-content';
import { usePillShape } from './pill-shape';
import { usePillGesture } from './use-pill-gesture';

const dots: Record<PillContent['kind'], string> = {
  ARRIVED: colors.yellow550,
  PICKUP: '#3BD38A',
  RETURN_OTP: colors.yellow550,
  IN_RIDE: '#5F8FE2',
};

type PillProps = PillContent & {
  bookingId: string;
  /** Tells the ride from the others in the row. A pill on its own has none, and can be moved. */
  place?: string;
  onPress(): void;
};

function Pill({ bookingId, kind, place, onPress, ...content }: PillProps) {
  const t = useTranslate();
  const otpCode = 'otpCode' in content ? content.otpCode : undefined;
  const { gesture, moved, drag, presentation } = usePillGesture();
  const isInRow = place !== undefined;
  const { container, label } = usePillShape({ hasBadge: !!otpCode, isInRow, drag, presentation });
  const labelArgs = 'labelArgs' in content ? content.labelArgs : undefined;
  // Voice control presses a button by the words that it shows, so those come first.
  const spoken = [
    t(content.labelTextKey, labelArgs),
    place,
    ...(otpCode ?? ''),
    content.accessibilityLabelText && t(content.accessibilityLabelText),
  ];
  const pressUnlessDragged = () => {
    if (drag.get() < 0.5) onPress();
  };
  const pill = (
    <Pressable
      testID="active-ride-pill"
      accessibilityRole="button"
      accessibilityLabel={spoken.filter(Boolean).join(' ')}
      onPress={pressUnlessDragged}
    >
      <Animated.View testID={`pill-of-${bookingId}`} style={[styles.pill, container]}>
        <View style={[styles.dot, { backgroundColor: dots[kind] }]} />
        <Animated.View style={[tailwind.style('flex-1 flex-row items-center gap-3'), label]}>
          <View style={{ flex: 1 }}>
            <Text
              textKey={content.labelTextKey}
              args={labelArgs}
              type="subhead-3"
              numberOfLines={1}
              style={{ color: colors.white }}
            />
            {place && (
              <Text
                textWithoutTranslation={place}
                type="body-subtext"
                numberOfLines={1}
                style={{ color: colors.neutral300 }}
              />
            )}
          </View>
          {otpCode && (
            <View style={styles.code}>
              <Text textWithoutTranslation={otpCode} type="callout" style={{ letterSpacing: 2 }} />
            </View>
          )}
        </Animated.View>
      </Animated.View>
    </Pressable>
  );
  if (isInRow) return pill;
  return (
    <GestureDetector gesture={gesture}>
      <Animated.View entering={FadeInDown} exiting={FadeOutDown}>
        <Animated.View style={moved}>{pill}</Animated.View>
      </Animated.View>
    </GestureDetector>
  );
}

interface RidePillProps {
  bookingId: string;
  /** Several rides are under way, and each says where it goes. */
  isInRow?: boolean;
}

/** Tells on other screens how a ride goes on, and leads back to it. */
export function ActiveRideStatusPill({ bookingId, isInRow }: RidePillProps) {
  const { booking, ride, startCode, stops } = useRide(bookingId);
  const returnCode = isReturnLegPending(booking, ride) ? ride?.returnOtp : undefined;
  const content = pillContentOf(useRideStatus(bookingId), startCode, returnCode);
  return (
    content && (
      <Pill
        key={content.kind}
        {...content}
        bookingId={bookingId}
        place={isInRow ? (stops.at(-1)?.title ?? '') : undefined}
        onPress={() => openRide(bookingId)}
      />
    )
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingStart: 20,
    paddingEnd: 10,
    overflow: 'hidden',
    backgroundColor: colors.neutral900,
    boxShadow: '0 6px 20px rgba(20, 23, 31, 0.28)',
  },
  dot: { width: 12, height: 12, borderRadius: 6 },
  code: {
    height: 44,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 22,
    backgroundColor: colors.white,
  },
});
