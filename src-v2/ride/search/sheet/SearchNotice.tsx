import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';

interface SearchNoticeProps {
  icon: LineIconName;
  titleKey: AnyTextKey;
  descriptionKey: AnyTextKey;
  onRetry(): void;
  onChangePickup(): void;
}

/** Stands in the place of the ride options when there are none, with what the rider can do. */
export const SearchNotice = ({ icon, titleKey, descriptionKey, ...actions }: SearchNoticeProps) => {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-1 items-center justify-center px-8 pb-4')}>
      <View style={theme.style('w-16 h-16 rounded-full bg-fill items-center justify-center mb-4')}>
        <LineIcon name={icon} size={28} />
      </View>
      <Text textKey={titleKey} type="subhead-700" style={theme.style('text-center')} />
      <Text textKey={descriptionKey} type="body" tone="muted" style={theme.style('text-center mt-1 mb-6')} />
      <View style={theme.style('self-stretch gap-2')}>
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
};
