/*
 * Draws the bar below the ride options: coupon, payment, and under them the control that books.
 * The button and the slide are driven by the same `confirm`, so booking follows one set of rules
 * whichever is shown. Its `isBusy` also goes to the payment row, which has to know when a booking
 * is under way.
 */
import { useWindowDimensions, View } from 'react-native';
import { selectScreenReaderEnabled } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { PaymentRow } from '../../shared/PaymentRow';
import { MovingButtonSlide } from '../confirm/MovingButtonSlide';
import type { ConfirmControl } from '../confirm/use-confirm-choice';
import { CouponRow } from '../coupons/CouponRow';

/**
 * The `px-4` of the bar is 16 on either side, 32 together: a window 390 wide leaves a track of
 * 358. Change it along with that padding, or the slide no longer fits its row.
 */
const SIDE_MARGINS = 32;

interface ChooseRideFooterProps {
  /** The name of the chosen option, as its card tells it. */
  name?: string;
  confirm: ConfirmControl;
}

/** The one thing to do next: book what is chosen. Screen readers get a button in place of the slide. */
export function ChooseRideFooter({ name = '', confirm }: ChooseRideFooterProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  const hasButton = useAppSelector(selectScreenReaderEnabled);
  return (
    <View style={[theme.style('bg-surface border-t border-fill px-4 pt-3'), { paddingBottom: bottom }]}>
      <CouponRow />
      <PaymentRow isBooking={confirm.isBusy} />
      {hasButton ? (
        <Button
          text={t('BookRideOf', [name])}
          testID="confirm-ride"
          disabled={!confirm.isEnabled}
          isLoading={confirm.isBusy}
          onPress={confirm.press}
        />
      ) : (
        <MovingButtonSlide
          label={t('SlideToBook', [name])}
          trackWidth={width - SIDE_MARGINS}
          confirm={confirm}
        />
      )}
    </View>
  );
}
