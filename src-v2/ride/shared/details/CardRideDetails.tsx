/*
 * Lays out a trip from top to bottom: the pickup, each stop, then on request the fare, and last
 * whatever footer the caller adds. All of it comes in through props, and presses go back out
 * through callbacks. CardRideDetails turns the list of stops into StopInfo rows and hands the
 * remaining props to FareDetails, which splits them between the fare header, the paying card and
 * the rate card button.
 */
import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { cardLabel } from '@/payments/cards/card-label';
import { PaymentCardBrandLogo } from '@/payments/cards/PaymentCardBrandLogo';
import { getPickupEditBlockTextKey } from '../changes/change-rules';
import { FareHeader } from './FareHeader';
import { RateCardButton } from './RateCardButton';
import { StopInfo } from './StopInfo';

export interface CardRideDetailsProps {
  originTitle?: string;
  originAddress?: string;
  /**
   * Shows the edit link at the pickup. A block reason doesn't remove that link, it only greys it.
   */
  originEditable?: boolean;
  /** The last one is the destination. */
  stops: readonly { area?: string; address?: string; editable?: boolean }[];
  /**
   * Only 'ATTEMPTS_EXHAUSTED' leads to a hint; other values are ignored.
   */
  pickupEditBlockReason?: string;
  onEditPickupClick?(): void;
  /**
   * Shared by all stops and the destination, without telling which of them was pressed.
   */
  onEditDestinationClick?(): void;
  /**
   * The fare block appears only with this set; a fare on its own isn't shown.
   */
  showFareDetails?: boolean;
  /** With its currency. */
  fare?: string;
  isFinal?: boolean;
  compactFareHeader?: boolean;
  paymentKey?: AnyTextKey;
  /** The saved card that pays. */
  defaultPaymentMethodVal?: { cardBrand?: string; cardLastFourDigits?: string };
  /**
   * Without a handler, the rate card button is left out.
   */
  onRateCardPress?(): void;
  wrapperStyles?: StyleProp<ViewStyle>;
  footerContent?: ReactNode;
}

/**
 * The card line needs the last digits: a brand alone shows nothing, while digits without a brand
 * still do.
 */
function FareDetails({
  fare = '',
  defaultPaymentMethodVal: paidBy,
  ...card
}: Omit<CardRideDetailsProps, 'stops'>) {
  const theme = useTheme();
  return (
    <View style={theme.style('gap-3 mt-4 pt-4 border-t border-line')}>
      <FareHeader
        fare={fare}
        isFinal={card.isFinal}
        paymentKey={card.paymentKey}
        isCompact={card.compactFareHeader}
      />
      {paidBy?.cardLastFourDigits && (
        <View style={theme.style('flex-row items-center gap-2')}>
          <PaymentCardBrandLogo cardBrand={paidBy.cardBrand ?? ''} />
          <Text textWithoutTranslation={cardLabel(paidBy.cardLastFourDigits)} type="body-2" />
        </View>
      )}
      {card.onRateCardPress && (
        <RateCardButton testID="trip_details_rate_card" onPress={card.onRateCardPress} />
      )}
    </View>
  );
}

/**
 * A ride's pickup and stops, each with its edit where it has one, and its fare. It knows no
 * store, so any ride can be shown.
 */
export function CardRideDetails({ stops, ...card }: CardRideDetailsProps) {
  const t = useTranslate();
  const blockedKey = getPickupEditBlockTextKey(card.pickupEditBlockReason);
  // Position decides the kind. Three stops become 'stop', 'stop' and 'drop', and one stop is a
  // 'drop'. With none, the pickup itself is last and gets no line below it.
  return (
    <View style={card.wrapperStyles}>
      <StopInfo
        kind="pickup"
        title={card.originTitle}
        address={card.originAddress}
        isLast={stops.length === 0}
        editable={card.originEditable}
        editBlockedHint={blockedKey && t(blockedKey)}
        onEditClick={card.onEditPickupClick}
      />
      {stops.map(({ area, address, editable }, i) => (
        <StopInfo
          // biome-ignore lint/suspicious/noArrayIndexKey: a trip may pass the same place twice
          key={i}
          kind={i === stops.length - 1 ? 'drop' : 'stop'}
          title={area}
          address={address}
          isLast={i === stops.length - 1}
          editable={editable}
          onEditClick={card.onEditDestinationClick}
        />
      ))}
      {card.showFareDetails && <FareDetails {...card} />}
      {card.footerContent}
    </View>
  );
}
