/*
 * Offers two round icon buttons, one for opening a chat and one for calling. Both take their size
 * and colours from `useLook`, which turns `isCompact` into one set of props for the disc and one
 * for the icon. They differ in icon, label and handler, and what a press does is left to the
 * caller.
 */
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { chatIcons } from '../chat-icons';
import { chatTexts } from '../chat-texts';

interface ContactButtonProps {
  /** The name of whom it reaches. */
  title?: string;
  /** Small and quiet, for a row in a list of contacts. */
  isCompact?: boolean;
}

function useLook(isCompact = false) {
  const theme = useTheme();
  // `as const` keeps `ground` a literal type instead of a plain string when the props are spread
  // into the button.
  return isCompact
    ? ({ disc: { size: 40, ground: 'fill' }, icon: { size: 16, color: theme.muted } } as const)
    : ({ disc: { size: 48, ground: 'inverse' }, icon: { size: 20, color: theme.onInverse } } as const);
}

export function ChatButton({
  title,
  isCompact,
  handleOnPressChat,
}: ContactButtonProps & { handleOnPressChat(): void }) {
  const t = useTranslate();
  const { disc, icon } = useLook(isCompact);
  return (
    <RoundButton
      {...disc}
      testID="floating_menu_chat"
      accessibilityLabel={title ? t(chatTexts.ChatWith, [title]) : t(chatTexts.Chat)}
      onPress={handleOnPressChat}
    >
      <LineIcon name={chatIcons.bubble} {...icon} />
    </RoundButton>
  );
}

/**
 * Without a title the label speaks of the driver, so a caller that reaches someone else should
 * pass one.
 */
export function CallButton({
  title,
  isCompact,
  handleOnPressCall,
}: ContactButtonProps & { handleOnPressCall(): void }) {
  const t = useTranslate();
  const { disc, icon } = useLook(isCompact);
  return (
    <RoundButton
      {...disc}
      testID="floating_menu_call"
      accessibilityLabel={title ? t(chatTexts.CallPerson, [title]) : t('CallDriver')}
      onPress={handleOnPressCall}
    >
      <LineIcon name="phone" {...icon} />
    </RoundButton>
  );
}
