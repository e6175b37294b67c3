/*
 * Lays out the first step of signing in, where a rider enters a phone number or an email address
 * and asks for a code. The state lives in useLoginFlow: the screen renders what the hook returns
 * and reports what the rider does as actions through onAction. isByEmail decides the title, the
 * field and the button's check, while both ways share one error and one send action. Apart from
 * the ref that opens and closes the country sheet, the screen holds no state itself.
 */
import { useNavigation } from '@react-navigation/native';
import { useRef } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { FieldError } from '@/design/inputs/FieldError';
import { InputField } from '@/design/inputs/InputField';
import { FormScreen } from '@/design/layout/FormScreen';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useGlimraTranslation } from '@/i18n/translate';
import { OtherWays } from '../accounts/OtherWays';
import { LanguageSwitch } from '../language/LanguageSwitch';
import { OnboardingHeader } from '../OnboardingHeader';
import type { OnboardingRoute } from '../onboarding-routes';
import { TermsAndConditions } from '../TermsAndConditions';
import { ConsentBox } from './ConsentBox';
import { CountrySelectionModal } from './CountrySelectionModal';
import { PhoneField } from './PhoneField';
import { nationalDigits } from './phone-number';
import { useLoginFlow } from './use-login-flow';
import { usePhoneNumberHint } from './use-phone-number-hint';

/** Where a rider signs in: one number or address, one button. */
export function LoginScreen({ route }: { route: OnboardingRoute<'LoginScreen'> }) {
  const theme = useTheme();
  const navigation = useNavigation();
  // The route may come without params, and sessionExpired is read from them below.
  const { params = {} } = route;
  // The consent box needs this setting and also sign-in by number; it isn't shown for email.
  const { enableCommsConsent } = useAppSelector(selectAppConfig).flowConfig;
  const login = useLoginFlow(params);
  const { countries, country, isByEmail, digits, email, error, onAction } = login;
  const countrySheet = useRef<SheetHandle>(null);
  const emailPlaceholder = useGlimraTranslation('EmailPlaceholder');

  // For numbers that come from outside the field, from the phone's hint or from another way to
  // sign in. They are reduced to national digits for the country chosen now, and then take the
  // same action as typed text.
  const takeNumber = (phoneNumber: string) =>
    onAction({ type: 'NUMBER_CHANGED', text: nationalDigits(phoneNumber, country) });
  // The hint is wanted only while the number field is in use and still empty, so that it doesn't
  // replace what the rider has typed. The condition is passed in because a hook has to be called
  // on each render.
  usePhoneNumberHint(!digits && !isByEmail, takeNumber);
  // Shared by the button and by submitting from either field. The check for an empty entry sits on
  // the button, not in here: an email of spaces alone disables it, as does a number without
  // digits.
  const sendCode = () => onAction({ type: 'SEND_CODE_CLICKED' });

  return (
    <FormScreen
      top={
        <OnboardingHeader
          stepIndicator={{ currentStep: 1, totalSteps: 3 }}
          onBack={navigation.canGoBack() ? navigation.goBack : undefined}
        >
          <LanguageSwitch />
        </OnboardingHeader>
      }
      titleKey={isByEmail ? 'EnterEmail' : 'EnterMobileNumber'}
      descriptionKey="WeWillSendACode"
      action={
        <View style={theme.style('gap-4')}>
          <TermsAndConditions />
          <Button
            textKey="SendCode"
            testID="send-code"
            isLoading={login.isSending}
            disabled={isByEmail ? !email.trim() : !digits}
            onPress={sendCode}
          />
        </View>
      }
    >
      {params.sessionExpired && (
        <Text
          textKey="SessionExpired"
          type="body"
          style={theme.style('mb-5 p-4 rounded-2xl overflow-hidden bg-accentSoft')}
        />
      )}
      {isByEmail ? (
        <InputField
          type="secondary"
          testID="email-address"
          placeholder={emailPlaceholder}
          value={email}
          hasError={error !== undefined}
          onChangeText={text => onAction({ type: 'EMAIL_CHANGED', text })}
          onSubmitEditing={sendCode}
          keyboardType="email-address"
          autoComplete="email"
          autoCapitalize="none"
          autoFocus
          containerStyle={theme.style('h-16')}
          style={theme.style('subhead')}
        />
      ) : (
        <PhoneField
          digits={digits}
          country={country}
          hasError={error !== undefined}
          autoFocus
          onChangeText={text => onAction({ type: 'NUMBER_CHANGED', text })}
          onChooseCountry={() => countrySheet.current?.present()}
          onSubmit={sendCode}
        />
      )}
      <FieldError error={error} style={theme.style('mt-3')} />
      {enableCommsConsent && !isByEmail && (
        <ConsentBox
          isGiven={login.hasConsented}
          onChange={isGiven => onAction({ type: 'CONSENT_CHANGED', isGiven })}
        />
      )}
      <OtherWays
        isByEmail={isByEmail}
        onSwitch={() => onAction({ type: 'WAY_SWITCHED' })}
        onNumberOnly={takeNumber}
      />
      <CountrySelectionModal
        sheetRef={countrySheet}
        countries={countries}
        chosen={country}
        onChoose={chosen => {
          // The flow gets the country first, and the new value returns through login to both the
          // phone field and the mark in the sheet.
          onAction({ type: 'COUNTRY_CHOSEN', country: chosen });
          // The sheet leaves closing to this screen, so without this it would stay open over the
          // form.
          countrySheet.current?.dismiss();
        }}
      />
    </FormScreen>
  );
}
