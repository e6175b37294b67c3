import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { AnyTextKey } from '@/i18n/translate';
import { LineIcon } from '../icons/LineIcon';
import { tailwind } from '../styling/utility-classes';
import { Text } from '../text/Text';
import { colors } from '../tokens/colors';

interface FieldErrorProps {
  /** A text key, or a text that is ready to show. */
  error?: { textKey: AnyTextKey } | { text: string };
  style?: StyleProp<ViewStyle>;
}

/** What is wrong with a field, for the place right below it. */
export const FieldError = ({ error, style }: FieldErrorProps) =>
  error && (
    <View
      role="alert"
      accessibilityLiveRegion="polite"
      style={[tailwind.style('flex-row items-center gap-2'), style]}
    >
      <LineIcon name="alert" size={18} color={colors.red800} />
      <Text
        textKey={'textKey' in error ? error.textKey : undefined}
        textWithoutTranslation={'text' in error ? error.text : undefined}
        type="body"
        style={tailwind.style('flex-1 text-red800')}
      />
    </View>
  );
