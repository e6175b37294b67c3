/*
 * Shows the address book as a searchable list with letter headings, where the rider ticks several
 * people and adds them together. The hook supplies the entries, the selection and the actions,
 * while this screen keeps only the search text. On each render the entries are filtered, grouped
 * by letter and flattened into one list of headings and contacts. Searching only narrows what is
 * drawn: the hook isn't told of it, so a ticked contact stays ticked while the search hides it.
 */
import { useState } from 'react';
import { FlatList, View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { InputField } from '@/design/inputs/InputField';
import { Shimmer } from '@/design/loading/Shimmer';
import { Pressable } from '@/design/press/pressables';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import type { PhoneContact } from '@/platform/contacts/address-book-types';
import { ContactLine } from './ContactLine';
import { contactTexts as texts } from './contact-texts';
import {
  filterContactsBySearch,
  firstNumberOf,
  getContactDisplayName,
  groupContactsByLetter,
  initialOf,
  splitNumber,
} from './phone-contacts';
import { type ContactPickerProps, useContactPicker } from './use-contact-picker';

interface ContactItemProps {
  contact: PhoneContact;
  /**
   * The dial code for numbers written without one: with +91 at home, 099999-11111 is shown as +91
   * 9999911111.
   */
  homeCode: string;
  isSelected: boolean;
  /**
   * Dims the row, turns off its press and adds the note, so a contact that is already in the list
   * can't be ticked again.
   */
  isDuplicate: boolean;
  alreadyAddedTextKey: AnyTextKey;
  alreadyAddedTextArgs?: readonly string[];
  onPress(contact: PhoneContact): void;
}

function ContactItem({ contact, homeCode, isSelected, isDuplicate, onPress, ...props }: ContactItemProps) {
  const theme = useTheme();
  const t = useTranslate();
  const name = getContactDisplayName(contact);
  // The number is shown split and tidied, not as the address book writes it. A code in the number
  // wins over the home code: +447700900123 becomes +44 7700900123 even where +91 is at home.
  const { mobileCountryCode, mobileNumber } = splitNumber(firstNumberOf(contact), homeCode);
  return (
    <Pressable
      testID={`contact-${contact.recordID}`}
      eventName="contact"
      eventProps={{ recordID: contact.recordID }}
      accessibilityRole="checkbox"
      aria-checked={isSelected}
      disabled={isDuplicate}
      onPress={() => onPress(contact)}
      style={theme.style('px-4 py-2.5', isDuplicate && 'opacity-50')}
    >
      <ContactLine
        name={name}
        initials={initialOf(name)}
        phone={`${mobileCountryCode} ${mobileNumber}`}
        note={isDuplicate ? t(props.alreadyAddedTextKey, props.alreadyAddedTextArgs) : undefined}
      >
        <View
          style={theme.style(
            'w-6 h-6 rounded-full items-center justify-center',
            isSelected ? 'bg-primary' : 'border-2 border-faint',
          )}
        >
          {isSelected && <LineIcon name="check" size={16} strokeWidth={3} color={theme.onPrimary} />}
        </View>
      </ContactLine>
    </Pressable>
  );
}

function PlaceholderRows() {
  const theme = useTheme();
  return [0, 1, 2, 3, 4, 5].map(row => (
    <View key={row} style={theme.style('flex-row items-center gap-3 px-4 py-3')}>
      <Shimmer width={40} height={40} borderRadius={20} />
      <Shimmer width="55%" height={16} borderRadius={8} />
    </View>
  ));
}

/** Letters, each followed by its entries. */
const rowsOf = (contacts: readonly PhoneContact[]) =>
  [...groupContactsByLetter(contacts)]
    .sort(([one], [other]) => one.localeCompare(other))
    .flatMap(([letter, entries]) => [letter, ...entries]);

/** The phone's address book, to pick emergency contacts from. */
export function ContactPickerModal(props: ContactPickerProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { contacts, selection, homeCode, isDuplicate, toggle, handleAddSelectedContacts } =
    useContactPicker(props);
  // Kept as typed and trimmed only where it is used. Trimming it here would swallow the space
  // between a first and a last name as it is typed.
  const [search, setSearch] = useState('');

  // A string is a letter heading, an object is a contact. The tick is found by identity, so the
  // selection must hold the very objects that are in the list; a copy with the same recordID would
  // look unticked.
  const renderRow = ({ item }: { item: string | PhoneContact }) =>
    typeof item === 'string' ? (
      <Text textWithoutTranslation={item} type="body-7" tone="muted" style={theme.style('px-4 pt-3')} />
    ) : (
      <ContactItem
        contact={item}
        homeCode={homeCode}
        isSelected={selection.includes(item)}
        isDuplicate={isDuplicate(item)}
        alreadyAddedTextKey={texts.AlreadyAdded}
        onPress={toggle}
      />
    );

  // Screen doesn't scroll because the FlatList does so itself and draws only part of a long
  // address book. An empty array counts as loaded and shows the empty state; only a missing one
  // shows the loading rows and disables the button. Heading keys get a prefix, so "letter A" can't
  // clash with a recordID.
  return (
    <Screen
      testID="contact-picker"
      titleKey={texts.ChooseFromContacts}
      onBack={props.onClose}
      scrolls={false}
      isPadded={false}
      footer={
        <Button
          testID="add-selected-contacts"
          textKey={selection.length > 0 ? texts.AddSelectedContacts : texts.AddContact}
          args={[selection.length]}
          disabled={!contacts}
          onPress={handleAddSelectedContacts}
        />
      }
    >
      <InputField
        type="secondary"
        testID="contact-search"
        placeholder={t(texts.SearchNameOrNumber)}
        prefix={<LineIcon name="search" size={20} color={theme.muted} />}
        value={search}
        onChangeText={setSearch}
        containerStyle={theme.style('mx-4 my-2')}
      />
      {contacts ? (
        <FlatList
          data={rowsOf(filterContactsBySearch(contacts, search.trim()))}
          keyExtractor={row => (typeof row === 'string' ? `letter ${row}` : row.recordID)}
          renderItem={renderRow}
          initialNumToRender={20}
          keyboardShouldPersistTaps="handled"
          ListEmptyComponent={
            <StateView icon="search" titleKey={texts.NoContactMatches} args={[search.trim()]} />
          }
        />
      ) : (
        <PlaceholderRows />
      )}
    </Screen>
  );
}
