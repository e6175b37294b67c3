import { NavigationContext } from '@react-navigation/native';
import { type ReactNode, use } from 'react';
import { ScrollView, View } from 'react-native';
import { runBackAction } from '@/app/back-press/run-back-action';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { KeyboardAvoidingView } from '@/platform/keyboard/keyboard-controller';
import { Header } from '../header/Header';
import { useSafeAreaInsets } from '../layout/use-safe-area-insets';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';

interface ScreenProps {
  titleKey?: AnyTextKey;
  titleArgs?: readonly TranslationArg[];
  /** A title that needs no translation, such as a station's name. */
  title?: string;
  /** At the other end of the title's row. */
  headerAction?: ReactNode;
  /** In place of the title's row, below the status bar; `null` for none. */
  header?: ReactNode;
  /** The first screen of a tab: a large title, no way back, and the tab bar below it. */
  isTab?: boolean;
  /** What the arrow and the device's back button do. By default, go back one screen. */
  onBack?: () => void;
  /** `page` is for screens whose content stands on cards. */
  background?: 'surface' | 'page';
  /** Off where the content scrolls by itself, as a long list does. */
  scrolls?: boolean;
  /** Off where the content reaches the edges. */
  isPadded?: boolean;
  /** The thing to do next. It stays in reach above the keyboard. */
  footer?: ReactNode;
  testID?: string;
  children: ReactNode;
}

/** The frame of a full screen: safe area, header, back, scrolling, keyboard and footer. */
export function Screen({
  titleKey,
  titleArgs,
  title,
  headerAction,
  header,
  isTab = false,
  onBack,
  background = 'surface',
  scrolls = true,
  isPadded = true,
  footer,
  testID,
  children,
}: ScreenProps) {
  const theme = useTheme();
  const insets = useSafeAreaInsets();
  const goBack = useBack(onBack);
  const bottom = isTab ? 16 : insets.bottom;
  const content = [theme.style(isPadded && 'px-4 pt-2'), { paddingBottom: footer ? 16 : bottom }];

  return (
    <KeyboardAvoidingView behavior="padding" testID={testID} style={theme.style(`flex-1 bg-${background}`)}>
      {header !== undefined ? (
        <View style={{ paddingTop: insets.top }}>{header}</View>
      ) : isTab ? (
        <View style={[theme.style('flex-row items-center gap-3 px-6 pb-2'), { paddingTop: insets.top }]}>
          <Text
            textKey={titleKey}
            args={titleArgs}
            textWithoutTranslation={title}
            type="title"
            accessibilityRole="header"
            level={1}
            style={theme.style('flex-1')}
          />
          {headerAction}
        </View>
      ) : (
        <Header
          onBackPress={goBack}
          titleTextKey={titleKey}
          titleArgs={titleArgs}
          title={title}
          style={theme.style(`bg-${background}`)}
        >
          {headerAction}
        </Header>
      )}
      {scrolls ? (
        <ScrollView
          // A page of plain text can be scrolled with the keyboard, too.
          tabIndex={0}
          keyboardShouldPersistTaps="handled"
          style={theme.style('flex-1')}
          contentContainerStyle={[theme.style('grow'), content]}
        >
          {children}
        </ScrollView>
      ) : (
        <View style={[theme.style('flex-1'), content]}>{children}</View>
      )}
      {footer && <View style={[theme.style('gap-2 px-4 pt-3'), { paddingBottom: bottom }]}>{footer}</View>}
    </KeyboardAvoidingView>
  );
}

/** Gives what the header's arrow does, and makes the device's back button do the same. */
function useBack(onBack: (() => void) | undefined) {
  const navigation = use(NavigationContext);
  const goBack = () =>
    runBackAction(onBack ?? (() => navigation?.goBack()), () => navigation?.isFocused() ?? true);
  useDebounceBackPress(() => {
    if (onBack) goBack();
    return onBack !== undefined;
  });
  return goBack;
}
