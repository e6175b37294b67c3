/*
 * Shows a hint and a single button for moving a ticket to other seats. If the trip has too few
 * seats, the button leads to another trip; otherwise it confirms the choice, and it stays disabled
 * until enough seats are chosen. The component has no state: counts, colours and callbacks come
 * from the owner, and `memo` skips a render when they are all unchanged.
 */
import { memo } from 'react';
import { ActivityIndicator, type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { seatTexts as texts } from '../../tickets/seat-texts';

interface PremiumRescheduleFooterProps {
  isSubmitting: boolean;
  /** How many seats the rider still has to choose. */
  seatsRemaining: number;
  /** How many the booked ticket holds. */
  requiredSeatCount: number;
  /** The trip can't seat the whole booking. */
  insufficientSeats: boolean;
  /**
   * The space to keep free at the bottom edge of the screen, 0 where there is none.
   */
  bottomInset: number;
  backgroundColor: string;
  buttonColor: string;
  textColor: string;
  secondaryTextColor: string;
  onConfirm(): void;
  onChooseAnotherTrip(): void;
  /**
   * Told the height of the whole footer, padding included, whenever its layout changes.
   */
  onLayout?(height: number): void;
}

/** Confirms the seats to which a ticket moves. */
export const PremiumRescheduleFooter = memo(function PremiumRescheduleFooter({
  isSubmitting,
  seatsRemaining,
  requiredSeatCount,
  insufficientSeats,
  bottomInset,
  backgroundColor,
  buttonColor,
  textColor,
  secondaryTextColor,
  onConfirm,
  onChooseAnotherTrip,
  onLayout,
}: PremiumRescheduleFooterProps) {
  const theme = useTheme();
  const t = useTranslate();
  // With three seats booked and two chosen, one remains and the button is disabled. Submitting
  // disables it too, so a second press can't send the request twice. This concerns the confirm
  // button only; the one for another trip stays active.
  const isDisabled = isSubmitting || seatsRemaining > 0;
  const button = [styles.button, { backgroundColor: buttonColor }];
  // A lack of seats comes first, since seats can remain to be chosen at the same time and asking
  // for them would be pointless.
  const hint = insufficientSeats ? texts.TripCannotSeatBooking : texts.SelectSeatsToReschedule;
  const tellHeight = ({ nativeEvent }: LayoutChangeEvent) => onLayout?.(nativeEvent.layout.height);
  // The hint goes away once the choice is complete. An inset of 34 gives a bottom padding of 44,
  // and no inset gives 20. While submitting, a spinner takes the place of the button's text, so
  // the accessibility label still names the action.
  return (
    <View
      testID="premium-reschedule-footer"
      onLayout={tellHeight}
      style={[
        theme.style('gap-3 px-4 pt-4'),
        styles.shadow,
        { backgroundColor, paddingBottom: bottomInset > 0 ? bottomInset + 10 : 20 },
      ]}
    >
      {(seatsRemaining > 0 || insufficientSeats) && (
        <Text
          textKey={hint}
          args={[requiredSeatCount]}
          type="body"
          style={[theme.style('text-center'), { color: secondaryTextColor }]}
        />
      )}
      {insufficientSeats ? (
        <ScalePressable
          testID="premium-seat-selection-choose-another-trip"
          accessibilityLabel={t(texts.ChooseAnotherTrip)}
          onPress={onChooseAnotherTrip}
          style={button}
        >
          <Text textKey={texts.ChooseAnotherTrip} type="callout" style={{ color: textColor }} />
        </ScalePressable>
      ) : (
        <ScalePressable
          testID="premium-seat-selection-reschedule"
          accessibilityLabel={t(texts.ConfirmReschedule)}
          aria-busy={isSubmitting}
          disabled={isDisabled}
          onPress={onConfirm}
          style={[button, isDisabled && { opacity: 0.5 }]}
        >
          {isSubmitting ? (
            <ActivityIndicator size="small" color={textColor} aria-hidden />
          ) : (
            <Text textKey={texts.ConfirmReschedule} type="callout" style={{ color: textColor }} />
          )}
        </ScalePressable>
      )}
    </View>
  );
});

/**
 * The shadow is shifted upwards, so it falls on the content above the footer.
 */
const styles = StyleSheet.create({
  button: { height: 52, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  shadow: { boxShadow: '0 -4px 16px rgba(0, 0, 0, 0.08)' },
});
