import { useState } from 'react';
import { View } from 'react-native';
import type { CumulativeOfferResp } from '@/api/entities/money/combined-offers';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import { logEvent } from '@/app/analytics/log-event';
import { LineIcon } from '@/design/icons/LineIcon';
import { Shimmer } from '@/design/loading/Shimmer';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { MODES, mapModeToTransitType } from '../../modes/modes';
import { CategoryStepper } from '../passengers/CategorySelector';
import { passengerTexts } from '../passengers/passenger-texts';
import { countOf, getInlineTicketStepperLeg } from '../passengers/selections';
import { calculateDiscountText, rupees, totalsOf } from '../passengers/totals';
import { FarAwayModal, isRiderFarFrom } from './FarAwayModal';
import { footerTexts as texts } from './footer-texts';
import { PayButton } from './PayButton';
import { type Passengers, TicketSelectorModalBS } from './TicketSelector';

const HEIGHT = 56;

interface PaymentFooterProps extends Passengers {
  offer?: CumulativeOfferResp;
  /** Where a bus is boarded at once, so that a rider far from there is asked first. */
  busStop?: FRFSStationAPI;
  /** The number of passengers is given, as by chosen seats. */
  isCountFixed?: boolean;
  isBuying: boolean;
  /** The fare is being fetched again. */
  isLoading?: boolean;
  onPay(): void;
}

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

function Saving({ text }: { text: string }) {
  const theme = useTheme();
  return (
    <View
      testID="ticket-saving"
      style={theme.style('flex-row items-center gap-2 px-3 py-2 rounded-xl bg-successSoft')}
    >
      <LineIcon name="tag" size={15} color={theme.success} />
      <Text textWithoutTranslation={text} type="body-5" tone="success" style={theme.style('flex-1')} />
    </View>
  );
}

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
export function PaymentFooter({
  offer,
  busStop,
  isCountFixed,
  isBuying,
  isLoading = false,
  onPay,
  ...passengers
}: PaymentFooterProps) {
  const theme = useTheme();
  const t = useTranslate();
  const [sheet, setSheet] = useState<'passengers' | 'farAway'>();
  const { legs } = passengers;
  const { amount, originalAmount, ticketCount } = totalsOf(legs);
  const transits = legs.map(leg => mapModeToTransitType(leg.travelMode));
  const isBusy = isBuying || isLoading;
  const close = () => setSheet(undefined);

  const pay = () => {
    close();
    logEvent('ZV_JOURNEY_INFO_PAY', { ticketCount, fare: amount });
    screenReader.announce(t(texts.ProcessingYourBooking));
    onPay();
  };
  const payButton = (
    <PayButton
      {...{ amount, originalAmount, transits }}
      isConfirmingJourney={isBuying}
      isLoading={isBusy}
      onPress={() => (isRiderFarFrom(busStop) ? setSheet('farAway') : pay())}
    />
  );

  const discounts = legs.map(({ categories, selections, travelMode }) =>
    calculateDiscountText(categories, selections, MODES[mapModeToTransitType(travelMode)].discountLabel),
  );
  const offerText = offer?.offerListResp.length
    ? offer.offerTitle.trim() || offer.offerDescription.trim()
    : undefined;
  const savings = [...new Set([offerText, ...discounts])].map(
    text => !!text && <Saving key={text} text={text} />,
  );

  const counter = () => {
    const [leg] = legs;
    const category = getInlineTicketStepperLeg(legs)?.categories[0];
    if (leg && category)
      return (
        <CategoryStepper
          {...passengers}
          leg={leg}
          category={category}
          maxTickets={leg.maxTickets}
          disabled={isBusy}
          height={HEIGHT}
        />
      );
    return (
      <PassengersButton
        count={Math.max(...legs.map(each => countOf(each.selections)))}
        disabled={isBusy}
        onPress={() => setSheet('passengers')}
      />
    );
  };

  return (
    <View testID="payment-footer" style={theme.style('gap-2')}>
      {savings}
      <View style={theme.style('flex-row items-center gap-2')}>
        {!isCountFixed && !isBuying && counter()}
        <View style={theme.style('flex-1')}>{payButton}</View>
      </View>
      {sheet === 'passengers' && (
        <TicketSelectorModalBS {...passengers} onClose={close}>
          {savings}
          {payButton}
        </TicketSelectorModalBS>
      )}
      {sheet === 'farAway' && <FarAwayModal amount={rupees(amount)} onContinue={pay} onCancel={close} />}
    </View>
  );
}
