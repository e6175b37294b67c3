/*
 * Shows emergency contacts as a wrapping grid under a heading, where a press on a contact dials at
 * once. The list maps each contact to a number with its country code and to its place in the list,
 * and the tile needs nothing else.
 */
import { View } from 'react-native';
import type { EmergencyContact } from '@/app/rider/rider-record';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { safetyTexts } from '../safety-texts';
import { dial } from '../sos/dial';
import { ContactAvatar } from './ContactAvatar';
import { dialableNumberOf } from './shares-now';

/**
 * A tile is a third of the width, so the contact at index 3 starts the second row.
 */
function ContactView({
  name,
  contactNumber,
  index,
}: {
  name?: string;
  /**
   * Country code and number joined, without a separator: '+1' and '555' give '+1555'. A contact
   * without a country code is dialled by the bare number.
   */
  contactNumber: string;
  /**
   * Sets the avatar's colour, so removing a contact shifts the colours of those after it.
   */
  index: number;
}) {
  const theme = useTheme();
  const makeCall = () => dial(contactNumber);
  return (
    <Pressable
      testID="safety_contact_call"
      eventName="safety_contact_call"
      accessibilityRole="button"
      onPress={makeCall}
      style={theme.style('w-1/3 items-center gap-1.5 p-1')}
    >
      <ContactAvatar name={name} index={index} size={52} />
      <Text
        textWithoutTranslation={name}
        type="body-5"
        numberOfLines={2}
        style={theme.style('text-center')}
      />
    </Pressable>
  );
}

/** The contacts side by side, each a button that calls. */
export function TapToCall({ emergencyContacts }: { emergencyContacts: readonly EmergencyContact[] }) {
  // Mobile numbers serve as the keys of the tiles, so two contacts must not share one.
  const theme = useTheme();
  return (
    <View style={theme.style('gap-3')}>
      <Text
        textKey={safetyTexts.TapToCallOtherEmergencyContacts}
        type="subhead-1"
        accessibilityRole="header"
      />
      <View style={theme.style('flex-row flex-wrap')}>
        {emergencyContacts.map((contact, index) => (
          <ContactView
            key={contact.mobileNumber}
            name={contact.name}
            contactNumber={dialableNumberOf(contact)}
            index={index}
          />
        ))}
      </View>
    </View>
  );
}
