/*
 * Draws a foldable card in which the rider shares a running ride with emergency contacts. The
 * booking id leads to the ride, and the ride's id to the contact rows, which decide both whether
 * the card appears and what its title says. The list of contacts is mounted while the card is open
 * and unmounted when it folds.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { ChevronDownCircle } from '@/safety/parts/ChevronDownCircle';
import { sharingTexts } from '@/safety/sharing/views/sharing-texts';
import { RideContacts, useContactRows } from './RideContacts';

/**
 * The contacts in the ride's header, folded away until the rider wants them. The modern
 * design has a section for them.
 */
export function ShareWithContacts({ bookingId }: { bookingId: string }) {
  const theme = useTheme();
  const { ride } = useRide(bookingId);
  const { flowConfig, uiConfig } = useAppSelector(selectAppConfig);
  const { rows } = useContactRows(ride?.id);
  const [isAccordionOpen, setIsAccordionOpen] = useState(false);
  // SharedRideSlot draws RideContacts itself under 'modern', so this card stands aside for that
  // variant.
  const isOffered = flowConfig.enableShareRide && uiConfig.rideConfirmedVariants.sharedRide !== 'modern';
  // Without the length check an empty list would pass `every` below, and the title would claim
  // that all contacts follow. The status check also proves that the ride is there, which `ride.id`
  // relies on further down.
  if (!isOffered || rows.length === 0 || ride?.status !== 'INPROGRESS') return null;
  const isSharedWithAll = rows.every(({ isRideShared }) => isRideShared);
  return (
    <View style={theme.style('px-3 rounded-2xl border border-line')}>
      <Pressable
        testID="ride_confirmed_share_contacts"
        eventName="ride_confirmed_share_contacts"
        accessibilityRole="button"
        aria-expanded={isAccordionOpen}
        onPress={() => setIsAccordionOpen(!isAccordionOpen)}
        style={theme.style('flex-row items-center gap-2.5 h-11')}
      >
        <LineIcon name="share" size={18} />
        <Text
          textKey={isSharedWithAll ? sharingTexts.AllContactsFollow : sharingTexts.ShareRideWithContacts}
          type="body-1"
          style={theme.style('flex-1')}
        />
        <ChevronDownCircle size={28} isOpen={isAccordionOpen} />
      </Pressable>
      {isAccordionOpen && <RideContacts rideId={ride.id} />}
    </View>
  );
}
