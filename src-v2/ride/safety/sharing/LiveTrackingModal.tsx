/*
 * Shows the sheet from which a rider shares the ride: their emergency contacts, if they have any,
 * then a link for anybody, and a link for the passenger where the ride may be for someone else.
 * Contacts share through `RideContacts`, while both links go through `shareTrip` and differ only
 * in `isForPassenger`. The last button leaves for the contacts' setup, and the sheet hides itself
 * while the rider is away.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { isYetToBegin } from '@/booking/booking-kind';
import { useRide } from '@/booking/use-ride';
import { isOwnRide } from '@/booking/who-rides';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useSafetyStageReturn } from '@/safety/contacts/use-safety-stage-return';
import { openTrustedContacts } from '@/safety/open-safety-setup';
import { safetyTexts } from '@/safety/safety-texts';
import { sharingTexts as texts } from '@/safety/sharing/views/sharing-texts';
import { shareTrip } from '../../lifecycle/sharing/share-trip';
import { RideContacts } from './RideContacts';

const ShareRideFrame = ({ onClose, children }: { onClose(): void; children: ReactNode }) => (
  <SheetFrame testID="live-tracking" titleKey="ShareRide" closeId="safety_card_close" onClose={onClose}>
    {children}
  </SheetFrame>
);

/** Shares the ride with an emergency contact, or with anybody by a link. */
export function LiveTrackingModal({ bookingId, onClose }: { bookingId: string; onClose(): void }) {
  const theme = useTheme();
  const { rideId, ride } = useRide(bookingId);
  // Who is far from the pickup sends that anyway.
  const mayBeForOther = useAppSelector(state => isYetToBegin(ride) && isOwnRide(state, bookingId));
  // Decides the weight of the buttons too. With no contacts the link is the primary action and the
  // last button offers to add some; with one or more the link is secondary and that button manages
  // them.
  const hasContacts = useAppSelector(state => selectEmergencyContacts(state).length > 0);
  const { armContactsAdded, isAway } = useSafetyStageReturn('top');
  const handleSafetySetup = () => {
    // Armed before the setup opens, so that the return is already being watched for when the rider
    // leaves.
    armContactsAdded();
    openTrustedContacts();
  };
  // Hides the sheet without calling `onClose`. The parent still holds it as open, so it can show
  // again once `isAway` is false. Without a `rideId` there is nothing to share. The check has to
  // stay below the hooks, which must run on every render.
  if (!rideId || isAway) return null;
  return (
    <ShownSheet onClose={onClose}>
      <ShareRideFrame onClose={onClose}>
        <Text textKey={texts.LiveTrackingHint} type="body-2" tone="muted" />
        {hasContacts && <RideContacts rideId={rideId} />}
        <View style={theme.style('gap-2')}>
          <Button
            testID="live-tracking-link"
            type={hasContacts ? 'secondary' : 'primary'}
            textKey={texts.ShareLink}
            prefix={<LineIcon name="link" size={18} color={hasContacts ? theme.text : theme.onPrimary} />}
            onPress={() => shareTrip(rideId, { invites: false })}
          />
          {mayBeForOther && (
            <Button
              testID="live-tracking-passenger"
              type="secondary"
              textKey={texts.ShareWithPassenger}
              prefix={<LineIcon name="user" size={18} color={theme.text} />}
              onPress={() => shareTrip(rideId, { invites: false, isForPassenger: true })}
            />
          )}
          <Button
            testID="live-tracking-setup"
            type="clear"
            textKey={hasContacts ? texts.ManageContacts : safetyTexts.AddEmergencyContacts}
            onPress={handleSafetySetup}
          />
        </View>
      </ShareRideFrame>
    </ShownSheet>
  );
}
