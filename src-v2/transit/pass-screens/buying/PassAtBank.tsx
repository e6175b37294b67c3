/*
 * Takes the open pass order from the store, asks `standingOf` how it stands, and shows a note with
 * its amount only while the answer is 'underWay'. The question is put again whenever the order
 * changes or the app becomes visible.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { standingOf } from '@/payments/orders/follow-order';
import { selectOpenPassOrder } from '../../booking/purchase/ticket-orders-slice';
import { passTexts as texts } from '../../passes/pass-texts';

/**
 * Stands where a pass is offered, for riders who have paid for one already that the bank hasn't confirmed.
 */
export function PassAtBank() {
  const theme = useTheme();
  const { orderId, amount } = useAppSelector(selectOpenPassOrder) ?? {};
  const isVisible = useIsVisible();
  // Keeps the order's id, not a flag, so an answer about an earlier order can't bring up the note
  // for a new one.
  const [heldId, setHeldId] = useState<string>();

  // Who only closed the bank's page has paid nothing.
  useEffect(() => {
    if (!orderId || !isVisible) return;
    let isWanted = true;
    void standingOf(orderId).then(({ is }) => {
      // 'notKnown' leaves the last answer standing; other answers except 'underWay' clear it.
      if (isWanted && is !== 'notKnown') setHeldId(is === 'underWay' ? orderId : undefined);
    });
    return () => {
      isWanted = false;
    };
  }, [orderId, isVisible]);

  if (!amount || !orderId || heldId !== orderId) return null;
  return (
    <View
      testID="pass-at-bank"
      style={theme.style('flex-row items-center gap-2 p-3 rounded-2xl bg-infoSoft')}
    >
      <LineIcon name="clock" size={18} color={theme.info} />
      <Text
        textKey={texts.PassMoneyIsWithBank}
        args={[amountText(amount)]}
        type="body-4"
        style={theme.style('flex-1')}
      />
    </View>
  );
}
