/*
 * Joins the phone field, the proof by code and the sheet of countries into one form field. All its
 * state but the sheet's ref comes from useMobileNumber, and typing or choosing a country goes back
 * there. The button that sends a code shows only once the digits make a whole number.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { FieldError } from '@/design/inputs/FieldError';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import type { CodeError } from '../code/use-code-verification';
import { CountrySelectionModal } from '../sign-in/CountrySelectionModal';
import { PhoneField } from '../sign-in/PhoneField';
import { ProofButton, ProofCode } from './ChannelProof';
import { FieldLabel } from './FieldLabel';
import type { useMobileNumber } from './use-mobile-number';

interface MobileNumberFieldProps {
  number: ReturnType<typeof useMobileNumber>;
  /**
   * What the form has against the number, such as that it isn't proved yet. Errors of the code
   * itself come with proof and are shown by ProofCode.
   */
  error: CodeError | undefined;
}

export function MobileNumberField({ number, error }: MobileNumberFieldProps) {
  const { countries, country, setCountry, digits, handleMobileChange, isWhole, proof } = number;
  const countrySheet = useRef<SheetHandle>(null);
  return (
    <View>
      <FieldLabel textKey="MobileNumber" />
      <PhoneField
        digits={digits}
        country={country}
        hasError={error !== undefined}
        onChangeText={handleMobileChange}
        onChooseCountry={() => countrySheet.current?.present()}
        suffix={isWhole && <ProofButton {...proof} />}
      />
      <FieldError error={error} style={tailwind.style('mt-3')} />
      <ProofCode {...proof} />
      <CountrySelectionModal
        sheetRef={countrySheet}
        countries={countries}
        chosen={country}
        onChoose={chosen => {
          // Choosing doesn't close the sheet by itself, so that is done here.
          setCountry(chosen);
          countrySheet.current?.dismiss();
        }}
      />
    </View>
  );
}
