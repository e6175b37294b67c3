import type { ReactNode } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import type { AnyTextKey } from '@/i18n/translate';
import { useSafeAreaInsets } from '../layout/use-safe-area-insets';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';

/** Room above the panel for its close button. */
const KEPT_FREE = 72;

interface ModalFrameProps {
  titleKey?: AnyTextKey;
  /** At the other end of the title's row. */
  action?: ReactNode;
  /** Stays in reach while the content scrolls. */
  footer?: ReactNode;
  testID: string;
  children: ReactNode;
}

/** The content of an `AnimatedModal`. It scrolls where the screen is too low for it. */
export function ModalFrame({ titleKey, action, footer, testID, children }: ModalFrameProps) {
  const theme = useTheme();
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View
      testID={testID}
      style={[theme.style('gap-3 pt-5'), { maxHeight: height - top - KEPT_FREE, paddingBottom: bottom }]}
    >
      {titleKey && (
        <View style={theme.style('flex-row items-center justify-between gap-3 px-5')}>
          <Text textKey={titleKey} type="title-3" accessibilityRole="header" style={theme.style('shrink')} />
          {action}
        </View>
      )}
      <ScrollView
        tabIndex={0}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={theme.style('gap-3 px-5')}
      >
        {children}
      </ScrollView>
      {footer && <View style={theme.style('px-5 pt-1')}>{footer}</View>}
    </View>
  );
}
