/*
 * Builds the switches for check-ins, for telling the safety team and for shaking the phone. Each
 * shows the draft's value or else the saved one, and a change goes to the draft without being
 * sent. The two check-ins share one builder, because each combines a switch and a choice of rides
 * in a single stored option.
 */
import type { AnyTextKey } from '@/i18n/translate';
import { AlertIcon } from '../art/safety-icons';
import { isSharingRide } from '../contacts/contact-list';
import type { StageComponent } from './render-renderable';
import { changeDraft, type SafetyStageContext, settingOf } from './stage-context';
import { stageTexts as texts } from './stage-texts';

/**
 * These values exist just for the dropdown and are translated to and from the stored option below.
 */
const RIDES = [
  { value: 'all', labelTextKey: texts.OnAllRides },
  { value: 'night', labelTextKey: texts.OnlyNightRides },
];

/** A check-in's switch, and while it is on, for which rides. */
const checkEntries =
  (
    name: 'enableUnexpectedEventsCheck' | 'enablePostRideSafetyCheck',
    label: AnyTextKey,
    description: AnyTextKey,
  ) =>
  (context: SafetyStageContext): StageComponent[] => {
    const { t, setDraft } = context;
    // One option feeds both controls. SHARE_WITH_TIME_CONSTRAINTS selects 'night' in the dropdown,
    // and anything else selects 'all'.
    const option = settingOf(context, name);
    return [
      {
        type: 'ToggleCard',
        props: {
          label: t(label),
          description: t(description),
          value: isSharingRide(option),
          // Turning the switch on starts with all rides, even if night rides had been chosen
          // before it was turned off.
          onChange: isOn => changeDraft(setDraft, { [name]: isOn ? 'ALWAYS_SHARE' : 'NEVER_SHARE' }),
        },
      },
      {
        type: 'DropdownCard',
        props: {
          options: RIDES,
          visibility: isSharingRide(option),
          value: option === 'SHARE_WITH_TIME_CONSTRAINTS' ? 'night' : 'all',
          // Writes the same field as the switch, so picking 'night' replaces ALWAYS_SHARE instead
          // of adding a second setting.
          onChange: rides =>
            changeDraft(setDraft, {
              [name]: rides === 'night' ? 'SHARE_WITH_TIME_CONSTRAINTS' : 'ALWAYS_SHARE',
            }),
        },
      },
    ];
  };

export const unexpectedEventsEntries = checkEntries(
  'enableUnexpectedEventsCheck',
  texts.EnableUnexpectedEventsCheck,
  texts.EnableUnexpectedEventsCheckDescription,
);
export const postRideEntries = checkEntries(
  'enablePostRideSafetyCheck',
  texts.PostRideNotifications,
  texts.PostRideNotificationsDescription,
);

/**
 * A plain yes or no, unlike the check-ins; a missing setting shows as off.
 */
export const safetyTeamToggle = (context: SafetyStageContext): StageComponent => ({
  type: 'ToggleCard',
  props: {
    label: context.t(texts.NotifySafetyTeam),
    description: context.t(texts.NotifySafetyTeamDescription),
    showNotificationBox: true,
    notificationText: context.t(texts.NotifySafetyTeamDescription),
    icon: AlertIcon,
    value: !!settingOf(context, 'notifySafetyTeamForSafetyCheckFailure'),
    onChange: isOn => changeDraft(context.setDraft, { notifySafetyTeamForSafetyCheckFailure: isOn }),
  },
});

/** Only where shaking raises an SOS. */
export function shakeEntries(context: SafetyStageContext): StageComponent[] {
  // An empty list lets callers spread the result without a check of their own.
  if (!context.appConfig.sosConfig.shakeConfig.enabled) return [];
  const toggle: StageComponent = {
    type: 'ToggleCard',
    props: {
      label: context.t(texts.ShakeToActivate),
      description: context.t(texts.ShakeToActivateDescription, [context.appName]),
      value: !!settingOf(context, 'shakeToActivate'),
      onChange: shakeToActivate => changeDraft(context.setDraft, { shakeToActivate }),
    },
  };
  return [toggle];
}
