import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { eventsTexts } from './events-texts';

export function MyTicketsButton({ onPress }: { onPress: () => void }) {
  const theme = useTheme();
  return (
    <Pressable
      role="button"
      testID="my-event-tickets"
      eventName="4a5d0d6b-29e5-473a-958e-cc184e1d5888"
      onPress={onPress}
      style={theme.style('flex-row h-11 items-center gap-1.5 px-3 rounded-full bg-fill')}
    >
      <LineIcon name="ticket" size={18} />
      <Text textKey={eventsTexts.MyTickets} type="body-5" />
    </Pressable>
  );
}
