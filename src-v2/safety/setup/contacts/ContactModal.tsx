import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { SafetyActionRows } from '../../parts/SafetyActionRow';
import { contactTexts as texts } from './contact-texts';

/** The two ways to add a contact, for inside a sheet. */
export const ContactModal = ({ onPick, onType }: { onPick(): void; onType(): void }) => (
  <SheetFrame testID="contact-ways" titleKey={texts.AddContact}>
    <View>
      <SafetyActionRows
        rows={[
          {
            testID: 'choose-from-contacts',
            icon: <LineIcon name="user" />,
            titleTextKey: texts.ChooseFromContacts,
            onPress: onPick,
          },
          {
            testID: 'add-contact-manually',
            icon: <LineIcon name="edit" />,
            titleTextKey: texts.AddContactManually,
            onPress: onType,
          },
        ]}
      />
    </View>
  </SheetFrame>
);
