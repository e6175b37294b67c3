/*
 * Shows a chat card in a modal, with a close button above it and a height that follows the
 * keyboard. `ChatSheet` owns the modal and the closing, while `Panel` holds what belongs to a
 * visible chat: its size and the note that the rider has it open. The hook for spoken messages
 * stands outside the modal, so it also runs while the sheet is closed.
 */
import { useEffect } from 'react';
import { Keyboard, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { AnimatedModal } from '@/design/modal/AnimatedModal';
import { useAppKeyboardAnimation } from '@/design/motion/use-app-keyboard-animation';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { useSpokenMessages } from '../bar/use-spoken-messages';
import { chatTexts } from '../chat-texts';
import { noteOpenChat } from '../store/open-chats';
import { CardChat, type CardChatProps } from './CardChat';

const USUAL_HEIGHT = 620;
/**
 * Height kept free above the panel for the close button.
 */
const CLOSE_BUTTON_ROOM = 68;

interface ChatSheetProps extends CardChatProps {
  isOpen: boolean;
  onClose(): void;
}

function Panel({ onClose, ...card }: Omit<ChatSheetProps, 'isOpen'>) {
  const t = useTranslate();
  const theme = useTheme();
  // The function that `noteOpenChat` returns serves as the cleanup, so the chat stops counting as
  // open when the panel unmounts or changes session.
  useEffect(() => noteOpenChat(card.sessionId), [card.sessionId]);
  const { top, bottom } = useSafeAreaInsets();
  // The most that the panel may take. In a window 800 high with a top inset of 50 this is 682.
  // With a keyboard of 300 the panel wants 920, gets 682, and pads 300 of it at the bottom.
  const room = useWindowDimensions().height - top - CLOSE_BUTTON_ROOM;
  const keyboard = useAppKeyboardAnimation().height;
  // The panel grows behind the keyboard, so its header stays on the screen.
  const size = useAnimatedStyle(() => ({
    height: Math.min(room, USUAL_HEIGHT + keyboard.get()),
    paddingBottom: Math.max(bottom, keyboard.get()),
  }));
  return (
    <>
      <View style={theme.style('items-center pb-3')}>
        <RoundButton
          testID="close-chat-button"
          accessibilityLabel={t(chatTexts.CloseChat)}
          ground="surface"
          onPress={onClose}
        >
          <LineIcon name="close" size={22} />
        </RoundButton>
      </View>
      <Animated.View style={[theme.style('overflow-hidden rounded-t-3xl bg-surface'), size]}>
        <CardChat {...card} />
      </Animated.View>
    </>
  );
}

/** A chat over whatever screen is in front. */
export function ChatSheet({ isOpen, onClose, ...card }: ChatSheetProps) {
  useSpokenMessages(card.sessionId, card.partner.name);
  // The close button and the modal both use this, so the keyboard is dismissed before the parent
  // hears of the closing.
  const close = () => {
    Keyboard.dismiss();
    onClose();
  };
  return (
    <AnimatedModal
      visible={isOpen}
      onClose={close}
      allowCloseOnBackdropPress
      contentStyle={{ backgroundColor: 'transparent' }}
    >
      <Panel {...card} onClose={close} />
    </AnimatedModal>
  );
}
