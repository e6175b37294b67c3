/*
 * Lays out the form for typing a contact by hand: a phone number with its country, a name and a
 * save button. The hook holds the values and does the saving, and this component passes them to
 * the fields and sends each change back. The save button and the keyboard's submit key on the name
 * field both run the same handler. A second sheet, opened from the phone field, lists the
 * countries.
 */
import { useRef } from 'react';
import { Keyboard, View } from 'react-native';
import { FieldLabel } from '@/auth/profile-form/FieldLabel';
import { CountrySelectionModal } from '@/auth/sign-in/CountrySelectionModal';
import { PhoneField } from '@/auth/sign-in/PhoneField';
import { Button } from '@/design/button/Button';
import { IconButton } from '@/design/button/IconButton';
import { InputField } from '@/design/inputs/InputField';
import { SheetTextInput } from '@/design/inputs/SheetTextInput';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { contactTexts as texts } from './contact-texts';
import { type ManualContactProps, useManualContact } from './use-manual-contact';

/** The form for a contact's number and name, for inside a sheet. */
export function ManualContactModal(props: ManualContactProps) {
  const theme = useTheme();
  const t = useTranslate();
  const form = useManualContact(props);
  // Belongs to the country list only. It is empty until that sheet is mounted, hence the optional
  // calls.
  const countrySheet = useRef<SheetHandle>(null);
  // The dial code as plain text, for a form that doesn't take any country. Otherwise the prefix
  // key is left out of the field's props altogether, not set to undefined.
  const fixedCode = (
    <Text textWithoutTranslation={form.country.dialCode} type="subhead-1" style={theme.style('ps-3')} />
  );

  return (
    <SheetFrame testID="manual-contact">
      <View style={theme.style('flex-row items-center pe-10')}>
        <IconButton
          icon="arrow-left"
          labelKey="Back"
          id="a09c945f-3f25-4a40-bc57-4f647c4a33e3"
          onPress={form.handleClose}
        />
        <Text
          textKey={texts.AddContactManually}
          type="subhead-700"
          accessibilityRole="header"
          style={theme.style('flex-1 text-center')}
        />
      </View>
      <View>
        <FieldLabel textKey={texts.ContactsMobileNumber} />
        <PhoneField
          autoFocus
          digits={form.mobileNumber}
          country={form.country}
          hasError={false}
          onChangeText={form.handleMobileNumberChange}
          onChooseCountry={() => {
            // The number field takes the focus as the form opens, so the keyboard is likely to be
            // up. It is closed first, or it could cover the country list.
            Keyboard.dismiss();
            countrySheet.current?.present();
          }}
          field={{
            testID: 'mobile-number-input',
            Input: SheetTextInput,
            // The device would offer the rider's own number.
            autoComplete: 'off',
            maxLength: 20,
            ...(!form.takesAnyCountry && { prefix: fixedCode }),
          }}
        />
      </View>
      <View>
        <FieldLabel textKey={texts.EnterName} />
        <InputField
          type="secondary"
          testID="name-input"
          Input={SheetTextInput}
          placeholder={t(texts.EnterContactName)}
          value={form.name}
          onChangeText={form.setName}
          onSubmitEditing={form.handleSave}
          autoCapitalize="words"
          autoComplete="off"
          maxLength={50}
        />
      </View>
      <Button
        testID="save-contact-button"
        textKey={form.isSaving ? texts.SavingContact : 'Save'}
        disabled={form.isSaving}
        onPress={form.handleSave}
      />
      <CountrySelectionModal
        sheetRef={countrySheet}
        countries={form.countries}
        chosen={form.country}
        onChoose={country => {
          // The choice goes into the form's state and comes back from there, both as the phone
          // field's country and as the chosen one in the list.
          form.setCountry(country);
          countrySheet.current?.dismiss();
        }}
      />
    </SheetFrame>
  );
}
