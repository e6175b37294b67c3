import { ActivityIndicator, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';

interface FindAnotherDriverProps {
  isLoading: boolean;
  disabled: boolean;
  onPress(): void;
}

export const FindAnotherDriver = ({ isLoading, disabled, onPress }: FindAnotherDriverProps) => (
  <Pressable
    testID="find-another-driver"
    eventName="find-another-driver"
    accessibilityRole="button"
    aria-busy={isLoading}
    disabled={isLoading || disabled}
    onPress={onPress}
    style={tailwind.style('flex-row items-center gap-3 px-4 py-3.5 rounded-2xl bg-neutral300')}
  >
    {isLoading ? <ActivityIndicator color={colors.neutral900} /> : <LineIcon name="refresh" size={22} />}
    <View style={tailwind.style('flex-1')}>
      <Text textKey="FindAnotherDriver" type="subhead-3" />
      <Text textKey="FindAnotherDriverDescription" type="body-subtext" />
    </View>
  </Pressable>
);
