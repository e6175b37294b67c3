import type { ReactNode } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { hapticEffect } from '@/design/press/haptics';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import type { AnyTextKey } from '@/i18n/translate';

interface ProfileOptionProps {
  icon: ReactNode;
  textKey: AnyTextKey;
  /** What is chosen now, such as the language's name. */
  value?: string;
  onPress: () => void;
  isLastItem: boolean;
  testID?: string;
}

const CLICK_EVENT = '949e1c96-e931-471a-a21f-db9a2a2ffaf5';

/** One row of the profile's menu. */
export function ProfileOption({ icon, textKey, value, onPress, isLastItem, testID }: ProfileOptionProps) {
  return (
    <>
      <Pressable
        testID={testID ?? CLICK_EVENT}
        eventName={CLICK_EVENT}
        accessibilityRole="button"
        onPress={() => {
          hapticEffect('impactHeavy');
          onPress();
        }}
        style={tailwind.style('flex-row items-center gap-3 px-5 py-4')}
      >
        {icon}
        <Text textKey={textKey} type="subhead-1" numberOfLines={1} style={tailwind.style('flex-1')} />
        {!!value && (
          <Text textWithoutTranslation={value} type="subhead-2" style={tailwind.style('text-neutral700')} />
        )}
        <LineIcon name="chevron-right" size={20} color={colors.neutral600} />
      </Pressable>
      {!isLastItem && <View style={tailwind.style('h-px mx-5 bg-neutral300')} />}
    </>
  );
}
