/*
 * Tells the rider about unpaid dues in the place where it is mounted, and asks for the amount
 * again whenever that place comes into view. `useClearDues` supplies the state that chooses
 * between the two banners, `InProcess` and `Unpaid`. Pressing the unpaid one opens the card sheet.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { selectAreCardsOn } from '../cards/saved-cards';
import { ClearDuesModal } from './ClearDuesModal';
import { duesTexts } from './dues-texts';
import { UnpaidCardIcon } from './UnpaidCardIcon';
import { useClearDues } from './use-clear-dues';

/**
 * Can't be pressed, so no second payment starts from here while one is processing. `accessible`
 * makes a screen reader treat the icon and both lines as one element.
 */
function InProcess() {
  const theme = useTheme();
  return (
    <View
      accessible
      role="status"
      style={theme.style('flex-row items-center gap-3 mx-5 mb-4 p-3 rounded-xl bg-[#FFFBEB]')}
    >
      <View
        aria-hidden
        style={theme.style(
          'w-9 h-9 items-center justify-center rounded-full border border-[#F59E0B] bg-[#FEF3C7]',
        )}
      >
        <Svg width={4} height={16} viewBox="0 0 4 16">
          <Path d="M2 2v7M2 14h.01" stroke="#F59E0B" strokeWidth={3} strokeLinecap="round" />
        </Svg>
      </View>
      <View style={theme.style('flex-1')}>
        <Text textKey={duesTexts.ClearDuesPaymentInProcess} type="body-700" />
        <Text textKey={duesTexts.ClearDuesWaitingForPaymentConfirmation} type="body-4" tone="muted" />
      </View>
    </View>
  );
}

/**
 * The gradient is laid out absolutely and comes first, so it lies behind the row, and
 * `overflow-hidden` clips it to the rounded corners.
 */
function Unpaid({ amount, onPress }: { amount: string; onPress: () => void }) {
  const theme = useTheme();
  return (
    <Pressable
      accessibilityRole="button"
      testID="pending_payment_banner"
      eventName="pending_payment_banner"
      onPress={onPress}
      style={theme.style('mx-5 mb-4 overflow-hidden rounded-2xl border border-[#FEF2F2]')}
    >
      <LinearGradient
        colors={['#FEF2F2', '#FFFFFF']}
        start={{ x: 0, y: 0 }}
        end={{ x: 0.5, y: 0 }}
        style={StyleSheet.absoluteFill}
      />
      <View style={theme.style('flex-row items-center gap-3 p-3')}>
        <UnpaidCardIcon size={42} />
        <Text
          textKey={duesTexts.ClearDuesPendingPaymentBanner}
          args={[amount]}
          type="body-1"
          style={theme.style('flex-1')}
        />
        <View style={theme.style('w-8 h-8 items-center justify-center rounded-full bg-[#F3F4F6]')}>
          <LineIcon name="arrow-right" size={14} color="#313131" />
        </View>
      </View>
    </Pressable>
  );
}

/**
 * Shows while dues are open or being paid, and opens the sheet that clears them. `whileAsked` keeps
 * its place until the first answer.
 */
export function PendingPaymentBanner({ whileAsked }: { whileAsked: ReactNode }) {
  const { isFirstAsked, hasDues, dueAmount, dueCurrency, clearDuesStatus, refetchDueAmount } = useClearDues();
  const [isOpen, setIsOpen] = useState(false);

  // The rider comes back here after each ride, and any ride may have left dues.
  const isVisible = useIsVisible();
  // The selector has to stand on the left of `&&`. On the right it would be skipped whenever the
  // banner is hidden, and React needs the same hooks in the same order on every render.
  const isWatched = useAppSelector(selectAreCardsOn) && isVisible;
  // Asks on mount if already watched, and again each time `isWatched` goes from false to true.
  // `refetchDueAmount` is a dependency, so it has to keep its identity between renders, or each
  // render would send a request.
  useEffect(() => {
    if (isWatched) void refetchDueAmount();
  }, [isWatched, refetchDueAmount]);

  // Processing goes before `hasDues`, since dues can still be listed while they are being paid.
  // The modal stands outside that choice, so it stays mounted when a payment started in it swaps
  // the banner or removes it.
  return (
    <>
      {isFirstAsked && whileAsked}
      {clearDuesStatus === 'processing' ? (
        <InProcess />
      ) : (
        hasDues && <Unpaid amount={amountText(dueAmount, dueCurrency)} onPress={() => setIsOpen(true)} />
      )}
      <ClearDuesModal visible={isOpen} onClose={() => setIsOpen(false)} />
    </>
  );
}
