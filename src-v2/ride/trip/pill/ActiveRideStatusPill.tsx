/*
 * Draws the dark pill that sums up a ride and opens it when pressed. ActiveRideStatusPill gathers
 * the ride, its stage and its codes from the store, and pillContentOf turns them into a kind with
 * a label, or into nothing. Pill then draws that content, taking its size from usePillShape and
 * its movement from usePillGesture. Both hooks share the drag and presentation values, so the
 * shape follows the finger. A pill on its own can be dragged; one in a row is fixed and says where
 * its ride goes.
 */
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { FadeInDown, FadeOutDown } from 'react-native-reanimated';
import { selectRideSearch } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { isReturnLegPending } from '@/booking/booking-kind';
import { selectIsDriverUnnamed, selectRidesUnderWay } from '@/booking/rides';
import { selectBookedStopsWithId, selectBookingWithId } from '@/booking/store/booking-selectors';
import { useRide } from '@/booking/use-ride';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { FittedText } from '@/design/text/FittedText';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { useTranslate } from '@/i18n/translate';
import { vehicleInWords } from '../../driver/vehicle-in-words';
import { useDynamicIsland } from '../../floating/use-dynamic-island';
import { wayOf } from '../../lifecycle/news/ride-news';
import { openRide } from '../../lifecycle/open-ride';
import { RideStatus } from '../../stage/ride-status';
import { useRideStatus } from '../../stage/use-ride-status';
import { type PillContent, pillContentOf } from './pill-content';
import { DOT_SIZE, PILL_GAP, PILL_PADDING, usePillShape } from './pill-shape';
import { usePillGesture } from './use-pill-gesture';

/**
 * The Record type makes the compiler ask for a colour here as soon as pillContentOf returns a new
 * kind.
 */
const dots: Record<PillContent['kind'], string> = {
  ARRIVED: colors.yellow550,
  PICKUP: '#3BD38A',
  RETURN_OTP: colors.yellow550,
  IN_RIDE: '#5F8FE2',
};

interface WaitingCar {
  number: string;
  /** "White Hyundai Aura" */
  look: string;
  /** How long it has waited, where that may cost something. */
  waited: string;
}

type PillProps = PillContent & {
  bookingId: string;
  /** The car that waits at the pickup. */
  car?: WaitingCar;
  /** Tells the ride from the others in the row. A pill on its own has none, and can be moved. */
  place?: string;
  onPress(): void;
};

/**
 * The rest, content, keeps only the text fields of PillContent. Since the kinds differ in which of
 * these they have, optional ones are looked up with "in" below.
 */
