/*
 * Builds the safety stages of the v2 design from the same entries as the classic one, but with
 * fewer and fuller pages. A step computes its page from the context, and edits go to the shared
 * draft. Apart from ride authentication no step here has its own onNext, so "next" saves the whole
 * draft. The ride actions page is assembled from two tables, filtered by what the edition offers.
 */
import type { AnyTextKey } from '@/i18n/translate';
import { safetyTexts } from '../../safety-texts';
import {
  AlertIcon,
  AudioIcon,
  Chat,
  Headphone,
  LiveTracking,
  ReportSafetyIssueIcon,
  ShareIcon,
  SirenIcon,
} from '../art/safety-icons';
import { contactTexts } from '../contacts/contact-texts';
import { setupTexts } from '../setup-texts';
import { autoCallEntries, defaultContactSelector, trustedContactsList } from './contact-entries';
import type { StageComponent } from './render-renderable';
import { rideAuthenticationStep } from './ride-authentication';
import { contactsOf, type SafetyStageContext, type Step, settingOf } from './stage-context';
import { stageTexts as texts } from './stage-texts';
import { postRideEntries, safetyTeamToggle, shakeEntries, unexpectedEventsEntries } from './switch-entries';

const section = ({ t }: SafetyStageContext, title: AnyTextKey, subtitle: AnyTextKey): StageComponent => ({
  type: 'SectionHeader',
  props: { title: t(title), subtitle: t(subtitle) },
});

/**
 * Each row holds id, icon, label and description, in the order in which the page lists them. "as
 * const" keeps the ids as literals, so a filter that compares with a misspelt id won't compile.
 */
const TOOLS = [
  ['callPolice', AlertIcon, safetyTexts.CallPolice, texts.CallPoliceDescription],
  ['siren', SirenIcon, safetyTexts.Siren, texts.SirenDescription],
  ['recordAudio', AudioIcon, safetyTexts.RecordAudio, texts.RecordAudioDescription],
  [
    'reportSafetyIssue',
    ReportSafetyIssueIcon,
    safetyTexts.ReportSafetyIssue,
    texts.ReportSafetyIssueDescription,
  ],
] as const;

/**
 * Like the tools, but without a description, as the grid shows an icon and a label. An id added
 * here also needs an entry in isOffered below.
 */
const RIDE_ACTIONS = [
  ['liveTracking', LiveTracking, texts.LiveRideTracking],
  ['shareLocation', ShareIcon, safetyTexts.ShareLiveLocation],
  ['chat', Chat, texts.Chatwithemergencycontact],
  ['callSafetyTeam', Headphone, safetyTexts.CallSafetyTeam],
] as const;

function emergencyCall(context: SafetyStageContext): StageComponent[] {
  // Choosing makes sense from two contacts on: with one, or with the switch off, the selector is
  // left out. The switch is read through the draft, so the selector appears as soon as it is
  // turned on, before anything is saved.
  const hasChoice = settingOf(context, 'autoCallDefaultContact') && contactsOf(context).length > 1;
  return [
    { type: 'HeroImage', props: { image: context.appConfig.assets.defaultContactImage } },
    section(context, texts.EmergencyCallTitle, texts.EmergencyCallSubtitle),
    ...autoCallEntries(context),
    ...(hasChoice ? [defaultContactSelector(context)] : []),
  ];
}

function rideActions(context: SafetyStageContext): StageComponent[] {
  const { t, appConfig, hasSafetyLine } = context;
  const { enableFollowRide } = appConfig.flowConfig;
  // Tracking and chat depend on following rides, the call on there being a safety line. With
  // neither, the grid still has shareLocation.
  const isOffered = {
    liveTracking: enableFollowRide,
    shareLocation: true,
    chat: enableFollowRide,
    callSafetyTeam: hasSafetyLine,
  };
  const actions = RIDE_ACTIONS.filter(([id]) => isOffered[id]);
  // Recording is the one tool that depends on the configuration; the others stay in the list.
  const tools = TOOLS.filter(([id]) => id !== 'recordAudio' || appConfig.sosConfig.enableRecordAudio);
  return [
    { type: 'LargeImageCard', props: { image: appConfig.assets.trustedContactActionsImage, height: 180 } },
    section(context, setupTexts.RideActions, texts.RideActionsDescription),
    {
      type: 'ActionGrid',
      props: { items: actions.map(([id, icon, label]) => ({ id, icon, label: t(label) })) },
    },
    section(context, setupTexts.EmergencyActions, texts.EmergencyActionsDescription),
    {
      type: 'MoreActionsCard',
      props: {
        items: tools.map(([id, icon, label, about]) => ({
          id,
          icon,
          label: t(label),
          description: t(about),
        })),
      },
    },
  ];
}

/**
 * Has the same stage ids as the classic design, since the flow engine looks up an id in whichever
 * design is current.
 */
export const v2Stages: Record<string, readonly Step[]> = {
  rideAuthentication: [rideAuthenticationStep],
  trustedContacts: [
    {
      id: 'trustedContactsList',
      // Sharing options are offered here whatever enableFollowRide says, whereas the classic page
      // makes them depend on it.
      components: context => [
        trustedContactsList(context, {
          title: context.t(contactTexts.YourEmergencyContacts),
          offersSharing: true,
        }),
      ],
    },
  ],
  safetyCheckIns: [
    {
      id: 'checkIns',
      // Both check-ins and the safety team's switch share this page and its draft, so changes to
      // several of them go out in one settings update.
      components: context => [
        ...unexpectedEventsEntries(context),
        ...postRideEntries(context),
        safetyTeamToggle(context),
      ],
    },
  ],
  emergencyActions: [
    {
      id: 'emergencySos',
      // The shake switch may be missing, but the accessibility card is part of the page either way
      // and takes the whole sosConfig as its props.
      components: context => [
        { type: 'HeroImage', props: { image: context.appConfig.assets.sosImage } },
        section(context, texts.EmergencySOS, texts.EmergencySOSDescription),
        ...shakeEntries(context),
        { type: 'AccessibilitySettingsCard', props: context.appConfig.sosConfig },
      ],
    },
    { id: 'emergencyCall', components: emergencyCall },
  ],
  rideActions: [{ id: 'rideActions', components: rideActions }],
};
