/*
 * Lays out the profile form and leaves its state and saving to useProfileForm. Each field gets its
 * value, its error and its change handler from there, and the button below calls submit. The
 * number field shows only if the hook returns a number, which it does for riders who have none
 * yet.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { FieldError } from '@/design/inputs/FieldError';
import { FormScreen } from '@/design/layout/FormScreen';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { LogoutModal } from '../LogoutModal';
import { OnboardingHeader } from '../OnboardingHeader';
import type { OnboardingRoute } from '../onboarding-routes';
import { DisabilityChoice } from './DisabilityChoice';
import { FieldLabel } from './FieldLabel';
import { GenderChoice } from './GenderChoice';
import { MobileNumberField } from './MobileNumberField';
import { EmailField, NameField } from './ProfileFields';
import { ReferralField } from './ReferralField';
import { useProfileForm } from './use-profile-form';

/** Who is riding: asked once, right after the first sign-in. */
export function UpdateProfileScreen({ route }: { route: OnboardingRoute<'UpdateProfile'> }) {
  // The route may be opened without params, and the form then starts from what is known of the
  // rider.
  const { params = {} } = route;
  // The params give only the first values of the fields, so a later change to them doesn't
  // overwrite what was typed.
  const form = useProfileForm(params);
  const { logoutModalRef } = useRefsContext();
  // A bare text key, which is wrapped below in the object that FieldError takes. It is shown
  // beside the button, together with the error of the form as a whole.
  const { error: codeError } = form.referral;
  // Back and log out both ask first, through the LogoutModal that is rendered at the end of this
  // screen.
  const askToLeave = () => logoutModalRef.current?.present();

  return (
    <FormScreen
      top={
        <OnboardingHeader
          stepIndicator={{ currentStep: 3, totalSteps: 3 }}
          onBack={askToLeave}
          onLogout={askToLeave}
        />
      }
      titleKey="CompleteProfile"
      descriptionKey="CompleteProfileDescription"
      action={
        <>
          <FieldError error={codeError && { textKey: codeError }} style={tailwind.style('mt-3')} />
          <FieldError error={form.errors.form} style={tailwind.style('mt-3')} />
          <Button
            textKey="Continue"
            testID="save-profile"
            isLoading={form.isSaving}
            onPress={form.submit}
            style={tailwind.style('mt-3')}
          />
        </>
      }
    >
      <View style={tailwind.style('gap-6')}>
        <NameField value={form.name} onChangeText={form.changeName} error={form.errors.name} autoFocus />
        {form.number && <MobileNumberField number={form.number} error={form.errors.mobileNumber} />}
        <EmailField
          value={form.email}
          onChangeText={form.handleOnEmailChange}
          error={form.errors.email}
          proof={form.emailProof}
          offersProof={form.isEmailWhole}
        />
        <View>
          <FieldLabel textKey="Gender" />
          <GenderChoice chosen={form.gender} onChoose={form.setGender} />
        </View>
        <DisabilityChoice chosen={form.disability} onChoose={form.setDisability} />
        <ReferralField referral={form.referral} />
      </View>
      <LogoutModal />
    </FormScreen>
  );
}
