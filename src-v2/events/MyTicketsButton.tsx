/*
 * Draws the rounded ticket button, with its text beside the icon unless there is only room for the
 * icon. Where a press leads is up to the parent.
 */
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { eventsTexts } from './events-texts';

interface MyTicketsButtonProps {
  /** Beside a title, which needs the room in many languages. */
  isIconOnly?: boolean;
  onPress(): void;
}

export function MyTicketsButton({ isIconOnly = false, onPress }: MyTicketsButtonProps) {
  const theme = useTheme();
  const t = useTranslate();
  // The label is set on the Pressable itself, because in the icon-only form there is no text from
  // which a screen reader could take a name.
  return (
    <Pressable
      role="button"
      testID="my-event-tickets"
      eventName="4a5d0d6b-29e5-473a-958e-cc184e1d5888"
      aria-label={t(eventsTexts.MyTickets)}
      onPress={onPress}
      style={theme.style(
        'flex-row h-11 min-w-11 items-center justify-center gap-1.5 px-3 rounded-full bg-fill',
      )}
    >
      <LineIcon name="ticket" size={18} />
      {!isIconOnly && <Text textKey={eventsTexts.MyTickets} type="body-5" />}
    </Pressable>
  );
}
