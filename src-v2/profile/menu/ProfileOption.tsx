import type { ReactNode } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { hapticEffect } from '@/design/press/haptics';
import { Pressable } from '@/design/press/pressables';
import { Pill } from '@/design/text/Pill';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';

interface ProfileOptionProps {
  icon: ReactNode;
  textKey: AnyTextKey;
  /** What is chosen now, such as the language's name. */
  value?: string;
  tagTextKey?: AnyTextKey;
  verificationIcon?: ReactNode;
  onPress: () => void;
  isLastItem: boolean;
  testID?: string;
}

const CLICK_EVENT = '949e1c96-e931-471a-a21f-db9a2a2ffaf5';

/** One row of the profile's menu. */
export function ProfileOption({
  icon,
  textKey,
  value,
  tagTextKey,
  verificationIcon,
  onPress,
  isLastItem,
  testID,
}: ProfileOptionProps) {
  const theme = useTheme();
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
        style={theme.style('flex-row items-center gap-3 px-5 py-4')}
      >
        {icon}
        <Text textKey={textKey} type="subhead-1" numberOfLines={2} style={theme.style('flex-1')} />
        {verificationIcon}
        {tagTextKey && <Pill textKey={tagTextKey} />}
        {!!value && <Text textWithoutTranslation={value} type="subhead-2" tone="muted" />}
        <LineIcon name="chevron-right" size={20} color={theme.faint} />
      </Pressable>
      {!isLastItem && <View style={theme.style('h-px mx-5 bg-fill')} />}
    </>
  );
}
