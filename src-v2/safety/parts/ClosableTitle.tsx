/*
 * Puts a sheet's title in a row with an optional close button. The title takes all the remaining
 * width, so a long one wraps instead of pushing the cross out.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { named } from '@/design/press/named';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';

interface ClosableTitleProps {
  textKey: AnyTextKey;
  /**
   * Gives the close button its ids. It is required even without onClose, though it has no effect
   * then.
   */
  closeId: string;
  /** Without it there is no cross. */
  onClose?(): void;
}

/** A sheet's title with a cross at the other end. */
export function ClosableTitle({ textKey, closeId, onClose }: ClosableTitleProps) {
  // Needed for the button's spoken label, as it shows only an icon.
  const t = useTranslate();
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-3')}>
      <Text textKey={textKey} type="title-3" accessibilityRole="header" style={theme.style('flex-1')} />
      {onClose && (
        <Button
          {...named(closeId)}
          type="secondary"
          size="md"
          accessibilityLabel={t('Close')}
          prefix={<LineIcon name="close" size={18} />}
          onPress={onClose}
        />
      )}
    </View>
  );
}
