/*
 * Draws a single message with a check mark and a button to dismiss it. It keeps no state and no
 * timer: whoever shows it also decides how long it stays, and has to remove it when `onDismiss` is
 * called.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { recordingTexts } from './recording-texts';

export function AudioSuccessToast({
  messageTextKey,
  onDismiss,
}: {
  messageTextKey: AnyTextKey;
  onDismiss(): void;
}) {
  // The close button has only an icon, so screen readers need a translated string for it; `Text`
  // takes the key itself.
  const t = useTranslate();
  const theme = useTheme();
  // The message takes the width that is left and ends after two lines, so that a long translation
  // leaves room for the button.
  return (
    <View style={theme.style('flex-row items-center gap-3 min-h-14 ps-4 rounded-2xl bg-inverse')}>
      <View style={theme.style('p-1 rounded-full bg-surface')}>
        <LineIcon name="check" size={14} strokeWidth={3} />
      </View>
      <Text
        textKey={messageTextKey}
        type="body-1"
        tone="onInverse"
        numberOfLines={2}
        style={theme.style('flex-1')}
      />
      <Pressable
        testID="audio-success-toast-dismiss"
        eventName="audio-success-toast-dismiss"
        accessibilityRole="button"
        accessibilityLabel={t(recordingTexts.DismissToast)}
        onPress={onDismiss}
        style={theme.style('w-12 h-12 items-center justify-center')}
      >
        <LineIcon name="close" size={16} color={theme.onInverse} />
      </Pressable>
    </View>
  );
}
