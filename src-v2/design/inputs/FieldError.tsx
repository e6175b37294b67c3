import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { AnyTextKey } from '@/i18n/translate';
import { LineIcon } from '../icons/LineIcon';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';

interface FieldErrorProps {
  /** A text key, or a text that is ready to show. */
  error?: { textKey: AnyTextKey } | { text: string };
  style?: StyleProp<ViewStyle>;
}

/** What is wrong with a field, for the place right below it. */
export const FieldError = ({ error, style }: FieldErrorProps) => {
  const theme = useTheme();
  return (
    error && (
      <View
        role="alert"
        accessibilityLiveRegion="polite"
        style={[theme.style('flex-row items-center gap-2'), style]}
      >
        <LineIcon name="alert" size={18} color={theme.danger} />
        <Text
          textKey={'textKey' in error ? error.textKey : undefined}
          textWithoutTranslation={'text' in error ? error.text : undefined}
          type="body"
          tone="danger"
          style={theme.style('flex-1')}
        />
      </View>
    )
  );
};
