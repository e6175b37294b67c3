/*
 * Draws one offer and reports presses to its parent, which decides what is chosen. The card itself
 * keeps only a countdown to the end of the offer. That countdown first replaces the service tier
 * with the time left, and at zero dims the card and disables its button. The flags from the parent
 * choose between the plain, self-taking, confirmed and ruled-out looks.
 */
import { View } from 'react-native';
import type { QuoteAPIEntity } from '@/api/entities/rides/quotes';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { useGlimraTranslation } from '@/i18n/translate';
import { Rating } from '../../driver/Rating';
import { endOfQuote } from '../../lifecycle/driver-search/valid-quotes';
import { useCountdown } from './use-countdown';

interface QuoteCardProps {
  quote: QuoteAPIEntity;
  onConfirm(quote: QuoteAPIEntity): void;
  onCancelAutoConfirm(): void;
  isAutoConfirming: boolean;
  isConfirmed: boolean;
  /**
   * Dims and disables this card while its offer is still valid, so that a second driver can't be
   * picked from it.
   */
  isAnotherQuoteConfirmed: boolean;
  /**
   * Goes to the button as the argument of its label, whichever label is shown.
   */
  autoConfirmSecondsLeft: number;
}

/**
 * The contents come in more than one shape. The check for driverName narrows the type, and without
 * that field the card leaves out name and rating.
 */
const driverOf = ({ quoteDetails: { contents } }: QuoteAPIEntity) =>
  'driverName' in contents ? contents : undefined;

/** One driver's offer: who, how far away and for how much. */
export function QuoteCard(props: QuoteCardProps) {
  const theme = useTheme();
  const { quote, isAutoConfirming, isConfirmed, isAnotherQuoteConfirmed, autoConfirmSecondsLeft } = props;
  // The countdown starts at 20 at most: an offer with 90 seconds left reads 20 until its last 20
  // seconds begin.
  const secondsLeft = useCountdown(endOfQuote(quote));
  const driver = driverOf(quote);
  // Seconds become whole minutes, never fewer than one: 400 s gives 6.67 and shows 7, while 20 s
  // rounds to 0 and shows 1.
  const minutes = Math.max(1, Math.round((driver?.durationToPickup ?? 0) / 60));
  const away = useGlimraTranslation('MinutesAway', [minutes]);
  const holdsFor = useGlimraTranslation('OfferHoldsFor', [secondsLeft]);
  // Since 20 also stands for any longer time, only 19 down to 1 counts as ending. While the offer
  // takes itself, the button already shows a countdown, so a second one is held back.
  const isEnding = secondsLeft > 0 && secondsLeft < 20 && !isAutoConfirming && !isConfirmed;
  const { amount, currency } = quote.estimatedFareWithCurrency;
  // A confirmed offer doesn't run out on screen: its button keeps loading even when the countdown
  // reaches zero.
  const isOver = secondsLeft === 0 && !isConfirmed;
  const isOff = isOver || isAnotherQuoteConfirmed;
  return (
    <View
      testID={`quote-${quote.id}`}
      style={[
        theme.style('rounded-2xl border px-4 py-4 gap-3'),
        { borderColor: isConfirmed ? theme.primary : theme.line, opacity: isOff ? 0.45 : 1 },
      ]}
    >
      <View style={theme.style('flex-row items-center gap-3')}>
        <View style={theme.style('w-11 h-11 rounded-full bg-fill items-center justify-center')}>
          <LineIcon name="user" size={22} />
        </View>
        <View style={theme.style('flex-1')}>
          <View style={theme.style('flex-row items-center gap-1.5')}>
            <Text textWithoutTranslation={driver?.driverName} type="callout" numberOfLines={1} />
            {driver?.rating !== undefined && <Rating value={driver.rating} />}
          </View>
          <Text
            textWithoutTranslation={[away, isEnding ? holdsFor : quote.serviceTierName]
              .filter(Boolean)
              .join(' · ')}
            type="body-4"
            tone="muted"
          />
        </View>
        <Text textWithoutTranslation={formatCurrencyWithSymbol(amount, currency)} type="subhead-800" />
      </View>
      <View style={theme.style('flex-row gap-2')}>
        {isAutoConfirming && (
          <View style={theme.style('flex-1')}>
            <Button
              type="secondary"
              textKey="KeepChoosing"
              testID="keep-choosing"
              onPress={props.onCancelAutoConfirm}
            />
          </View>
        )}
        <View style={theme.style('flex-1')}>
          <Button
            type={isAutoConfirming || isConfirmed ? 'primary' : 'secondary'}
            textKey={isOver ? 'OfferIsOver' : isAutoConfirming ? 'TakingOfferIn' : 'TakeOffer'}
            args={[autoConfirmSecondsLeft]}
            testID={`take-${quote.id}`}
            eventName="take-offer"
            isLoading={isConfirmed}
            disabled={isOff}
            onPress={() => props.onConfirm(quote)}
          />
        </View>
      </View>
    </View>
  );
}
