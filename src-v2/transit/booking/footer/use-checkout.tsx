import { useState } from 'react';
import { View } from 'react-native';
import type { CumulativeOfferResp } from '@/api/entities/money/combined-offers';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import { logEvent } from '@/app/analytics/log-event';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { OfferStrip } from '@/offers/strip/OfferStrip';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { passengerTexts } from '../../legs/passengers/passenger-texts';
import { countOf } from '../../legs/passengers/selections';
import { calculateDiscountText, totalsOf } from '../../legs/passengers/totals';
import { MODES, mapModeToTransitType } from '../../modes/modes';
import type { EarlierQuestion } from '../purchase/use-purchase';
import { EarlierPurchaseModal } from './EarlierPurchaseModal';
import { FarAwayModal, isRiderFarFrom } from './FarAwayModal';
import { footerTexts as texts } from './footer-texts';
import { everyoneOn, nameOfLeg } from './leg-on-sale';
import { PayButton } from './PayButton';
import { JourneyPaymentModal, type Passengers } from './TicketSelector';

export interface Checkout extends Passengers {
  offer?: CumulativeOfferResp;
  /** The stop of a bus that the rider boards first. A rider who is far from it is asked before paying. */
  busStop?: FRFSStationAPI;
  /** The bus leaves so late that its ticket may have run out by then. */
  isBusMuchLater?: boolean;
  isBuying: boolean;
  /** What the rider is asked before they buy the same once more. */
  question?: EarlierQuestion;
  /** The fare is being fetched again. */
  isLoading?: boolean;
  onPay(): void;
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

/** Names each leg on which not all passengers have a ticket, as where one booking doesn't hold so many. */
function LegsForSome({ legs }: Pick<Passengers, 'legs'>) {
  const t = useTranslate();
  const everyone = everyoneOn(legs);
  return legs
    .filter(({ selections }) => countOf(selections) < everyone)
    .map(leg => (
      <Text
        key={leg.legOrder}
        testID="leg-for-some"
        textKey={texts.TicketsForSomeOnLeg}
        args={[nameOfLeg(leg, t), countOf(leg.selections), everyone]}
        type="body-5"
      />
    ));
}

/** A rider who adds a fare that suits them better may not see that the usual one still counts, too. */
function TicketCount({ legs }: Pick<Passengers, 'legs'>) {
  const theme = useTheme();
  const count = Math.max(...legs.map(({ selections }) => countOf(selections)));
  return (
    <Text
      testID="ticket-count"
      textKey={count === 1 ? passengerTexts.OneTicket : passengerTexts.TicketCount}
      args={[count]}
      type="body-1"
      style={theme.style('text-center')}
    />
  );
}

/**
 * The pay button, what the rider ought to know, and the sheets before a payment. The caller lays them out.
 */
export function useCheckout({
  legs,
  onChange,
  paymentFooterUIConfig,
  offer,
  busStop,
  isBusMuchLater,
  isBuying,
  question,
  isLoading = false,
  onPay,
}: Checkout) {
  const t = useTranslate();
  const [sheet, setSheet] = useState<'passengers' | 'farAway'>();
  const { amount, originalAmount, ticketCount } = totalsOf(legs);
  const transits = legs.map(leg => mapModeToTransitType(leg.travelMode));
  const isBusy = isBuying || isLoading;
  const close = () => setSheet(undefined);

  const onCtaButtonPress = () => {
    close();
    logEvent('ZV_JOURNEY_INFO_PAY', { ticketCount, fare: amount });
    screenReader.announce(t(texts.ProcessingYourBooking));
    onPay();
  };
  const payButton = (
    <PayButton
      amount={amount}
      originalAmount={originalAmount}
      transits={transits}
      isConfirmingJourney={isBuying}
      isLoading={isBusy}
      onPress={() => (isRiderFarFrom(busStop) ? setSheet('farAway') : onCtaButtonPress())}
    />
  );

  const discounts = legs.map(({ categories, selections, travelMode }) =>
    calculateDiscountText(categories, selections, MODES[mapModeToTransitType(travelMode)].discountLabel),
  );
  const notes = (
    <>
      <LegsForSome legs={legs} />
      {isBusMuchLater && (
        <Text testID="bus-is-later" textKey={texts.BusTicketRunsFromPurchase} type="body-4" tone="muted" />
      )}
      <OfferStrip offer={offer} />
      {[...new Set(discounts)].map(text => !!text && <Saving key={text} text={text} />)}
    </>
  );

  const sheets = (
    <>
      {sheet === 'passengers' && (
        <JourneyPaymentModal
          legs={legs}
          onChange={onChange}
          paymentFooterUIConfig={paymentFooterUIConfig}
          onModalDismiss={close}
        >
          {notes}
          <TicketCount legs={legs} />
          {payButton}
        </JourneyPaymentModal>
      )}
      {sheet === 'farAway' && (
        <FarAwayModal amount={amountText(amount)} onContinue={onCtaButtonPress} onCancel={close} />
      )}
      {question && <EarlierPurchaseModal {...question} />}
    </>
  );
  return { payButton, notes, sheets, isBusy, openSelector: () => setSheet('passengers') };
}
