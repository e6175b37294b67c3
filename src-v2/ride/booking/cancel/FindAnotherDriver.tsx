import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useGetRemoteConfigTexts } from './fee/cancellation-texts';

interface FindAnotherDriverProps {
  isLoading: boolean;
  disabled: boolean;
  onPress(): void;
}

export const FindAnotherDriver = ({ isLoading, disabled, onPress }: FindAnotherDriverProps) => {
  const theme = useTheme();
  const { findAnotherDriverText } = useGetRemoteConfigTexts().getCancellationTexts;
  return (
    <Pressable
      testID="find-another-driver"
      eventName="find-another-driver"
      accessibilityRole="button"
      aria-busy={isLoading}
      disabled={isLoading || disabled}
      onPress={onPress}
      style={theme.style('flex-row items-center gap-3 px-4 py-3.5 rounded-2xl bg-fill')}
    >
      {isLoading ? <ActivityIndicator color={theme.text} /> : <LineIcon name="refresh" size={22} />}
      <View style={theme.style('flex-1')}>
        <Text textWithoutTranslation={findAnotherDriverText} type="subhead-3" />
        <Text textKey="FindAnotherDriverDescription" type="body-subtext" />
      </View>
    </Pressable>
  );
};
