/*
 * Holds the state of the login form and turns its actions into a request for a code. A click
 * checks the number or address first; only a valid one reaches sendCode, which asks the backend,
 * stores the sent code and then opens the verification screen. Each edit of the number, address,
 * country or way of signing in starts a new run, so that an answer still on its way is dropped. On
 * mounting, the form is filled from a given number or the last sent code, and a code still awaited
 * leads straight on.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { latestRun } from '@/app/async/latest-only';
import { useAppSelector, useAppStore } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import type { Country } from '@/config/countries';
import { selectAppConfig } from '@/config/selectors';
import { validateInput } from '@/config/validate-input';
import { digitsOf } from '@/i18n/formats/digits';
import { getTranslationString } from '@/i18n/translate';
import { codeSent, type SentCode, selectAwaitedCode, selectLastSentCode } from '../code/sent-code-slice';
import type { CodeError } from '../code/use-code-verification';
import { codeChannelFor } from './code-channel';
import { getCountryBasedMobileNumberError } from './number-error';
import { offeredCountries } from './offered-countries';
import { isLongestNumber, wholeNumberIn } from './phone-number';
import { requestEmailCode, requestPhoneCode } from './request-code';
import { showErrorToast } from './show-error-toast';
import { explainSendError } from './sign-in-errors';

type LoginAction =
  | { type: 'NUMBER_CHANGED'; text: string }
  | { type: 'COUNTRY_CHOSEN'; country: Country }
  | { type: 'EMAIL_CHANGED'; text: string }
  | { type: 'CONSENT_CHANGED'; isGiven: boolean }
  | { type: 'WAY_SWITCHED' }
  | { type: 'SEND_CODE_CLICKED' };

/** A mobile number that was typed where an e-mail address is asked for. */
const MOBILE_NUMBER = /^[1-9]\d{5,10}$/;

const NO_CODE: CodeError = { textKey: 'OtpLoginNotAvailableForCountry' };

interface Start {
  emailEnabledLogin?: boolean;
  prefillMobileNumber?: string;
}

