/*
 * Lays out a wrapping row with a back button and title in one group and an optional action after
 * it. The title's longest word sets the least width of that group, and this decides whether the
 * action shares the row or moves below. Titles come either from a text key with its arguments or
 * as ready text.
 */
import type { ReactNode } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { LineIcon } from '../icons/LineIcon';
import { useSafeAreaInsets } from '../layout/use-safe-area-insets';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';

interface HeaderProps {
  onBackPress: () => void;
  titleTextKey?: AnyTextKey;
  titleArgs?: readonly TranslationArg[];
  title?: string;
  style?: StyleProp<ViewStyle>;
  backButtonTestID?: string;
  /** An action at the other end of the row. */
  showNextView?: boolean;
  /**
   * This and the other `nextView` props take effect only while `showNextView` is true.
   */
  nextViewOnPress?: () => void;
  nextViewTextKey?: AnyTextKey;
  nextViewIcon?: ReactNode;
  nextViewTextStyle?: StyleProp<TextStyle>;
  nextViewStyle?: StyleProp<ViewStyle>;
  nextButtonTestID?: string;
  /**
   * Picks the smaller of two text types by name, `subhead-1` in place of `subhead-700`; the limit
   * of two lines stays.
   */
  compactTitle?: boolean;
  /**
   * Only false is passed on. True becomes undefined, because an accessible view would merge the
   * back button, title and action into one element for screen readers.
   */
  accessible?: boolean;
  /** An action with a look of its own. */
  children?: ReactNode;
}

/**
 * The button's 40 (`w-10`) and the 12 of `gap-3`; change it together with those classes.
 */
const ARROW_AND_GAP = 52;
/**
 * An estimate for one letter, not a measurement: "Ride history" has a longest word of 7 letters,
 * so it asks for 52 + 11 * 7 = 129.
 */
const LETTER_WIDTH = 11;

/**
 * The width that the arrow and the title's longest word need. An action that doesn't fit beside them goes
 * below.
 */
const roomForTitle = (title: string) =>
  ARROW_AND_GAP + LETTER_WIDTH * Math.max(...title.split(' ').map(word => word.length));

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
  children,
}: HeaderProps) {
  const theme = useTheme();
  const t = useTranslate();
  // Already includes the app's margin: a device inset of 47 gives 57, and none gives 18. It is set
  // before `style`, so a caller can override it.
  const { top } = useSafeAreaInsets();
  // The key wins over `title` here. With neither, the split still yields one word of length 0, so
  // the basis is 52 and `Math.max` is never called without arguments.
  const flexBasis = roomForTitle(titleTextKey ? t(titleTextKey, titleArgs) : (title ?? ''));
  return (
    <View
      accessible={accessible ? undefined : false}
      style={[
        theme.style('flex-row flex-wrap justify-end items-center px-4 pb-3 gap-x-3 gap-y-2 bg-surface'),
        { paddingTop: top },
        style,
      ]}
    >
      <View style={[theme.style('flex-row items-center gap-3 grow shrink'), { flexBasis }]}>
        <Pressable
          onPress={onBackPress}
          testID={backButtonTestID}
          eventName={backButtonTestID}
          accessibilityRole="button"
          accessibilityLabel={t('BackButton')}
          hitSlop={8}
          style={theme.style('w-10 h-10 rounded-full items-center justify-center bg-fill')}
        >
          <LineIcon name="arrow-left" size={20} />
        </Pressable>
        <Text
          textKey={titleTextKey}
          args={titleArgs}
          textWithoutTranslation={title}
          type={compactTitle ? 'subhead-1' : 'subhead-700'}
          numberOfLines={2}
          accessibilityRole="header"
          level={1}
          style={theme.style('flex-1')}
        />
      </View>
      {showNextView && (
        <Pressable
          onPress={nextViewOnPress}
          testID={nextButtonTestID}
          eventName={nextButtonTestID}
          accessibilityRole="button"
          hitSlop={8}
          style={[theme.style('flex-row items-center gap-1 px-3 h-9 rounded-full bg-fill'), nextViewStyle]}
        >
          {nextViewIcon}
          <Text textKey={nextViewTextKey} type="body-1" style={nextViewTextStyle} />
        </Pressable>
      )}
      {children}
    </View>
  );
}
