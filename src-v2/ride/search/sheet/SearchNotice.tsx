import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import type { AnyTextKey } from '@/i18n/translate';

interface SearchNoticeProps {
  icon: LineIconName;
  titleKey: AnyTextKey;
  descriptionKey: AnyTextKey;
  onRetry(): void;
  onChangePickup(): void;
}

/** Stands in the place of the ride options when there are none, with what the rider can do. */
export const SearchNotice = ({ icon, titleKey, descriptionKey, ...actions }: SearchNoticeProps) => (
  <View style={tailwind.style('flex-1 items-center justify-center px-8 pb-4')}>
    <View style={tailwind.style('w-16 h-16 rounded-full bg-neutral300 items-center justify-center mb-4')}>
      <LineIcon name={icon} size={28} />
    </View>
    <Text textKey={titleKey} type="subhead-700" style={tailwind.style('text-center')} />
    <Text
      textKey={descriptionKey}
      type="body"
      style={[tailwind.style('text-center mt-1 mb-6'), { color: colors.neutral700 }]}
    />
    <View style={tailwind.style('self-stretch gap-2')}>
      <Button textKey="Retry" testID="search-retry" eventName="search-retry" onPress={actions.onRetry} />
      <Button
        type="clear"
        textKey="ChangePickup"
        testID="search-change-pickup"
        eventName="search-change-pickup"
        onPress={actions.onChangePickup}
      />
    </View>
  </View>
);
