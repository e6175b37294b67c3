/*
 * Lists the saved contacts as cards, each with a remove button and, where sharing is possible, a
 * bar to choose how rides are shared. The list keeps no copy of the contacts: choices and removals
 * go up through the callbacks, and the cards change when new props come down. Removal takes two
 * steps, since the button only opens a confirmation and the callback runs once the rider accepts
 * it.
 */
import { use, useRef } from 'react';
import { View } from 'react-native';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { Card } from '../cards/Card';
import { ChoiceSheet, type SheetRef } from '../cards/ChoiceSheet';
import { OptionBar } from '../cards/OptionBar';
import { CurrentDesign } from '../setup-design';
import { ContactLine, type ContactLook } from './ContactLine';
import type { ShareOption } from './contact-list';
import { contactTexts as texts } from './contact-texts';

/**
 * Everything that ContactLine draws, plus what the card needs, so a row can be spread into
 * ContactLine as it is. The number, optional there, is required here because removal is reported
 * by it.
 */
export interface ContactRow extends ContactLook {
  id: string;
  phone: string;
  selectedOption: ShareOption;
}

interface TrustedContactsListProps {
  title?: string;
  contacts: readonly ContactRow[];
  /** None where rides can't be shared. */
  options: readonly { label: string; value: ShareOption }[];
  /**
   * Gets the row's phone exactly as the row holds it, whereas onOptionSelect gets the row's id.
   */
  onDelete(mobileNumber: string): void;
  onOptionSelect(contactId: string, option: ShareOption): void;
}

/**
 * Apart from the title and the contacts, all props go to every card unchanged. The id as key ties
 * each card, with its own sheet, to its contact when another one is removed.
 */
export const TrustedContactsList = ({ title, contacts, ...forEach }: TrustedContactsListProps) => (
  <View style={tailwind.style('gap-3')}>
    {!!title && <Text textWithoutTranslation={title} type="subhead-700" accessibilityRole="header" />}
    {contacts.map(contact => (
      <TrustedContactDetail key={contact.id} contact={contact} {...forEach} />
    ))}
  </View>
);

type TrustedContactDetailProps = Omit<TrustedContactsListProps, 'title' | 'contacts'> & {
  contact: ContactRow;
};

function TrustedContactDetail({ contact, options, onDelete, onOptionSelect }: TrustedContactDetailProps) {
  const t = useTranslate();
  // One for each card, so the confirmation that opens names the contact whose button was pressed.
  const sheetRef = useRef<SheetHandle>(null);
  const { id, name, phone, selectedOption } = contact;
  return (
    <Card testID={`trusted-contact-${id}`}>
      <ContactLine {...contact}>
        <RoundButton
          testID="delete-button"
          accessibilityLabel={t(texts.RemoveContactLabel, [name])}
          size={44}
          onPress={() => sheetRef.current?.present()}
        >
          <LineIcon name="trash" size={20} />
        </RoundButton>
      </ContactLine>
      {options.length > 0 && (
        <OptionBar
          id="option-bar"
          role="button"
          subject={name}
          options={options}
          value={selectedOption}
          onChange={option => onOptionSelect(id, option)}
        />
      )}
      <DeleteContactConfirmationModal
        sheetRef={sheetRef}
        contactName={name}
        onCancel={() => sheetRef.current?.dismiss()}
        onConfirm={() => {
          // The sheet is drawn by this card, so it is dismissed before the removal can take the
          // card off the screen.
          sheetRef.current?.dismiss();
          onDelete(phone);
        }}
      />
    </Card>
  );
}

interface ConfirmationProps {
  sheetRef: SheetRef;
  contactName: string;
  onConfirm(): void;
  onCancel(): void;
}

function DeleteContactConfirmationModal({ sheetRef, contactName, onConfirm, onCancel }: ConfirmationProps) {
  const t = useTranslate();
  // The wording depends on the design in use, so this must be rendered inside its context. The
  // name fills the {0} of the title.
  const { removeTitle, removeMessage } = use(CurrentDesign).texts;
  return (
    <ChoiceSheet
      sheetRef={sheetRef}
      testID="delete-contact"
      title={t(removeTitle, [contactName])}
      message={t(removeMessage)}
      decline={{ testID: 'cancel-delete-button', textKey: 'Cancel', onPress: onCancel }}
      accept={{ testID: 'confirm-delete-button', textKey: texts.YesRemoveContact, onPress: onConfirm }}
    />
  );
}

/** A contact's share option as a line that can't be changed. */
export const ShareOptionSelector = ({ value }: { value: string }) => (
  <Text textKey={use(CurrentDesign).texts.sharePreference} args={[value]} type="body-1" />
);
