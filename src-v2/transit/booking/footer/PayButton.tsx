/*
 * Draws the button that pays for a journey, with a content that depends on the state: a loader, an
 * invitation to start, or a label with the price. Waiting comes before the price, so no amount
 * shows while a payment is being made. The label comes from the modes that are bought, unless the
 * caller gives its own.
 */
import { View } from 'react-native';
import { LoadingDots } from '@/design/animations/LoadingDots';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { TeravinFlipLoaderContent } from './FlipLoader';
import { footerTexts as texts } from './footer-texts';

const callsToAction = new Map([
  ['bus', texts.BookBus],
  ['metro', texts.BookMetro],
  ['train', texts.BookTrain],
]);

const hasTransit = (transits: readonly string[], mode: string) => transits.includes(mode);

/**
 * Repeated modes count once: two bus legs still say "bus", while a bus and a metro get the general
 * text. So does a single mode that isn't in the map. An empty list has a text of its own, without
 * a price in mind.
 */
function getCtaText(transits: readonly string[]) {
  const [only, another] = new Set(transits);
  if (only === undefined) return texts.BookTickets;
  return (!another && callsToAction.get(only)) || texts.BookTicketsAt;
}

interface PayButtonProps {
  amount: number;
  /** Before discounts. */
  originalAmount?: number;
  /** "bus", "metro" or "train" for each leg that is bought. */
  transits: readonly string[];
  /**
   * Matters only while loading: together with a train leg it brings up the named steps in place of
   * the dots.
   */
  isConfirmingJourney: boolean;
  isLoading: boolean;
  onPress(): void;
  /**
   * Replaces the label made from the modes, and also keeps the struck-out price away.
   */
  buttonText?: string;
  buttonColor?: string;
  textColor?: string;
}

/** Says what will be bought and for how much. */
export function PayButton({
  amount,
  originalAmount = amount,
  transits,
  isConfirmingJourney,
  isLoading,
  onPress,
  buttonText,
  buttonColor,
  textColor,
}: PayButtonProps) {
  const theme = useTheme();
  const t = useTranslate();
  const color = textColor ?? theme.onPrimary;
  const waiting = t(texts.ProcessingPaymentPleaseWait);

  const content = () => {
    // Has to come before the plain loading case, which would otherwise catch train bookings too.
    if (isLoading && isConfirmingJourney && hasTransit(transits, 'train'))
      return <TeravinFlipLoaderContent textColor={color} loadingAccessibilityLabel={waiting} />;
    if (isLoading) {
      return (
        <View
          accessible
          accessibilityRole="progressbar"
          accessibilityLabel={waiting}
          style={theme.style('w-12 h-6')}
        >
          <LoadingDots color={color} />
        </View>
      );
    }
    // A free journey has nothing to pay, so neither a label nor `ticket-total` is drawn.
    if (amount === 0) return <Text textKey={texts.StartJourney} type="callout" style={{ color }} />;
    // With 40 before discounts and 36 now, 40 is struck out beside 36. `originalAmount` falls back
    // to `amount`, so without a discount only one price shows.
    return (
      <>
        <Text
          textWithoutTranslation={buttonText ?? t(getCtaText(transits))}
          type="callout"
          numberOfLines={2}
          style={{ color, flexShrink: 1, textAlign: 'center' }}
        />
        {!buttonText && originalAmount !== amount && (
          <Text
            aria-hidden
            textWithoutTranslation={amountText(originalAmount)}
            type="body"
            style={[theme.style('line-through'), { color }]}
          />
        )}
        <Text
          testID="ticket-total"
          textWithoutTranslation={amountText(amount)}
          type="callout"
          style={{ color }}
        />
      </>
    );
  };
  // The button still knows that it is loading, but its own loader is off, since the content has
  // drawn one.
  return (
    <Button
      testID="journey-info-pay-button"
      bgColor={buttonColor}
      isLoading={isLoading}
      showLoader={false}
      onPress={onPress}
    >
      {content()}
    </Button>
  );
}
