import { defineTexts } from '@/i18n/define-texts';

export const assistanceTexts = defineTexts({
  Disability: 'Disability',
  DoYouHaveADisability: 'Do you have a disability?',
  Yes: 'Yes',
  No: 'No',
  ChooseYourDisability: 'What should drivers know?',
  ChooseYourDisabilityDescription: 'Choose what describes you best, so that they can help.',
  DisabilitySaved: 'Thank you for telling us',
  DisabilitySavedDescription:
    'Turn special assistance on or off for your rides at any time under Preferences.',
  SpecialAssistance: 'Special assistance',
  SpecialAssistanceDescription: 'Your driver is told what help you need before the pickup.',
  AssistanceOnMyRides: 'Assistance on my rides',
  ApplyAssistance: 'Apply',
  AssistanceNotOffered: 'Assistance for this is not offered here yet',
  TurnOffSpecialAssistance: 'Turn off special assistance?',
  TurnOffSpecialAssistanceDescription: 'Drivers will no longer be told that you may need help.',
  TurnAssistanceOff: 'Turn off',
  KeepAssistanceOn: 'Keep it on',
});
