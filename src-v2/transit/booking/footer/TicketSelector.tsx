/*
 * Shows a sheet with one card for each leg, in which the rider sets the passengers, and below them
 * the price breakdown, the ticket notes and whatever the caller passes as children. It keeps no
 * counts itself: a change goes out through onChange and comes back as new legs, from which the
 * cards and the breakdown are drawn again.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { CategorySelector, type LegPassengersProps } from '../../legs/passengers/CategorySelector';
import { passengerTexts } from '../../legs/passengers/passenger-texts';
import { TicketPriceBreakdown } from '../../legs/passengers/TicketPriceBreakdown';
import { ModeTile } from '../../modes/ModeIcon';
import { mapModeToTransitType } from '../../modes/modes';
import { type LegOnSale, nameOfLeg } from './leg-on-sale';
import { TicketNotes } from './TicketNotes';

/**
 * Checkout extends this too, so the footer, its hook and this sheet agree on the legs and on the
 * callback that changes them.
 */
export interface Passengers extends Pick<LegPassengersProps, 'onChange' | 'paymentFooterUIConfig'> {
  legs: readonly LegOnSale[];
}

interface TicketSelectorProps extends Passengers {
  /**
   * Called by the frame's close control as well as by ShownSheet, so the caller must stop
   * rendering the sheet in response.
   */
  onModalDismiss(): void;
  /** What stands below the legs: savings and the pay button. */
  children: ReactNode;
}

function TicketSelectorModalBS({ legs, onModalDismiss, children, ...passengers }: TicketSelectorProps) {
  const theme = useTheme();
  const t = useTranslate();
  // The key is legOrder, which must differ between legs. The heading adds the destination where
  // there is one, which tells two bus legs apart.
  const card = (leg: LegOnSale) => {
    const type = mapModeToTransitType(leg.travelMode);
    return (
      <View key={leg.legOrder} style={theme.style('gap-3 p-3 rounded-2xl border border-line')}>
        <View style={theme.style('flex-row items-center gap-2')}>
          <ModeTile type={type} size={28} />
          <Text
            textWithoutTranslation={nameOfLeg(leg, t)}
            type="body-1"
            numberOfLines={1}
            style={theme.style('flex-1')}
          />
        </View>
        <CategorySelector
          {...passengers}
          leg={leg}
          maxTickets={leg.maxTickets}
          isCountFixed={leg.isCountFixed}
        />
      </View>
    );
  };
  return (
    <SheetFrame testID="ticket-selector" titleKey={passengerTexts.ChoosePassengers} onClose={onModalDismiss}>
      {legs.map(card)}
      <View>
        <TicketPriceBreakdown legs={legs} />
        <TicketNotes legs={legs} />
      </View>
      {children}
    </SheetFrame>
  );
}

/** The sheet in which the rider says who travels on each leg. */
export const JourneyPaymentModal = (props: TicketSelectorProps) => (
  <ShownSheet
    onClose={props.onModalDismiss}
    showHandle={false}
    backgroundColor={props.paymentFooterUIConfig?.backgroundColor}
  >
    <TicketSelectorModalBS {...props} />
  </ShownSheet>
);
