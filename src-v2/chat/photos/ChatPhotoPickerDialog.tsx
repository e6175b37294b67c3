/*
 * Shows a modal with a camera button, a gallery button and a cancel button over a dimmed backdrop.
 * It holds no state: the parent sets whether it is visible, and each press goes straight to one of
 * the parent's callbacks.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '@/design/button/Button';
import { SystemModal } from '@/design/modal/SystemModal';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { chatTexts } from '../chat-texts';

interface ChatPhotoPickerDialogProps {
  visible: boolean;
  /**
   * Called from the cancel button, from a tap on the backdrop and from the system's own request to
   * close, such as Android's back button.
   */
  onClose(): void;
  /**
   * Neither this nor the gallery callback is followed by `onClose`, so a parent that wants the
   * dialog gone after a choice has to hide it itself.
   */
  onCameraPress(): void;
  onGalleryPress(): void;
}

/** Asks where the photo comes from. */
export function ChatPhotoPickerDialog(props: ChatPhotoPickerDialogProps) {
  const { visible, onClose, onCameraPress, onGalleryPress } = props;
  const t = useTranslate();
  const theme = useTheme();
  // One name gives a control both its test id and its event name: 'camera' becomes
  // 'chat-photo-picker-camera' in both.
  const named = (name: string, hint: TextKey) => ({
    testID: `chat-photo-picker-${name}`,
    eventName: `chat-photo-picker-${name}`,
    accessibilityHint: t(hint),
  });
  // The backdrop comes before the panel and beside it, not around it. So the panel is drawn on
  // top, and a tap inside it doesn't reach the backdrop and close the dialog.
  return (
    <SystemModal
      transparent
      statusBarTranslucent
      animationType="fade"
      aria-label={t(chatTexts.SendAPhoto)}
      visible={visible}
      onRequestClose={onClose}
    >
      <View style={theme.style('flex-1 items-center justify-center p-6')}>
        <Pressable
          {...named('backdrop', chatTexts.DoubleTapToDismiss)}
          accessibilityRole="button"
          accessibilityLabel={t(chatTexts.ClosePhotoOptions)}
          onPress={onClose}
          style={[StyleSheet.absoluteFill, { backgroundColor: 'rgba(0, 0, 0, 0.5)' }]}
        />
        <View style={theme.style('w-full max-w-[360px] p-5 pb-2 gap-3 rounded-3xl bg-surface')}>
          <Text textKey={chatTexts.SendAPhoto} type="title-3" accessibilityRole="header" />
          <Button
            {...named('camera', chatTexts.DoubleTapToTakePhoto)}
            textKey={chatTexts.Camera}
            onPress={onCameraPress}
          />
          <Button
            {...named('gallery', chatTexts.DoubleTapToChoosePhoto)}
            textKey={chatTexts.Gallery}
            onPress={onGalleryPress}
          />
          <Button
            {...named('cancel', chatTexts.DoubleTapToDismiss)}
            type="clear"
            textKey="Cancel"
            onPress={onClose}
          />
        </View>
      </View>
    </SystemModal>
  );
}
