/*
 * Shows the method that will pay for the ride and opens the sheet with the payment options when
 * pressed. The method is read from the store, and its label, its icon and the selected id in the
 * sheet are all derived from that one value. Both forms share the same pressable and the same
 * sheet, and differ only in layout.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { idOfMethod, selectRidePaymentMethod } from '@/payments/cards/saved-cards';
import { useSavedCards } from '@/payments/cards/use-stripe-payments';
import { ferroxConfirmSize } from './FerroxConfirmButton';
import { cardLabel, FerroxPaymentOptionsSheet } from './FerroxPaymentOptionsSheet';
import { ferroxTexts as texts } from './ferrox-texts';

/** How the ride will be paid. The compact form stands beside the way to book. */
export function FerroxPaymentBar({ compact }: { compact: boolean }) {
  const t = useTranslate();
  const theme = useTheme();
  // Brings the default card, which pays when the rider has chosen nothing.
  useSavedCards();
  // With neither a chosen method nor a default card the bar shows cash, and the sheet marks cash
  // as selected, since it gets its id from this same value.
  const method = useAppSelector(selectRidePaymentMethod) ?? 'Cash';
  // The sheet is mounted only while this is true, so each opening starts with fresh state inside
  // it.
  const [isOpen, setIsOpen] = useState(false);
  const label = method === 'Cash' ? t('Cash') : cardLabel(method);
  // One element serves both layouts; only its size depends on the form, 16 in the compact one and
  // 22 in the full one.
  const icon = <LineIcon name={method === 'Cash' ? 'cash' : 'card'} size={compact ? 16 : 22} />;
  return (
    <>
      <Pressable
        testID="ferrox_payment_bar"
        eventName="ferrox_payment_bar"
        accessibilityRole="button"
        onPress={() => setIsOpen(true)}
        style={
          compact
            ? [theme.style('flex-1 justify-center px-3 bg-page'), ferroxConfirmSize]
            : theme.style('flex-row items-center gap-3 h-[46px] px-3 rounded-2xl bg-page')
        }
      >
        {compact ? (
          <>
            <Text textKey={texts.PayVia} type="body-6" tone="muted" />
            <View style={theme.style('flex-row items-center gap-1.5')}>
              {icon}
              <Text
                textWithoutTranslation={label}
                type="body-5"
                numberOfLines={1}
                ellipsizeMode="head"
                style={theme.style('shrink')}
              />
              <LineIcon name="chevron-down" size={14} />
            </View>
          </>
        ) : (
          <>
            {icon}
            <Text textKey={texts.PaidWith} args={[label]} type="body-1" style={theme.style('flex-1')} />
            <LineIcon name="chevron-right" size={18} color={theme.muted} />
          </>
        )}
      </Pressable>
      {isOpen && (
        <FerroxPaymentOptionsSheet selectedId={idOfMethod(method)} onClose={() => setIsOpen(false)} />
      )}
    </>
  );
}
