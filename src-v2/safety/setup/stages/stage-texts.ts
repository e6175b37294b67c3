/*
 * Holds the wording of the stage pages in one table, from which the step builders pick entries by
 * property. What they pick goes on as a text key: the context's t turns it into the shown string,
 * and the automatic call's card uses getTranslationString instead. Entries are shared between the
 * two designs, so a change of wording here can show on both the classic and the v2 pages. Titles
 * such as those for ride actions, trusted contacts or calling the police come from the
 * neighbouring tables setupTexts and safetyTexts.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * A {0} marks the place of the first argument given with the text. ShakeToActivateDescription and
 * CallSafetyTeamDescription get the app's name there, so the sentence has to read well around a
 * name; QuickSosHold and QuickSosBackTaps are worded for a number. Keep the placeholder when
 * rewording, or the value has no place to appear. A property's name needn't match its wording:
 * VerifyYourRideWithAnOtpBeforeYourTripStarts reads "Give your driver a code before your ride
 * starts." NotifySafetyTeamDescription appears twice in one card, as its description and as its
 * notification text, so it has to suit both.
 */
export const stageTexts = defineTexts({
  StartRidesMoreSecurely: 'Start rides more securely',
  EnableRideAuthentication: 'Enable ride authentication',
  VerifyYourRideWithAnOtpBeforeYourTripStarts: 'Give your driver a code before your ride starts.',

  LiveRideTracking: 'Live ride tracking',
  LiveRideTrackingDescription: 'Your trusted contacts can follow your ride live on a map.',
  QuickAccessToEmergencyContactsAndSafetyFeatures: 'Quick access to emergency contacts and safety features.',
  InAppChatAndCall: 'In-app chat and call',
  InAppChatAndCallDescription: 'Choose who you reach first when you need someone during a ride.',

  UnexpectedEventsCheck: 'Unexpected events check',
  EnableUnexpectedEventsCheck: 'Enable unexpected events check',
  EnableUnexpectedEventsCheckDescription: 'We check in when your ride stops for long or leaves its route.',
  OnAllRides: 'On all rides',
  OnlyNightRides: 'Only night rides',
  PostRideCheckTitle: 'Post-ride check',
  PostRideNotifications: 'Post-ride notifications',
  PostRideNotificationsDescription: 'Ask to be checked on after your rides.',
  SafetyTeamNotification: 'Safety team notification',
  NotifySafetyTeam: 'Notify safety team',
  NotifySafetyTeamDescription:
    'Allow our safety team to be told when something unexpected happens on your ride.',

  EmergencySOS: 'Emergency SOS',
  EmergencySOSDescription: 'An SOS alerts our safety team and shares your live location.',
  ShakeToActivate: 'Shake to activate',
  ShakeToActivateDescription: 'Shake your phone while {0} is open to raise an SOS.',
  EmergencyCallTitle: 'Emergency call',
  EmergencyCallSubtitle: 'When you raise an SOS, we can call your default contact for you.',
  PlaceCallToDefaultContact: 'Place a call to my default contact',

  QuickSosGestures: 'Quick SOS gestures',
  QuickSosHold: 'Hold two fingers on the screen for {0} seconds.',
  QuickSosBackTaps: 'Tap the back of your phone {0} times.',
  QuickSosShake: 'Shake your phone, if you turned that on.',
  CheckMotionSensor: 'Allow motion sensor',
  MotionConsentTitle: 'Use the motion sensor?',
  MotionConsentMessage:
    'While the app is open it feels for shakes and taps, so that you can raise an SOS without looking. What the sensor reads never leaves your phone.',
  MotionSensorIsOn: 'The motion sensor is allowed.',
  MotionSensorIsOff: 'The motion sensor is off or missing, so shakes and taps can’t raise an SOS.',

  RideActionsDescription: 'Stay in touch with the people you trust while you ride.',
  ChatWithRider: 'Chat with rider',
  ChatWithRiderDescription: 'Contacts who follow your ride can write to you in the app.',
  EmergencyActionsDescription: 'These tools are at hand on every safety screen.',
  CallPoliceDescription: 'Calls the nearest police control centre.',
  CallSafetyTeamDescription: 'Calls the {0} safety team.',
  SirenDescription: 'Plays a loud alarm to draw attention.',
  RecordAudioDescription: 'Records what is happening, for our safety team.',
  ReportSafetyIssueDescription: 'Tells us about anything that made you feel unsafe.',

  VerifiedDrivers: 'Verified drivers',
  VerifiedDriversDescription: 'We confirm who a driver is before their first ride.',
  CheckedDocuments: 'Checked documents',
  CheckedDocumentsDescription: 'Licence and vehicle papers have to be valid.',
  SafetyTraining: 'Safety training',
  SafetyTrainingDescription: 'Drivers learn our rules for safe and respectful rides.',
  RespectForWomen: 'Respect for women',
  RespectForWomenDescription: 'Harassment of any kind is not tolerated.',
  PrivateNumber: 'Your number is yours',
  PrivateNumberDescription: 'You can chat and call from inside the app.',
  DashCams: 'Dash cams',
  DashCamsDescription: 'Some vehicles carry a camera for everybody’s safety.',

  LiveSharingActions: 'Live sharing actions',
  AsAEmergencyContactYouCanPerformTheFollowingActions: 'As an emergency contact, you can do the following.',
  LiveTracking: 'Live tracking',
  GetNotifiedAndTrackWhenYourEmergencyContactSharesLiveLocation:
    'Get notified and follow along when your contact shares their live location.',
  Chatwithemergencycontact: 'Chat with your contact',
  UseTheInAppChatToStayInTouch: 'Use the in-app chat to stay in touch.',
  WhenSOSisactivatedyoullbenotifiedandcantakeaction:
    'When an SOS is raised, you are notified and can take action.',
  PlacesACallDirectlyToTheNearestPoliceControlCentre:
    'Places a call directly to the nearest police control centre.',
  PlacesACallToThe247SafetyTeamDuringAnActiveRide:
    'Places a call to the 24/7 safety team during an active ride.',
});
