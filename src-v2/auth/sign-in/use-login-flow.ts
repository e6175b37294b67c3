import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { useAppSelector } from '@/app/store/hooks';
import type { Country } from '@/config/countries';
import { selectAppConfig } from '@/config/selectors';
import type { CodeError } from '../code/use-code-verification';
import { offeredCountries } from './offered-countries';
import { digitsOf, validatePhoneNumberLengthByCountry } from './phone-number';
import { requestPhoneCode } from './request-code';
import { explainSignInError } from './sign-in-errors';

export type LoginAction =
  | { type: 'NUMBER_CHANGED'; text: string }
  | { type: 'COUNTRY_CHOSEN'; country: Country }
  | { type: 'SEND_CODE_CLICKED' };

/** Signing in, first step: a number to which a code can go. */
export function useLoginFlow(prefilled = '') {
  const navigation = useNavigation();
  const edition = useAppSelector(selectAppConfig);
  const countries = offeredCountries(edition);
  const [chosenCountry, setCountry] = useState<Country>();
  const country = countries.find(({ code }) => code === chosenCountry?.code) ?? (countries[0] as Country);
  const [digits, setDigits] = useState(digitsOf(prefilled));
  const [error, setError] = useState<CodeError>();
  const [isSending, setIsSending] = useState(false);

  const sendCode = async () => {
    if (isSending) return;
    logEvent('FORM_SUBMIT', { form: 'login' });
    if (!validatePhoneNumberLengthByCountry(digits, country)) {
      setError({ textKey: 'InvalidMobileNumber' });
      logEvent('FORM_VALIDATION_ERROR', {
        form: 'login',
        field: 'phone_number',
        error: 'InvalidMobileNumber',
      });
      return;
    }
    setIsSending(true);
    setError(undefined);
    Keyboard.dismiss();
    const number = { mobileNumber: digits, mobileCountryCode: country.dialCode };
    try {
      const authId = await requestPhoneCode(number);
      navigation.navigate('OTPVerification', { authId, ...number });
    } catch (failure) {
      setError(explainSignInError(failure));
    } finally {
      setIsSending(false);
    }
  };

  const onAction = (action: LoginAction) => {
    switch (action.type) {
      case 'NUMBER_CHANGED':
        setError(undefined);
        return setDigits(digitsOf(action.text));
      case 'COUNTRY_CHOSEN':
        setError(undefined);
        return setCountry(action.country);
      case 'SEND_CODE_CLICKED':
        return void sendCode();
    }
  };

  return { countries, country, digits, error, isSending, onAction };
}
