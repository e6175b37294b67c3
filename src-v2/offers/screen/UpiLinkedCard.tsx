/*
 * Shows the linked UPI id in a card that is one large button, and hands each press to the parent.
 * It draws the id as given; whether there is one to show is decided by the earnings tab.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { earningsTexts } from '../earnings/earnings-texts';
import { offersScreenTexts as texts } from './offers-screen-texts';

/** Where the earnings go. A press changes it. */
export function UpiLinkedCard({ upiId, onEditPress }: { upiId: string; onEditPress(): void }) {
  const theme = useTheme();
  // The id may shrink and is cut to one line, so a long one leaves room for the chevron right
  // after it. The empty flexible view takes up the remaining width and pushes the coin to the far
  // edge. The coin is decoration and is hidden from screen readers.
  return (
    <View style={theme.style('gap-2')}>
      <Text textKey={texts.UpiLinked} type="subhead-700" accessibilityRole="header" />
      <Pressable
        testID="offers-edit-upi-button"
        eventName="offers-edit-upi-button"
        accessibilityRole="button"
        onPress={onEditPress}
        style={theme.style('rounded-2xl bg-surface p-4 gap-2')}
      >
        <View style={theme.style('flex-row items-center gap-3')}>
          <View style={theme.style('w-10 h-10 rounded-xl bg-page items-center justify-center')}>
            <LineIcon name="wallet" size={20} />
          </View>
          <Text
            textWithoutTranslation={upiId}
            type="subhead-700"
            numberOfLines={1}
            style={theme.style('shrink')}
          />
          <LineIcon name="chevron-right" size={18} color={theme.muted} />
          <View style={theme.style('flex-1')} />
          <Image aria-hidden image="zv_ic_rupee_coin_dot" style={{ width: 28, height: 28 }} />
        </View>
        <Text textKey={earningsTexts.EarningsCreditedToAccount} type="body-4" tone="muted" />
      </Pressable>
    </View>
  );
}
