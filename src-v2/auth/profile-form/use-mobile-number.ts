/*
 * Keeps the country and digits of a phone number and ties them to a proof by code. What is typed
 * is cut down to digits and checked against the country, and provedNumber is set only while the
 * proof stands as verified.
 */
import { useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { digitsOf } from '@/i18n/formats/digits';
import { useChannelVerification } from '../code/use-channel-verification';
import { offeredCountries } from '../sign-in/offered-countries';
import { wholeNumberIn } from '../sign-in/phone-number';

/** A number for riders who signed in without one. It counts once a code has proved it. */
export function useMobileNumber(initial = '') {
  const countries = offeredCountries(useAppSelector(selectAppConfig));
  const [country, setCountry] = useState(countries.home);
  const [digits, setDigits] = useState(digitsOf(initial));
  // Worked out on each render, so a new country also decides anew whether the digits are whole.
  const wholeNumber = wholeNumberIn(digits, country);
  const mobileNumber = wholeNumber ?? digits;
  const proof = useChannelVerification({
    identifier: 'MOBILENUMBER',
    mobileNumber,
    mobileCountryCode: country.dialCode,
  });
  return {
    countries,
    country,
    setCountry,
    digits,
    // '98450 12345' is kept as '9845012345'.
    handleMobileChange: (text: string) => setDigits(digitsOf(text)),
    isWhole: wholeNumber !== undefined,
    provedNumber: proof.status === 'verified' ? mobileNumber : undefined,
    proof,
  };
}
