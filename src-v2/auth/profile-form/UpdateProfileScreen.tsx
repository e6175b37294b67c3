import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { FieldError } from '@/design/inputs/FieldError';
import { InputField } from '@/design/inputs/InputField';
import { FormScreen } from '@/design/layout/FormScreen';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { useGlimraTranslation } from '@/i18n/translate';
import { LogoutModal } from '../LogoutModal';
import { OnboardingHeader } from '../OnboardingHeader';
import type { OnboardingRoute } from '../onboarding-routes';
import { ProofButton, ProofCode } from './ChannelProof';
import { DisabilityChoice } from './DisabilityChoice';
import { FieldLabel } from './FieldLabel';
import { GenderChoice } from './GenderChoice';
import { MobileNumberField } from './MobileNumberField';
import { ReferralField } from './ReferralField';
import { useProfileForm } from './use-profile-form';

/** Who is riding: asked once, right after the first sign-in. */
export function UpdateProfileScreen({ route }: { route: OnboardingRoute<'UpdateProfile'> }) {
  const { params = {} } = route;
  const form = useProfileForm(params);
  const { logoutModalRef } = useRefsContext();
  const namePlaceholder = useGlimraTranslation('FullNamePlaceholder');
  const emailPlaceholder = useGlimraTranslation('EmailPlaceholder');
  const askToLeave = () => logoutModalRef.current?.present();

  return (
    <FormScreen
      top={
        <OnboardingHeader stepIndicator={{ currentStep: 3, totalSteps: 3 }} onBack={askToLeave}>
          <Button
            type="link"
            size="md"
            textKey="Logout"
            testID="onboarding-logout"
            eventName="onboarding-logout"
            onPress={askToLeave}
          />
        </OnboardingHeader>
      }
      titleKey="CompleteProfile"
      descriptionKey="CompleteProfileDescription"
      action={
        <>
          <FieldError error={form.errors.form} style={tailwind.style('mt-3')} />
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
          <FieldLabel textKey="FullName" />
          <InputField
            type="secondary"
            testID="full-name"
            placeholder={namePlaceholder}
            value={form.name}
            onChangeText={form.changeName}
            hasError={form.errors.name !== undefined}
            autoComplete="name"
            autoCapitalize="words"
            autoFocus
          />
          <FieldError error={form.errors.name} style={tailwind.style('mt-3')} />
        </View>
        {form.number && <MobileNumberField number={form.number} error={form.errors.mobileNumber} />}
        <View>
          <FieldLabel textKey="EmailOptional" />
          <InputField
            type="secondary"
            testID="email"
            placeholder={emailPlaceholder}
            value={form.email}
            onChangeText={form.changeEmail}
            hasError={form.errors.email !== undefined}
            keyboardType="email-address"
            autoComplete="email"
            autoCapitalize="none"
            suffix={form.isEmailWhole && <ProofButton {...form.emailProof} />}
          />
          <FieldError error={form.errors.email} style={tailwind.style('mt-3')} />
          <ProofCode {...form.emailProof} />
        </View>
        <View>
          <FieldLabel textKey="Gender" />
          <GenderChoice chosen={form.gender} onChoose={form.setGender} />
        </View>
        <DisabilityChoice chosen={form.disability} onChoose={form.setDisability} />
        <ReferralField />
      </View>
      <LogoutModal />
    </FormScreen>
  );
}
