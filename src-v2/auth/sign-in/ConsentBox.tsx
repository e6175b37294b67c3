import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';

interface ConsentBoxProps {
  isGiven: boolean;
  onChange: (isGiven: boolean) => void;
}

/** Asks whether offers and news may be sent. */
export const ConsentBox = ({ isGiven, onChange }: ConsentBoxProps) => (
  <Pressable
    testID="comms-consent"
    eventName="comms-consent"
    accessibilityRole="checkbox"
    aria-checked={isGiven}
    hitSlop={8}
    onPress={() => onChange(!isGiven)}
    style={tailwind.style('flex-row items-center gap-3 mt-5')}
  >
    <View
      style={tailwind.style(
        'w-6 h-6 rounded-lg border-2 items-center justify-center',
        isGiven ? 'bg-neutral900 border-neutral900' : 'bg-white border-neutral500',
      )}
    >
      {isGiven && <LineIcon name="check" size={16} color={colors.white} strokeWidth={3} />}
    </View>
    <Text textKey="CommsConsent" type="body" style={tailwind.style('flex-1 text-neutral800')} />
  </Pressable>
);
