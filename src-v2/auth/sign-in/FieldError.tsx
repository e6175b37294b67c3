import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import type { CodeError } from '../code/use-code-verification';

/** What is wrong with a field, right below it. */
export const FieldError = ({ error }: { error: CodeError | undefined }) =>
  error ? (
    <View
      style={tailwind.style('flex-row items-center gap-2 mt-3')}
      accessibilityLiveRegion="polite"
      role="alert"
    >
      <LineIcon name="alert" size={18} color={colors.red800} />
      <Text
        textKey={'textKey' in error ? error.textKey : undefined}
        textWithoutTranslation={'text' in error ? error.text : undefined}
        type="body"
        style={tailwind.style('flex-1 text-red800')}
      />
    </View>
  ) : null;
