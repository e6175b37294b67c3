/*
 * Leads the rider through the steps of one safety stage. The flow engine supplies the current
 * step, its context and the moves forward and back, and this component draws the step's parts, the
 * footer button and the saving overlay around them. Picked contacts go through the setup's update
 * function. The help page and the contact picker replace the whole stage while open, and closing
 * them returns to the same step.
 */
import { use, useState } from 'react';
import { View } from 'react-native';
import { logger } from '@/app/log/logger';
import { Button } from '@/design/button/Button';
import { IconButton } from '@/design/button/IconButton';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { AnyTextKey } from '@/i18n/translate';
import { SafetyPicture } from '../art/SafetyPicture';
import { AddContactButton } from '../cards/contact-cards';
import { LoadingOverlay } from '../cards/LoadingOverlay';
import { ContactPickerModal } from '../contacts/ContactPickerModal';
import { ContactSheets } from '../contacts/ContactSheets';
import { type NewContact, withContactsAdded } from '../contacts/contact-list';
import { contactTexts } from '../contacts/contact-texts';
import { offerContactWays } from '../contacts/offer-contact-ways';
import { showNotice } from '../contacts/show-notice';
import { SafetyCheckInsCarousel } from '../overview/carousels';
import { TrustedContactsHelp } from '../overview/TrustedContactsHelp';
import { CurrentDesign } from '../setup-design';
import { setupTexts } from '../setup-texts';
import type { SafetySetup } from '../use-safety-hook';
import { renderRenderable } from './render-renderable';
import { contactsOf } from './stage-context';
import { useSafetyFlowEngine } from './use-safety-flow-engine';

interface StageFlowProps {
  stageId: string;
  titleKey: AnyTextKey;
  setup: SafetySetup;
  onBack(): void;
}

/** One stage, step by step. */
export function StageFlow({ stageId, titleKey, setup, onBack }: StageFlowProps) {
  const isV2 = use(CurrentDesign).id === 'v2';
  const { context, step, position, stepCount, isLastStep, goOn, goBack } = useSafetyFlowEngine(
    stageId,
    setup,
    onBack,
  );
  // Stays in this component beside the engine's state, so closing the picker or the help page does
  // not restart the stage.
  const [over, setOver] = useState<'picker' | 'help'>();
  const contacts = contactsOf(context);
  const hasSos = context.appConfig.sosConfig.enableSos;
  const isList = step?.id === 'trustedContactsList';
  const needsContact = isList && contacts.length === 0;
  // A stage id without an entry in stageStatus belongs to a page that changes no settings, so it
  // neither waits for them nor shows its button as loading.
  const onlyInforms = !(stageId in setup.stageStatus);
  const offerWays = () => offerContactWays(context);

  // Passes a function instead of a finished list, so the picked contacts are added to the list
  // that the update hands in, not to the one drawn here. Both outcomes are handled, so the promise
  // also resolves after a failed save; the notice tells them apart, not the promise.
  const handleContactsAdded = (picked: NewContact[]) =>
    setup
      .updateEmergencyContacts(current => withContactsAdded(current, picked))
      .then(
        () => showNotice(contactTexts.Success, contactTexts.ContactsAddedSuccessfully),
        error => {
          logger.error('Failed to add contacts:', error);
          showNotice('Error', contactTexts.FailedToAddContacts);
        },
      );

  // These returns have to stay below the hooks, which React needs in the same order on each
  // render.
  if (over === 'help') return <TrustedContactsHelp onBack={() => setOver(undefined)} />;
  if (over === 'picker') {
    return (
      <ContactPickerModal
        existingContacts={contacts}
        onContactsAdded={handleContactsAdded}
        onClose={() => setOver(undefined)}
      />
    );
  }

  // Built on each render, even while settings are still loading, so the components function of a
  // step has to cope with a context from before they arrive. LoadedContent decides further down
  // whether the result is shown.
  const body = (
    <View style={tailwind.style('grow gap-4')}>
      {isV2 && stageId === 'safetyCheckIns' && <SafetyCheckInsCarousel />}
      {step?.components(context).map(renderRenderable)}
      {needsContact && (
        <StateView
          picture={
            isV2 ? (
              <SafetyPicture image={context.appConfig.assets.trustedContactActionsImage} height={160} />
            ) : undefined
          }
          titleKey={contactTexts.NoEmergencyContactsYet}
          descriptionKey={hasSos ? contactTexts.AddSomeoneYouTrust : contactTexts.AddSomeoneToShareWith}
        />
      )}
      <AddContactButton
        visibility={isV2 && isList && !needsContact}
        enableShareRide={context.appConfig.flowConfig.enableShareRide}
        onPress={offerWays}
      />
    </View>
  );
  // An empty contacts list offers no "continue": the button adds the first contact instead, and
  // gives way once there is one.
  const nextButton = needsContact ? (
    <Button testID="add-first-contact" textKey={contactTexts.AddContact} onPress={offerWays} />
  ) : (
    <Button
      testID="stage-continue"
      textKey={isLastStep ? 'Done' : 'Continue'}
      isLoading={!onlyInforms && setup.isLoading}
      onPress={goOn}
    />
  );

  // Position counts from zero, so position 0 of 3 reads "Step 1 of 3", and a stage of one step
  // shows no count. The footer waits for the settings unless the page only informs. A new step
  // remounts Screen through its key, while the contact sheets and the overlay stand beside it and
  // stay mounted.
  return (
    <View style={tailwind.style('flex-1')}>
      <Screen
        // Each step starts at its top.
        key={step?.id}
        testID={`stage-${step?.id}`}
        titleKey={titleKey}
        background="page"
        onBack={goBack}
        headerAction={
          isV2 && isList ? (
            <IconButton
              id="contacts-help"
              icon="info"
              labelKey={setupTexts.HowCanEmergencyContactsHelp}
              onPress={() => setOver('help')}
            />
          ) : (
            stepCount > 1 && (
              <Text
                textKey={setupTexts.SetupStepOf}
                args={[position + 1, stepCount]}
                type="body-5"
                tone="muted"
              />
            )
          )
        }
        footer={(onlyInforms || setup.emergencySettings) && nextButton}
      >
        {onlyInforms ? body : <LoadedContent query={setup.settingsQuery}>{() => body}</LoadedContent>}
      </Screen>
      <ContactSheets
        existingContacts={contacts}
        updateEmergencyContacts={setup.updateEmergencyContacts}
        onPick={() => setOver('picker')}
      />
      <LoadingOverlay visible={setup.isSaving} messageTextKey={setupTexts.SavingYourChanges} />
    </View>
  );
}
