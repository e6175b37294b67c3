import { View } from 'react-native';
import type { ToastProps } from '@/app/session/toast-props';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { Pressable } from '../press/pressables';
import { tailwind } from '../styling/utility-classes';
import { Text } from '../text/Text';
import { colors } from '../tokens/colors';
import { readableOn } from '../tokens/readable-on';

/** The message with its logo before it and its buttons after it. */
export function ToastBody({ toast }: { toast: ToastProps }) {
  const { backgroundColor = colors.neutral900, buttons = [], logo, bottomSpanDescription } = toast;
  const color = readableOn(backgroundColor);
  return (
    <View
      style={[
        tailwind.style('flex-row items-center gap-3 px-4 py-3.5 rounded-2xl'),
        { backgroundColor, boxShadow: '0 8px 24px rgba(20, 23, 31, 0.24)' },
      ]}
    >
      {logo}
      <View style={tailwind.style('flex-1')}>
        <Text
          textKey={toast.messageTextKey as AnyTextKey | undefined}
          args={toast.messageArgs as TranslationArg[] | undefined}
          textWithoutTranslation={toast.message}
          type="body-1"
          style={{ color }}
        />
        {bottomSpanDescription && (
          <Text textWithoutTranslation={bottomSpanDescription} type="body-6" style={{ color }} />
        )}
      </View>
      {buttons.map(({ title, color: titleColor = color, onPress, logo: buttonLogo }) => (
        <Pressable
          key={title}
          onPress={onPress}
          testID="toast-button"
          eventName="toast-button"
          eventProps={{ title }}
          accessibilityRole="button"
          hitSlop={12}
          style={tailwind.style('flex-row items-center gap-1.5')}
        >
          {buttonLogo}
          <Text textWithoutTranslation={title} type="body-700" style={{ color: titleColor }} />
        </Pressable>
      ))}
    </View>
  );
}
