/*
 * Draws the top row of a completion screen: a close button, a ticket button on request, and
 * whatever the caller adds at the far end. It holds no state and leaves both presses to the
 * caller.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { tailwind } from '@/design/styling/utility-classes';
import { useTranslate } from '@/i18n/translate';
import { completionTexts as texts } from './completion-texts';

interface ScreenHeaderProps {
  onGoBack(): void;
  /**
   * Whether the button is there depends on `showTicketIcon` alone, so pass the two together.
   */
  onShowTicket?(): void;
  showTicketIcon?: boolean;
  /** At the other end of the row. */
  children?: ReactNode;
}

/**
 * The row spreads its items: with two they stand at opposite ends, with three the ticket button
 * comes between them.
 */
export function ScreenHeader({ onGoBack, onShowTicket, showTicketIcon, children }: ScreenHeaderProps) {
  const t = useTranslate();
  return (
    <View style={tailwind.style('flex-row items-center justify-between pt-3')}>
      <RoundButton
        testID="close-screen"
        accessibilityLabel={t(texts.CloseCompletion)}
        ground="surface"
        onPress={onGoBack}
      >
        <LineIcon name="close" size={20} />
      </RoundButton>
      {showTicketIcon && (
        <RoundButton
          testID="show-ticket"
          accessibilityLabel={t(texts.ShowTicketOfJourney)}
          ground="surface"
          onPress={onShowTicket}
        >
          <LineIcon name="ticket" size={20} />
        </RoundButton>
      )}
      {children}
    </View>
  );
}
