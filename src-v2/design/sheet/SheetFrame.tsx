import { type ReactNode, use } from 'react';
import { View } from 'react-native';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { useSafeAreaInsets } from '../layout/use-safe-area-insets';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { SheetTitleContext } from './sheet-title';

interface SheetFrameProps {
  titleKey?: AnyTextKey;
  titleArgs?: readonly TranslationArg[];
  testID: string;
  children: ReactNode;
}

/** The title and the margins of a pop-up sheet's content. */
export function SheetFrame({ titleKey, titleArgs, testID, children }: SheetFrameProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const title = use(SheetTitleContext);
  return (
    <View testID={testID} style={[theme.style('gap-4 px-4 pt-6'), { paddingBottom: bottom }]}>
      {titleKey && (
        <Text ref={title} textKey={titleKey} args={titleArgs} type="title-3" accessibilityRole="header" />
      )}
      {children}
    </View>
  );
}
