import { useRoute } from '@react-navigation/native';
import { useRef } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppReadableName } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { InputField } from '@/design/inputs/InputField';
import { Pressable } from '@/design/press/pressables';
import type { SheetHandle } from '@/design/sheet/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { FormScreen } from '../FormScreen';
import type { OnboardingRoute } from '../onboarding-routes';
import { CountrySelectionModal } from './CountrySelectionModal';
import { FieldError } from './FieldError';
import { useLoginFlow } from './use-login-flow';

/** Where a rider signs in: one number, one button. */
export function LoginScreen() {
  const { params } = useRoute<OnboardingRoute<'LoginScreen'>>();
  const { countries, country, digits, error, isSending, onAction } = useLoginFlow(
    params?.prefillMobileNumber,
  );
  const countrySheet = useRef<SheetHandle>(null);
  const appName = useAppSelector(selectAppReadableName);

  return (
    <FormScreen
      top={<Text textWithoutTranslation={appName} type="title-3" style={tailwind.style('mb-10')} />}
      titleKey="EnterMobileNumber"
      descriptionKey="WeWillSendACode"
      action={
        <>
          <Text
            textKey="ByContinuingYouAgree"
            type="body-subtext"
            style={tailwind.style('mb-4 text-center')}
          />
          <Button
            textKey="SendCode"
            testID="send-code"
            eventName="send-code"
            isLoading={isSending}
            disabled={digits.length === 0}
            onPress={() => onAction({ type: 'SEND_CODE_CLICKED' })}
          />
        </>
      }
    >
      <InputField
        type="secondary"
        testID="mobile-number"
        accessibleLabel="Mobile number"
        value={digits}
        hasError={error !== undefined}
        onChangeText={text => onAction({ type: 'NUMBER_CHANGED', text })}
        onSubmitEditing={() => onAction({ type: 'SEND_CODE_CLICKED' })}
        keyboardType="phone-pad"
        autoComplete="tel-national"
        autoFocus
        maxLength={15}
        containerStyle={tailwind.style('h-16 pl-1')}
        style={tailwind.style('subhead')}
        prefix={
          <Pressable
            testID="choose-country"
            eventName="choose-country"
            accessibilityRole="button"
            accessibilityLabel={`${country.name}, ${country.dialCode}`}
            onPress={() => countrySheet.current?.present()}
            style={tailwind.style('flex-row items-center gap-2 pl-3 pr-3 h-8 border-r border-neutral400')}
          >
            <Text textWithoutTranslation={country.flag} type="title-3" />
            <Text textWithoutTranslation={country.dialCode} type="subhead-1" />
            <LineIcon name="chevron-down" size={16} color={colors.neutral600} />
          </Pressable>
        }
      />
      <FieldError error={error} />
      <CountrySelectionModal
        sheetRef={countrySheet}
        countries={countries}
        chosen={country}
        onChoose={chosen => {
          onAction({ type: 'COUNTRY_CHOSEN', country: chosen });
          countrySheet.current?.dismiss();
        }}
      />
    </FormScreen>
  );
}
