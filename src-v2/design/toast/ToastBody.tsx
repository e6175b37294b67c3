import { View } from 'react-native';
import type { ToastProps } from '@/app/session/toast-props';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { LineIcon } from '../icons/LineIcon';
import { Pressable } from '../press/pressables';
import { tailwind } from '../styling/utility-classes';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { readableOn } from '../tokens/readable-on';

/** Icons tell good news from bad for riders who can't tell the colours apart. */
const icons = {
  neutral: undefined,
  info: undefined,
  success: 'check',
  warning: 'alert',
  danger: 'alert',
} as const;

/** Where less is left beside the buttons, as in large type, they go below. */
const NARROWEST_TEXT = 120;

/** The message with its logo before it and its buttons after it. */
export function ToastBody({ toast }: { toast: ToastProps }) {
  const theme = useTheme();
  const { tone = 'neutral', buttons = [], logo, bottomSpanDescription } = toast;
  const backgroundColor = toast.backgroundColor ?? theme[tone === 'neutral' ? 'inverse' : tone];
  const icon = icons[tone];
  const color = readableOn(backgroundColor);
  return (
    <View
      style={[
        tailwind.style('flex-row flex-wrap items-center gap-3 px-4 py-3.5 rounded-2xl'),
        { backgroundColor, boxShadow: '0 8px 24px rgba(20, 23, 31, 0.24)' },
      ]}
    >
      {logo ?? (icon && <LineIcon name={icon} size={20} color={color} />)}
      <View style={{ flexGrow: 1, flexShrink: 1, flexBasis: NARROWEST_TEXT }}>
        <Text
          textKey={toast.messageTextKey as AnyTextKey | undefined}
          args={toast.messageArgs as TranslationArg[] | undefined}
          textWithoutTranslation={toast.message}
          // What somebody wrote may be of any length. A button leads to it, and has to stay within reach.
          numberOfLines={toast.message && buttons.length > 0 ? 3 : undefined}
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