function Pill({ bookingId, kind, car, place, onPress, ...content }: PillProps) {
  const t = useTranslate();
  // The spoken label spreads the code into single characters, so that 4821 becomes "4 8 2 1" and
  // is read digit by digit instead of as one number.
  const otpCode = 'otpCode' in content ? content.otpCode : undefined;
  // Called in a row too, as hooks can't be conditional. There the gesture isn't attached, so drag
  // stays 0 and presentation stays 1, and the pill keeps its full shape.
  const { gesture, moved, drag, presentation } = usePillGesture();
  const isInRow = place !== undefined;
  // A waiting car decides the size even when there is also a code. On a screen 390 wide, a lone
  // pill with a car is min(400, 390 - 32) = 358 wide, and one in a row is min(300, 390 - 44) =
  // 300.
  const { container, label, dot } = usePillShape({
    content: car ? 'car' : otpCode ? 'code' : 'words',
    isInRow,
    drag,
    presentation,
  });
  const labelArgs = 'labelArgs' in content ? content.labelArgs : undefined;
  // Voice control presses a button by the words that it shows, so those come first.
  const spoken = [
    t(content.labelTextKey, labelArgs),
    place,
    car?.number,
    car?.waited,
    !place && car?.look,
    ...(otpCode ?? ''),
    content.accessibilityLabelText && t(content.accessibilityLabelText),
  ];
  // Letting go after a drag may also count as a press. drag rises from 0 to 1 once the pan starts,
  // so from 0.5 on the release is taken as the end of a move and the ride isn't opened.
  const pressUnlessDragged = () => {
    if (drag.get() < 0.5) onPress();
  };
  const pill = (
    <Pressable
      testID="active-ride-pill"
      eventName="active-ride-pill"
      accessibilityRole="button"
      accessibilityLabel={spoken.filter(Boolean).join(' ')}
      onPress={pressUnlessDragged}
    >
      <Animated.View testID={`pill-of-${bookingId}`} style={[styles.pill, container]}>
        <Animated.View style={[styles.dot, car && styles.parkedDot, { backgroundColor: dots[kind] }, dot]} />
        <Animated.View style={[tailwind.style('flex-row items-center gap-3'), label]}>
          <View style={{ flex: 1 }}>
            <FittedText
              textKey={content.labelTextKey}
              args={labelArgs}
              type={car && !isInRow ? 'title-3' : 'subhead-3'}
              numberOfLines={1}
              minimumFontScale={0.6}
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
            {car && (
              <>
                <View style={tailwind.style('flex-row items-center gap-2 py-1')}>
                  <View style={styles.plate}>
                    <Text textWithoutTranslation={car.number} type="subhead-3" numberOfLines={1} />
                  </View>
                  {!!car.waited && (
                    <Text
                      textWithoutTranslation={car.waited}
                      type="subhead-3"
                      style={{ color: colors.yellow550, fontVariant: ['tabular-nums'] }}
                    />
                  )}
                </View>
                {!place && (
                  <Text
                    textWithoutTranslation={car.look}
                    type="body"
                    numberOfLines={1}
                    style={{ color: colors.neutral300 }}
                  />
                )}
              </>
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
  // Without the detector, a sideways swipe is left to the list that holds the row.
  if (isInRow) return pill;
  return (
    <GestureDetector gesture={gesture}>
      <Animated.View entering={FadeInDown} exiting={FadeOutDown}>
        <Animated.View style={moved}>{pill}</Animated.View>
      </Animated.View>
    </GestureDetector>
  );
}

/** Where a ride goes; beside another one to the same place also from where. */
function selectPlace(state: AppState, bookingId: string): string {
  // The last booked stop is the destination. A booking without stops gives an empty title instead
  // of failing.
  const endOf = (id: string) => selectBookedStopsWithId(state, id).at(-1)?.title ?? '';
  const end = endOf(bookingId);
  // With two rides to "Airport", both count as twins and each shows its whole way; with "Airport"
  // and "Station", the destinations are enough to tell them apart.
  const hasTwin = selectRidesUnderWay(state).some(id => id !== bookingId && endOf(id) === end);
  return hasTwin ? wayOf(selectBookingWithId(state, bookingId)) : end;
}

interface RidePillProps {
  bookingId: string;
  /** Several rides are under way, and each says where it goes. */
  isInRow?: boolean;
}

/** Tells on other screens how a ride goes on, and leads back to it. */
export function ActiveRideStatusPill({ bookingId, isInRow }: RidePillProps) {
  const t = useTranslate();
  const { booking, ride, startCode } = useRide(bookingId);
  // The selector returns a string, so the pill is drawn anew only when the words change, not on
  // each change of the store.
  const place = useAppSelector(state => selectPlace(state, bookingId));
  const { displayIconValue: waited } = useDynamicIsland(bookingId);
  // Left undefined unless a return leg is pending, which keeps pillContentOf from asking for the
  // code during an ordinary drive.
  const returnCode = isReturnLegPending(booking, ride) ? ride?.returnOtp : undefined;
  const isUnnamed = useAppSelector(state => selectIsDriverUnnamed(state, bookingId));
  const stage = useRideStatus(bookingId);
  const isWithCode = useAppSelector(state => selectRideSearch(state, bookingId)?.isWithCode);
  // While the driver is unnamed, one of these two stages replaces the ride's real stage, depending
  // on whether the search was for a ride with a code.
  const unnamed = isWithCode ? RideStatus.OTP_RIDE_ASSIGNED : RideStatus.YOUR_RIDE_IS_ASSIGNED;
  const content = pillContentOf(isUnnamed ? unnamed : stage, startCode, returnCode);
  const { vehicleNumber, vehicleColor, vehicleModel } = ride ?? {};
  // Without a vehicle number there is no plate to show, so an arrived driver's pill falls back to
  // the size for a code or for words.
  const car =
    content?.kind === 'ARRIVED' && vehicleNumber
      ? { number: vehicleNumber, look: vehicleInWords(t, vehicleColor, vehicleModel), waited }
      : undefined;
  // The key makes a change of kind, say from PICKUP to ARRIVED, mount a new Pill. Its shared
  // values start afresh, so a pill parked at a side comes back to its place with the news.
  return (
    content && (
      <Pill
        key={content.kind}
        {...content}
        car={car}
        bookingId={bookingId}
        place={isInRow ? place : undefined}
        onPress={() => openRide(bookingId)}
      />
    )
  );
}

/**
 * parkedDot is taken out of the row, which is why usePillShape reserves no width for the dot when
 * there is a car. Its offset centres it in the parked circle: 20 before it, 12 for the dot and 20
 * after it make 52, the compact size.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: PILL_GAP,
    paddingStart: PILL_PADDING.start,
    paddingEnd: PILL_PADDING.end,
    overflow: 'hidden',
    backgroundColor: colors.neutral900,
    boxShadow: '0 6px 20px rgba(20, 23, 31, 0.28)',
  },
  dot: { width: DOT_SIZE, height: DOT_SIZE, borderRadius: DOT_SIZE / 2 },
  parkedDot: { position: 'absolute', start: PILL_PADDING.start, top: PILL_PADDING.start },
  plate: { paddingHorizontal: 8, borderRadius: 6, backgroundColor: colors.yellow550 },
  code: {
    height: 44,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 22,
    backgroundColor: colors.white,
  },
});
