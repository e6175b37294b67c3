/*
 * Lays out the form for changing name, email, gender and disability. Values, errors and handlers
 * come from useEditProfile, so this code decides only what is shown and which handler a press
 * reaches. Saving sits in the footer with the general failure above it, while name and email show
 * their own errors at the field. The disability picker is mounted beside the form and opens
 * through a flag of the hook; its choice returns through the same hook and appears as a row under
 * the yes and no chips.
 */
import { View } from 'react-native';
import type { ScreenProps } from '@/app/routes/screen-params';
import { DisabilityRow } from '@/auth/disability/DisabilityOptions';
import { ChoiceChip } from '@/auth/profile-form/ChoiceChip';
import { FieldLabel } from '@/auth/profile-form/FieldLabel';
import { GenderChoice } from '@/auth/profile-form/GenderChoice';
import { EmailField, NameField } from '@/auth/profile-form/ProfileFields';
import { Button } from '@/design/button/Button';
import { FieldError } from '@/design/inputs/FieldError';
import { Screen } from '@/design/screen/Screen';
import { tailwind } from '@/design/styling/utility-classes';
import { assistanceTexts } from '../assistance/assistance-texts';
import { DisabilityScreen } from '../assistance/DisabilityScreen';
import { profileTexts } from '../profile-texts';
import { useEditProfile } from './use-edit-profile';

/**
 * Each entry holds the answer, an id for the key and test id, and the label. The chips compare
 * strictly with the answer, so a value that is neither true nor false leaves both unchosen. The
 * const assertion keeps the entries as tuples, so the boolean and the text key retain their own
 * types when destructured.
 */
const answers = [
  [false, 'no', assistanceTexts.No],
  [true, 'yes', assistanceTexts.Yes],
] as const;

/**
 * Passes its route parameters on whole and reads none of them itself. The row with the chosen
 * disability needs both a yes and a disability; pressing it gives the answer yes again, exactly as
 * the chip does.
 */
export function UpdateMyProfile(params: ScreenProps<'updateMyProfile'>) {
  const form = useEditProfile(params);
  return (
    <Screen
      titleKey={profileTexts.EditProfile}
      footer={
        <>
          <FieldError error={form.failure} />
          <Button
            textKey="Save"
            testID="save-profile"
            isLoading={form.isSaving}
            onPress={form.handleSubmit}
          />
        </>
      }
    >
      <View style={tailwind.style('gap-6 px-1')}>
        <NameField
          value={form.name}
          onChangeText={form.changeName}
          error={form.nameError}
          selectTextOnFocus
        />
        <EmailField
          value={form.email}
          onChangeText={form.changeEmail}
          error={form.emailError}
          proof={form.emailProof}
          selectTextOnFocus
        />
        <View>
          <FieldLabel textKey="Gender" />
          <GenderChoice chosen={form.gender} onChoose={form.setGender} />
        </View>
        <View>
          <FieldLabel textKey={assistanceTexts.DoYouHaveADisability} />
          <View accessibilityRole="radiogroup" style={tailwind.style('flex-row gap-2 mb-3')}>
            {answers.map(([answer, id, textKey]) => (
              <ChoiceChip
                key={id}
                testID={`has-disability-${id}`}
                eventName="answer-disability"
                textKey={textKey}
                isChosen={form.hasDisability === answer}
                onPress={() => form.answerDisability(answer)}
              />
            ))}
          </View>
          {form.hasDisability && form.disability && (
            <DisabilityRow
              disability={form.disability}
              isChosen
              testID="chosen-disability"
              onPress={() => form.answerDisability(true)}
            />
          )}
        </View>
      </View>
      <DisabilityScreen
        isOpen={form.isPicking}
        onClose={form.closePicker}
        selected={form.disability}
        onSubmit={form.pick}
      />
    </Screen>
  );
}
