import { Modal } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { ComingSoonIcon } from './ComingSoonIcon';

interface ComingSoonModalProps {
  visible: boolean;
  onClose(): void;
  title?: string;
  message?: string;
}

/** Says over the whole screen that something isn't offered yet. */
export const ComingSoonModal = ({ visible, onClose, title, message }: ComingSoonModalProps) => (
  <Modal visible={visible} animationType="fade" statusBarTranslucent onRequestClose={onClose}>
    <Pressable
      testID="coming_soon_modal_overlay"
      eventName="coming_soon_modal_overlay"
      accessibilityRole="button"
      accessibilityLabel="Close coming soon modal"
      onPress={onClose}
      style={tailwind.style('flex-1 bg-white items-center justify-center px-6')}
    >
      <Pressable
        testID="coming_soon_modal_close_button"
        eventName="coming_soon_modal_close_button"
        accessibilityRole="button"
        accessibilityLabel="Close modal"
        onPress={onClose}
        style={[
          tailwind.style('absolute w-11 h-11 rounded-full items-center justify-center bg-neutral300'),
          { top: 48, right: 24, zIndex: 1 },
        ]}
      >
        <LineIcon name="close" color={colors.neutral700} />
      </Pressable>
      <ComingSoonIcon />
      <Text
        textWithoutTranslation={title || 'COMING SOON'}
        type="title-800"
        style={tailwind.style('mt-8 mb-4 text-center')}
      />
      <Text
        textWithoutTranslation={
          message || 'Ride hailing will be available in future\nversions of the application'
        }
        type="subhead-2"
        style={tailwind.style('text-center text-neutral800')}
      />
    </Pressable>
  </Modal>
);
