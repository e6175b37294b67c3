/*
 * Shows a full-screen notice with an icon, a title and a message, and leaves its visibility wholly
 * to the parent. A press on the backdrop, the close button and the modal's own close request all
 * call the same `onClose`, so the notice stays until the parent turns `visible` to false.
 */
import { LineIcon } from '@/design/icons/LineIcon';
import { SystemModal } from '@/design/modal/SystemModal';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { homeLabels } from '../home-labels';
import { ComingSoonIcon } from './ComingSoonIcon';

interface ComingSoonModalProps {
  visible: boolean;
  onClose(): void;
  /**
   * Shown as it stands, so the caller has to translate it. An empty string gives the English
   * default just as undefined does, because of `||`.
   */
  title?: string;
  message?: string;
}

/** Says over the whole screen that something isn't offered yet. */
export const ComingSoonModal = ({ visible, onClose, title, message }: ComingSoonModalProps) => {
  const t = useTranslate();
  const theme = useTheme();
  // The whole surface is one button and the close button lies within it. That one is placed
  // absolutely, so it doesn't push the centred column of icon, title and message out of place.
  return (
    <SystemModal visible={visible} animationType="fade" statusBarTranslucent onRequestClose={onClose}>
      <Pressable
        testID="coming_soon_modal_overlay"
        eventName="coming_soon_modal_overlay"
        accessibilityRole="button"
        accessibilityLabel={t(homeLabels.CloseComingSoonModal)}
        onPress={onClose}
        style={theme.style('flex-1 bg-surface items-center justify-center px-6')}
      >
        <Pressable
          testID="coming_soon_modal_close_button"
          eventName="coming_soon_modal_close_button"
          accessibilityRole="button"
          accessibilityLabel={t('CloseModal')}
          onPress={onClose}
          style={[
            theme.style('absolute w-11 h-11 rounded-full items-center justify-center bg-fill'),
            { top: 48, end: 24, zIndex: 1 },
          ]}
        >
          <LineIcon name="close" color={theme.muted} />
        </Pressable>
        <ComingSoonIcon />
        <Text
          textWithoutTranslation={title || 'COMING SOON'}
          type="title-800"
          style={theme.style('mt-8 mb-4 text-center')}
        />
        <Text
          textWithoutTranslation={
            message || 'Ride hailing will be available in future\nversions of the application'
          }
          type="subhead-2"
          tone="muted"
          style={theme.style('text-center')}
        />
      </Pressable>
    </SystemModal>
  );
};
