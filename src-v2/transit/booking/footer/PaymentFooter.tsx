/*
 * Lays out the foot of a screen that sells tickets: notes, a control for the number of passengers,
 * and the pay button. useCheckout supplies the notes, the button, the sheets and the busy flag,
 * while the code here chooses which counter stands beside the button, if one does. The stepper
 * changes a count in place through onChange. The passengers button instead opens a sheet whose
 * state lives in useCheckout, so the returned sheets have to be rendered here for that press to
 * show anything.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Shimmer } from '@/design/loading/Shimmer';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { CategoryStepper, TicketCapNote } from '../../legs/passengers/CategorySelector';
import { passengerTexts } from '../../legs/passengers/passenger-texts';
import { getInlineTicketStepperLeg } from '../../legs/passengers/selections';
import { everyoneOn } from './leg-on-sale';
import { TicketNotes } from './TicketNotes';
import { type Checkout, useCheckout } from './use-checkout';

/**
 * Shared by the skeleton, the stepper and the passengers button, so that one can take another's
 * place without a jump in height.
 */
const HEIGHT = 56;

export function FooterSkeleton() {
  const theme = useTheme();
  return (
    <View testID="payment-footer-loading" style={theme.style('flex-row gap-2')}>
      <Shimmer width={104} height={HEIGHT} borderRadius={16} />
      <View style={theme.style('flex-1')}>
        <Shimmer width="100%" height={HEIGHT} borderRadius={16} />
      </View>
    </View>
  );
}

/**
 * Shows a bare number, so the accessibility label carries the noun: 1 takes the singular text, 0
 * or 3 the plural.
 */
function PassengersButton({
  count,
  disabled,
  onPress,
}: {
  count: number;
  disabled: boolean;
  onPress(): void;
}) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <Pressable
      testID="ticket-passengers"
      eventName="ticket-passengers"
      accessibilityRole="button"
      accessibilityLabel={t(count === 1 ? passengerTexts.OnePassenger : passengerTexts.PassengerCount, [
        count,
      ])}
      disabled={disabled}
      onPress={onPress}
      style={[theme.style('flex-row items-center gap-1.5 px-3 rounded-2xl bg-fill'), { height: HEIGHT }]}
    >
      <LineIcon name="user" size={18} />
      <Text textWithoutTranslation={String(count)} type="callout" />
      <LineIcon name="chevron-down" size={16} />
    </Pressable>
  );
}

/** Passengers, savings and the pay button: the foot of every screen that sells tickets. */
export function PaymentFooterWithoutPPWidget(checkout: Checkout) {
  const theme = useTheme();
  const { legs, onChange, paymentFooterUIConfig, isBuying } = checkout;
  const { notes, payButton, sheets, isBusy, openSelector } = useCheckout(checkout);

  // With chosen seats, and one fare for all, there is nothing to choose.
  const hasChoice = legs.some(leg => !leg.isCountFixed || leg.categories.length > 1);
  // A purchase removes the counter altogether, whereas a fare that is only being reloaded leaves
  // it in place, disabled through isBusy.
  const isCounting = hasChoice && !isBuying;
  const [leg] = legs;
  const category = getInlineTicketStepperLeg(legs)?.categories[0];
  const counter = () => {
    if (leg && category)
      return (
        <CategoryStepper
          onChange={onChange}
          paymentFooterUIConfig={paymentFooterUIConfig}
          leg={leg}
          category={category}
          maxTickets={leg.maxTickets}
          disabled={isBusy}
          height={HEIGHT}
        />
      );
    // Shows the largest number on one leg, not a sum: 2 tickets on one leg and 3 wanted on another
    // give 3.
    return <PassengersButton count={everyoneOn(legs)} disabled={isBusy} onPress={openSelector} />;
  };

  return (
    <View testID="payment-footer" style={theme.style('gap-2')}>
      {notes}
      {/* Where a sheet asks who travels, they stand there. */}
      {(!hasChoice || category) && <TicketNotes legs={legs} />}
      <View style={theme.style('flex-row flex-wrap items-center gap-2')}>
        {isCounting && counter()}
        <View style={theme.style('flex-1 min-w-32')}>{payButton}</View>
      </View>
      {isCounting && leg && category && <TicketCapNote leg={leg} maxTickets={leg.maxTickets} />}
      {sheets}
    </View>
  );
}
