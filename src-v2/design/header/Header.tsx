import type { ReactNode } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { LineIcon } from '../icons/LineIcon';
import { useSafeAreaInsets } from '../layout/use-safe-area-insets';
import { Pressable } from '../press/pressables';
import { tailwind } from '../styling/utility-classes';
import { Text } from '../text/Text';

interface HeaderProps {
  onBackPress: () => void;
  titleTextKey?: AnyTextKey;
  titleArgs?: readonly TranslationArg[];
  title?: string;
  style?: StyleProp<ViewStyle>;
  backButtonTestID?: string;
  /** An action at the other end of the row. */
  showNextView?: boolean;
  nextViewOnPress?: () => void;
  nextViewTextKey?: AnyTextKey;
  nextViewIcon?: ReactNode;
  nextViewTextStyle?: StyleProp<TextStyle>;
  nextViewStyle?: StyleProp<ViewStyle>;
  nextButtonTestID?: string;
  compactTitle?: boolean;
  accessible?: boolean;
}

/** The head of a screen: the way back, the title and at most one action. */
export function Header({
  onBackPress,
  titleTextKey,
  titleArgs,
  title,
  style,
  backButtonTestID = 'header-back',
  showNextView = false,
  nextViewOnPress,
  nextViewTextKey,
  nextViewIcon,
  nextViewTextStyle,
  nextViewStyle,
  nextButtonTestID = 'header-next',
  compactTitle = false,
  accessible = true,
}: HeaderProps) {
  const { top } = useSafeAreaInsets();
  return (
    <View
      accessible={accessible ? undefined : false}
      style={[tailwind.style('flex-row items-center px-4 pb-3 gap-3 bg-white'), { paddingTop: top }, style]}
    >
      <Pressable
        onPress={onBackPress}
        testID={backButtonTestID}
        eventName={backButtonTestID}
        accessibilityRole="button"
        accessibilityLabel="Back button"
        hitSlop={8}
        style={tailwind.style('w-10 h-10 rounded-full items-center justify-center bg-neutral300')}
      >
        <LineIcon name="arrow-left" size={20} />
      </Pressable>
      <Text
        textKey={titleTextKey}
        args={titleArgs}
        textWithoutTranslation={title}
        type={compactTitle ? 'subhead-1' : 'subhead-700'}
        numberOfLines={1}
        accessibilityRole="header"
        style={tailwind.style('flex-1')}
      />
      {showNextView && (
        <Pressable
          onPress={nextViewOnPress}
          testID={nextButtonTestID}
          eventName={nextButtonTestID}
          accessibilityRole="button"
          hitSlop={8}
          style={[
            tailwind.style('flex-row items-center gap-1 px-3 h-9 rounded-full bg-neutral300'),
            nextViewStyle,
          ]}
        >
          {nextViewIcon}
          <Text textKey={nextViewTextKey} type="body-1" style={nextViewTextStyle} />
        </Pressable>
      )}
    </View>
  );
}
