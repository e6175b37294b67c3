import { useRoute } from '@react-navigation/native';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { InputField } from '@/design/inputs/InputField';
import { useRefsContext } from '@/design/sheet/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { type AnyTextKey, useGlimraTranslation } from '@/i18n/translate';
import { FormScreen } from '../FormScreen';
import { LogoutModal } from '../LogoutModal';
import { OnboardingHeader } from '../OnboardingHeader';
import type { OnboardingRoute } from '../onboarding-routes';
import { FieldError } from '../sign-in/FieldError';
import { GenderChoice } from './GenderChoice';
import { useProfileForm } from './use-profile-form';

const Label = ({ textKey }: { textKey: AnyTextKey }) => (
  <Text textKey={textKey} type="body-1" style={tailwind.style('mb-2 text-neutral800')} />
);

/** Who is riding: asked once, right after the first sign-in. */
export function UpdateProfileScreen() {
  const { params } = useRoute<OnboardingRoute<'UpdateProfile'>>();
  const form = useProfileForm({ name: params?.preFillName, email: params?.preFillEmail });
  const { logoutModalRef } = useRefsContext();

  return (
    <FormScreen
      top={
        <OnboardingHeader>
          <Button
            type="link"
            size="md"
            textKey="Logout"
            testID="onboarding-logout"
            eventName="onboarding-logout"
            onPress={() => logoutModalRef.current?.present()}
          />
        </OnboardingHeader>
      }
      titleKey="CompleteProfile"
      descriptionKey="CompleteProfileDescription"
      action={
        <>
          <FieldError error={form.errors.form} />
          <Button
            textKey="Continue"
            testID="save-profile"
            eventName="save-profile"
            isLoading={form.isSaving}
            onPress={form.submit}
            style={tailwind.style('mt-3')}
          />
        </>
      }
    >
      <View style={tailwind.style('gap-6')}>
        <View>
          <Label textKey="FullName" />
          <InputField
            type="secondary"
            testID="full-name"
            placeholder={useGlimraTranslation('FullNamePlaceholder')}
            value={form.name}
            onChangeText={form.setName}
            autoComplete="name"
            autoCapitalize="words"
            autoFocus
          />
          <FieldError error={form.errors.name} />
        </View>
        <View>
          <Label textKey="EmailOptional" />
          <InputField
            type="secondary"
            testID="email"
            placeholder={useGlimraTranslation('EmailPlaceholder')}
            value={form.email}
            onChangeText={form.setEmail}
            keyboardType="email-address"
            autoComplete="email"
            autoCapitalize="none"
          />
          <FieldError error={form.errors.email} />
        </View>
        <View>
          <Label textKey="Gender" />
          <GenderChoice chosen={form.gender} onChoose={form.setGender} />
        </View>
      </View>
      <LogoutModal />
    </FormScreen>
  );
}
