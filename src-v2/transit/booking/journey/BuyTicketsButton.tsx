/*
 * Offers tickets for a journey in the store through a single button that opens the passenger
 * sheet. The legs go from the store through combineSplitLegs into useJourneyPayment, whose
 * selections and callbacks then feed useCheckout. Paying happens inside the sheet, where onPay
 * leads to confirmJourney, and a refreshed journey is written back to the store.
 */
import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { Button, type ButtonProps } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { selectJourneyLegs, selectJourneyWithId } from '../../journey/journey-selectors';
import { journeyActions } from '../../journey/journey-slice';
import { combineSplitLegs } from '../../legs/connected-legs';
import { TeravinFlipLoaderButton } from '../footer/FlipLoader';
import { footerTexts } from '../footer/footer-texts';
import { useCheckout } from '../footer/use-checkout';
import { RailwayPopUps } from '../railway/RailwayPopUps';
import { useJourneyPayment } from './use-journey-payment';

/**
 * Names both button variants for tests, and is the plain button's analytics event as well.
 */
const BUY_ID = 'buy-journey-tickets';

interface BuyTicketsProps extends Pick<ButtonProps, 'type' | 'size' | 'style'> {
  /** The one that the rider is on, unless given. */
  journeyId?: string;
}

/** Sells tickets for a journey that was started without any. Renders nothing if no leg ahead needs one. */
export function BuyTicketsButton({ type = 'primary', size, style, ...props }: BuyTicketsProps) {
  const theme = useTheme();
  const liveJourneyId = useAppSelector(selectLiveJourneyId);
  // An id from the caller wins over the live journey's. The last fallback keeps this a string,
  // since the hooks below run even when there is no journey.
  const journeyId = props.journeyId ?? liveJourneyId ?? '';
  const legs = useAppSelector(state => selectJourneyLegs(state, journeyId));
  const offer = useAppSelector(state => selectJourneyWithId(state, journeyId)?.offer);
  const payment = useJourneyPayment({
    // The store holds a leg once for each of its lines, but one ticket covers them all.
    journey: { journeyId, legs: combineSplitLegs(legs) },
    // Stored under the same id, so the selectors above pick up the new legs and offer.
    onRefreshed: payload => dispatch(journeyActions.setJourneyResp({ id: journeyId, payload })),
  });
  const { legCategorySelections, isConfirmingJourney, confirmJourney } = payment;
  // The pay button and the notes aren't taken from the result, because the sheet already contains
  // them.
  const { sheets, openSelector } = useCheckout({
    legs: legCategorySelections,
    onChange: payment.handleCategoryQuantityChange,
    offer,
    busStop: payment.busStop,
    isBusMuchLater: payment.isBusMuchLater,
    isBuying: isConfirmingJourney,
    question: payment.question,
    onPay: confirmJourney,
  });
  // Must stay below the hooks: React needs them in the same order at each render, and this flag
  // can change between renders.
  if (!payment.hasBookableLeg) return null;

  const hasSubwayLeg = legCategorySelections.some(leg => leg.travelMode === 'Subway');
  const button = {
    type,
    size,
    style,
    testID: BUY_ID,
    textKey: footerTexts.BookTickets,
    prefix: <LineIcon name="ticket" size={20} color={type === 'primary' ? theme.onPrimary : theme.text} />,
    isLoading: isConfirmingJourney,
    onPress: openSelector,
  };
  return (
    <>
      {hasSubwayLeg ? <TeravinFlipLoaderButton {...button} /> : <Button {...button} eventName={BUY_ID} />}
      {sheets}
      {hasSubwayLeg && <RailwayPopUps onHandsetMoved={confirmJourney} />}
    </>
  );
}
