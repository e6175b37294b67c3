/*
 * Offers chat and call buttons in a row while a ride is in progress, provided that the floating
 * menu takes no space.
 */
import { View } from 'react-native';
import { useRide } from '@/booking/use-ride';
import { isChatOffered } from '@/chat/start-chat';
import { CallButton, ChatButton } from '@/chat/view/ContactButtons';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { openRideSheet } from '../../shared/open-sheet';
import { useDriverCall } from '../call/use-driver-call';
import { useMenuHeight } from '../menu/use-menu-height';

const texts = defineTexts({ ReachYourDriver: 'Reach your driver' });

/** Takes the floating menu's place during the drive: who booked the ride may not be on board. */
export function ContactDuringDrive({ bookingId }: { bookingId: string }) {
  const theme = useTheme();
  const { ride } = useRide(bookingId);
  const { triggerCall } = useDriverCall(bookingId);
  // The menu's height tells whether it is there; at 0 this row may step in, so the two don't
  // appear together.
  const hasMenu = useMenuHeight(bookingId) > 0;
  // Covers a ride that isn't loaded yet, too. It has to stay below the hooks, which must run on
  // every render.
  if (hasMenu || ride?.status !== 'INPROGRESS') return null;
  const name = ride.driverName;
  return (
    <View style={theme.style('flex-row items-center gap-3')}>
      <Text textKey={texts.ReachYourDriver} type="body-1" style={theme.style('flex-1')} />
      {isChatOffered() && (
        <ChatButton isCompact title={name} handleOnPressChat={() => openRideSheet('chat')} />
      )}
      <CallButton isCompact title={name} handleOnPressCall={triggerCall} />
    </View>
  );
}