/** Signing in, first step: a number or an address to which a code can go. */
export function useLoginFlow({ emailEnabledLogin = false, prefillMobileNumber = '' }: Start) {
  const navigation = useNavigation();
  const store = useAppStore();
  const edition = useAppSelector(selectAppConfig);
  const { enableEmailLogin, emailOrMobileValidation, enableCommsConsent } = edition.flowConfig;
  const countries = offeredCountries(edition);
  const offered = [...countries.popular, ...countries.others];
  // The phone may have ended the app while its rider was looking for the code.
  const [earlier] = useState(() => (prefillMobileNumber ? undefined : selectLastSentCode(store.getState())));
  // Home comes first because countries can share a dialling code, as the US and Canada share +1.
  // With no earlier code nothing matches, and the line below falls back to home.
  const [chosenCountry, setCountry] = useState(() =>
    [countries.home, ...offered].find(({ dialCode }) => dialCode === earlier?.mobileCountryCode),
  );
  // Looked up again on each render, so a chosen country that the edition doesn't offer gives way
  // to home.
  const country = offered.find(({ code }) => code === chosenCountry?.code) ?? countries.home;
  // Neither the caller nor an earlier address can open the e-mail way where the edition has it
  // switched off.
  const [isByEmail, setIsByEmail] = useState((emailEnabledLogin || !!earlier?.email) && enableEmailLogin);
  const [digits, setDigits] = useState(digitsOf(prefillMobileNumber || earlier?.phoneNumber || ''));
  const [email, setEmail] = useState(earlier?.email ?? '');
  const [hasConsented, setHasConsented] = useState(false);
  const [error, setError] = useState<CodeError>();
  const [isSending, setIsSending] = useState(false);
  // Kept in state so that all renders share one sequence of runs. Calling it starts a run and
  // returns a check that turns false once a later run begins.
  const [beginAsking] = useState(latestRun);

  const resume = useEffectEvent(() => {
    const awaited = selectAwaitedCode(store.getState());
    if (awaited) navigation.navigate('OTPVerification', awaited);
  });
  useEffect(() => {
    // The navigator goes nowhere until its first screen is there.
    const timer = setTimeout(resume);
    return () => clearTimeout(timer);
  }, []);

  // For faults in what was entered: shows the problem and logs it in words.
  const refuse = (field: 'phone_number' | 'email', problem: CodeError) => {
    setError(problem);
    const words = 'text' in problem ? problem.text : getTranslationString(problem.textKey);
    logEvent('FORM_VALIDATION_ERROR', { form: 'login', field, error: words });
  };

  const sendCode = async (ask: () => Promise<string>, sentTo: Omit<SentCode, 'authId'>) => {
    const isLatest = beginAsking();
    // Asked after the answer is in, so it also covers a rider who has left this screen in the
    // meantime.
    const isWanted = () => isLatest() && navigation.isFocused();
    setIsSending(true);
    setError(undefined);
    Keyboard.dismiss();
    try {
      const authId = await ask();
      if (!isWanted()) return;
      // The number is stored along with the id, so that a later mount can fill the form or resume
      // from it.
      dispatch(codeSent({ authId, ...sentTo }));
      navigation.navigate('OTPVerification', { authId, ...sentTo });
    } catch (failure) {
      if (isWanted()) showErrorToast(explainSendError(failure));
    } finally {
      // Asks isLatest, not isWanted: losing focus must still end the sending state, while an
      // outdated run must not end that of its successor.
      if (isLatest()) setIsSending(false);
    }
  };
  /** The rider edits the number or address: the answer for the one before is of no use. */
  const startAnew = () => {
    beginAsking();
    setIsSending(false);
    setError(undefined);
  };

  const handlePhoneLogin = (entered: string) => {
    logEvent('FORM_SUBMIT', { form: 'login' });
    const mobileNumber = wholeNumberIn(entered, country);
    // The message is based on the digits as entered, since there is no whole number to speak of.
    if (!mobileNumber)
      return refuse('phone_number', { text: getCountryBasedMobileNumberError(country, entered) });
    const otpChannel = codeChannelFor(country, store.getState());
    // Set directly instead of through refuse, so no validation error is logged for a number that
    // is itself valid.
    if (!otpChannel) return setError(NO_CODE);
    logEvent('VR_USER_OTP_TRIGGERED');
    const mobileCountryCode = country.dialCode;
    // Undefined means that the edition doesn't ask for consent, which differs from a rider who
    // left it unticked.
    const commsConsent = enableCommsConsent ? hasConsented : undefined;
    const sentTo = { email: '', phoneNumber: mobileNumber, mobileCountryCode, otpChannel, commsConsent };
    void sendCode(() => requestPhoneCode({ mobileNumber, mobileCountryCode }, otpChannel), sentTo);
  };

  const handleEmailLogin = (entered: string) => {
    if (emailOrMobileValidation && MOBILE_NUMBER.test(entered.trim())) {
      // State changes only show in the next render, so the number is also passed on as an
      // argument.
      setDigits(entered.trim());
      return handlePhoneLogin(entered.trim());
    }
    if (!validateInput('email', entered, null, true)) {
      showErrorToast({ textKey: 'Entervalidemail' });
      return refuse('email', { textKey: 'Entervalidemail' });
    }
    const sentTo = { email: entered.trim(), phoneNumber: '', mobileCountryCode: country.dialCode };
    void sendCode(() => requestEmailCode(sentTo.email), sentTo);
  };

  const handlePhoneNumberInput = (text: string) => {
    const entered = digitsOf(text);
    startAnew();
    setDigits(entered);
    // The keyboard closes only when no digit can follow. In India that is at 9845012345; where
    // lengths vary, as in Germany, it stays open while a longer number is possible.
    if (!isLongestNumber(wholeNumberIn(entered, country) ?? '', country)) return;
    logEvent('VR_USER_MOBNUM_ENTRY');
    if (Keyboard.isVisible()) Keyboard.dismiss();
  };

  const onAction = (action: LoginAction) => {
    switch (action.type) {
      case 'NUMBER_CHANGED':
        return handlePhoneNumberInput(action.text);
      case 'COUNTRY_CHOSEN':
        startAnew();
        setCountry(action.country);
        return;
      case 'EMAIL_CHANGED':
        startAnew();
        return setEmail(action.text);
      case 'CONSENT_CHANGED':
        // Doesn't start anew: a request under way goes on with the consent it had at the click.
        return setHasConsented(action.isGiven);
      case 'WAY_SWITCHED':
        startAnew();
        return setIsByEmail(!isByEmail);
      case 'SEND_CODE_CLICKED':
        // A second tap must not ask for a second code while the first is being requested.
        if (isSending) return;
        return isByEmail ? handleEmailLogin(email) : handlePhoneLogin(digits);
    }
  };

  return { countries, country, isByEmail, digits, email, hasConsented, error, isSending, onAction };
}
