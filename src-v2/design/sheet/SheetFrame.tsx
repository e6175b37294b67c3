/*
 * Lays out a pop-up sheet's content: an optional title, an optional close button beside it, then
 * the children above the bottom inset. The title attaches itself to the ref from
 * `SheetTitleContext`, through which the surrounding dialog finds it. Pressing the close button
 * only calls `onClose`.
 */
import { type ReactNode, use } from 'react';
import { View } from 'react-native';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { Button } from '../button/Button';
import { LineIcon } from '../icons/LineIcon';
import { useSafeAreaInsets } from '../layout/use-safe-area-insets';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { SheetTitleContext } from './sheet-title';

interface SheetFrameProps {
  titleKey?: AnyTextKey;
  titleArgs?: readonly TranslationArg[];
  testID: string;
  /** Puts a close button beside the title. */
  onClose?(): void;
  /** The close button's test id, which names its click event, too. */
  closeId?: string;
  /**
   * Spoken by screen readers only, as the button shows just an icon.
   */
  closeLabelKey?: AnyTextKey;
  children: ReactNode;
}

/** The title and the margins of a pop-up sheet's content. */
export function SheetFrame(props: SheetFrameProps) {
  const { titleKey, titleArgs, testID, children } = props;
  // Without a `closeId` the name is derived: a `testID` of 'fare' gives 'fare-close'.
  const { onClose, closeId = `${testID}-close`, closeLabelKey = 'Close' } = props;
  const theme = useTheme();
  const t = useTranslate();
  const { bottom } = useSafeAreaInsets();
  const title = use(SheetTitleContext);
  // Stretches only beside a close button, which it thereby pushes to the far end of the row.
  // Without `titleKey` there is no header.
  const header = titleKey && (
    <Text
      ref={title}
      textKey={titleKey}
      args={titleArgs}
      type="title-3"
      accessibilityRole="header"
      style={onClose && theme.style('flex-1')}
    />
  );
  return (
    <View testID={testID} style={[theme.style('gap-4 px-4 pt-6'), { paddingBottom: bottom }]}>
      {onClose ? (
        <View style={theme.style('flex-row items-center gap-3')}>
          {header}
          <Button
            testID={closeId}
            type="secondary"
            size="md"
            accessibilityLabel={t(closeLabelKey)}
            prefix={<LineIcon name="close" size={18} />}
            onPress={onClose}
          />
        </View>
      ) : (
        header
      )}
      {children}
    </View>
  );
}
