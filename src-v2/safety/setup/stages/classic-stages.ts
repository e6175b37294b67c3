/*
 * Builds the pages of the classic design's safety stages as lists of plain data, which a renderer
 * later turns into components. Each stage is a list of steps, and a step computes its page from
 * the context, so the page follows the draft, the saved settings and the app's configuration. Most
 * pages open with a picture and a title, followed by switches or contact entries from the
 * neighbouring modules. Those entries write edits to the shared draft, and a step's "next" saves
 * them, through its own onNext where it has one and otherwise through the general save of the
 * draft.
 */
import type { AnyTextKey } from '@/i18n/translate';
import { safetyTexts } from '../../safety-texts';
import { AlertIcon, Chat, Headphone, LiveTracking, type SafetyIcon } from '../art/safety-icons';
import { offerContactWays } from '../contacts/offer-contact-ways';
import { classicDesign } from '../setup-design';
import { setupTexts } from '../setup-texts';
import { autoCallEntries, defaultContactSelector, trustedContactsList } from './contact-entries';
import type { StageComponent } from './render-renderable';
import { rideAuthenticationStep } from './ride-authentication';
import { saveContactChoices } from './save-draft';
import { contactsOf, type SafetyStageContext, type Step } from './stage-context';
import { stageTexts as texts } from './stage-texts';
import { postRideEntries, safetyTeamToggle, shakeEntries, unexpectedEventsEntries } from './switch-entries';

/**
 * The names are composed by the type, so 'sos' stands for 'sosImage'. Each has to be a key of
 * appConfig.assets, where the picture is looked up.
 */
type Picture =
  `${'sos' | 'defaultContact' | 'everythingOkay' | 'safeJourney' | 'trustedContactActions' | 'notifySafetyTeam'}Image`;

/**
 * Gives a list instead of one entry, so that without a subtitle its entry is left out altogether
 * and callers can spread the result.
 */
const heading = ({ t }: SafetyStageContext, title: AnyTextKey, subtitle?: AnyTextKey): StageComponent[] => [
  { type: 'HeroTitle', props: { title: t(title) } },
  ...(subtitle ? [{ type: 'HeroSubtitle', props: { subtitle: t(subtitle) } } as const] : []),
];

const hero = (
  context: SafetyStageContext,
  picture: Picture,
  title: AnyTextKey,
  subtitle?: AnyTextKey,
): StageComponent[] => [
  { type: 'HeroImage', props: { image: context.appConfig.assets[picture] } },
  ...heading(context, title, subtitle),
];

/**
 * Having its own onNext, this step saves just the contact choices of the draft and doesn't go
 * through saveDraft.
 */
const contactsStep: Step = {
  id: 'trustedContactsList',
  onNext: saveContactChoices,
  components(context) {
    const { enableFollowRide, enableShareRide } = context.appConfig.flowConfig;
    // Counts the saved contacts, not the draft's. The button below needs at least one and fewer
    // than the maximum: with a maximum of 5 it would show for 1 to 4 contacts, and for none while
    // loading.
    const count = contactsOf(context).length;
    return [
      ...(enableFollowRide
        ? hero(context, 'everythingOkayImage', texts.LiveRideTracking, texts.LiveRideTrackingDescription)
        : hero(
            context,
            'everythingOkayImage',
            setupTexts.TrustedContacts,
            texts.QuickAccessToEmergencyContactsAndSafetyFeatures,
          )),
      trustedContactsList(context, { offersSharing: enableFollowRide }),
      {
        type: 'AddContactButton',
        props: {
          enableShareRide,
          visibility: !context.isLoading && count > 0 && count < classicDesign.maxContacts,
          onPress: () => offerContactWays(context),
        },
      },
    ];
  },
};

/**
 * Informs without editing anything: no card here has a handler that changes the draft. The cards
 * depend on what the edition offers.
 */
function rideActions(context: SafetyStageContext): StageComponent[] {
  const { t, appName, appConfig, hasSafetyLine } = context;
  // The app's name is passed with each description, but it shows just where the text has a {0}, as
  // in the one about calling the safety team.
  const card = (icon: SafetyIcon, title: AnyTextKey, description: AnyTextKey): StageComponent => ({
    type: 'InfoActionCard',
    props: { icon, title: t(title), description: t(description, [appName]) },
  });
  const following = [
    card(LiveTracking, texts.LiveRideTracking, texts.LiveRideTrackingDescription),
    card(Chat, texts.ChatWithRider, texts.ChatWithRiderDescription),
  ];
  return [
    ...hero(context, 'trustedContactActionsImage', setupTexts.RideActions, texts.RideActionsDescription),
    ...(appConfig.flowConfig.enableFollowRide ? following : []),
    ...heading(context, setupTexts.EmergencyActions, texts.EmergencyActionsDescription),
    card(AlertIcon, safetyTexts.CallPolice, texts.CallPoliceDescription),
    ...(hasSafetyLine ? [card(Headphone, safetyTexts.CallSafetyTeam, texts.CallSafetyTeamDescription)] : []),
  ];
}

/**
 * The keys are the stage ids that the flow engine looks up, and the order in a list is the order
 * in which the rider walks through it. A step's id names the page, while its position decides when
 * it comes.
 */
export const classicStages: Record<string, readonly Step[]> = {
  rideAuthentication: [rideAuthenticationStep],
  trustedContacts: [
    contactsStep,
    {
      id: 'defaultContact',
      // Without an onNext the choice made here is saved by saveDraft, which hands contact choices
      // on to saveContactChoices.
      components: context => [
        ...hero(context, 'everythingOkayImage', texts.InAppChatAndCall, texts.InAppChatAndCallDescription),
        defaultContactSelector(context),
      ],
    },
  ],
  safetyCheckIns: [
    {
      id: 'unexpectedEvents',
      components: context => [
        ...hero(context, 'everythingOkayImage', texts.UnexpectedEventsCheck),
        ...unexpectedEventsEntries(context),
      ],
    },
    {
      id: 'postRide',
      components: context => [
        ...hero(context, 'safeJourneyImage', texts.PostRideCheckTitle),
        ...postRideEntries(context),
      ],
    },
    {
      id: 'safetyTeam',
      components: context => [
        ...hero(context, 'notifySafetyTeamImage', texts.SafetyTeamNotification),
        safetyTeamToggle(context),
      ],
    },
  ],
  emergencyActions: [
    {
      id: 'emergencySos',
      components: context => [
        ...hero(context, 'sosImage', texts.EmergencySOS, texts.EmergencySOSDescription),
        ...shakeEntries(context),
      ],
    },
    {
      id: 'emergencyCall',
      // The entries can ask for the phone permission when the switch is turned on, so that happens
      // on this page and not when the stage opens.
      components: context => [
        ...hero(context, 'defaultContactImage', texts.EmergencyCallTitle, texts.EmergencyCallSubtitle),
        ...autoCallEntries(context),
      ],
    },
  ],
  rideActions: [{ id: 'rideActions', components: rideActions }],
};
