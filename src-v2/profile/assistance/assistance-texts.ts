/*
 * Defines the wording of the assistance sheets, which read the entries by name and pass them on as
 * text keys.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * Some sentences make promises that the code has to keep. The one for turning off says that the
 * profile stays as it is, which holds because `turnOff` in `SpecialAssistance` doesn't save the
 * profile.
 */
export const assistanceTexts = defineTexts({
  Disability: 'Disability',
  DoYouHaveADisability: 'Do you have a disability?',
  Yes: 'Yes',
  No: 'No',
  ChooseYourDisability: 'Which disability do you have?',
  ChooseYourDisabilityDescription: 'It is saved in your profile.',
  DisabilitySaved: 'Thank you for telling us',
  DisabilitySavedDescription:
    'Turn special assistance on or off for your rides at any time under Preferences.',
  SpecialAssistance: 'Special assistance',
  SpecialAssistanceDescription: 'A reminder on your rides in this app. Tell your driver what help you need.',
  AssistanceOnMyRides: 'Show on my rides',
  ApplyAssistance: 'Apply',
  AssistanceNotOffered: 'Assistance for this is not offered here yet',
  TurnOffSpecialAssistance: 'Turn off special assistance?',
  TurnOffSpecialAssistanceDescription:
    'Your next rides won’t show the reminder. Your profile stays as it is.',
  TurnAssistanceOff: 'Turn off',
  KeepAssistanceOn: 'Keep it on',
});
