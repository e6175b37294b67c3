/*
 * Turns the current safety state and a set of handlers into a record of ready-to-draw actions,
 * then picks from it the ones that a configured group names. Building comes first and covers every
 * action id, including those that cannot be used now, which are marked by `isAvailable`. Resolving
 * then filters on that mark, so the views need no checks of their own. Nothing here keeps state:
 * labels, badges and pictures change because the record is built again from new input.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { EmergencyContact } from '@/app/rider/rider-record';
import type { SafetyCentreActionId, SafetyCentreOption } from '@/config/editions/defaults/sos-config';
import { LineIcon } from '@/design/icons/LineIcon';
import { microphoneIcon } from '@/design/voice/voice-icons';
import type { AnyTextKey } from '@/i18n/translate';
import { ContactAvatar } from '../contacts/ContactAvatar';
import type { ToolIcon } from '../parts/ToolCenterCard';
import { recordingTexts } from '../recording/recording-texts';
import { safetyTexts as texts } from '../safety-texts';
import { toolIcons } from '../tool-icons';
import { centreTexts } from './centre-texts';

/**
 * Handlers and actions do not match one to one: the siren takes a start and a stop handler, and
 * `onChatWithUs` serves both the chat and the issue report.
 */
type Handler =
  | 'onShareLiveLocation'
  | 'onChatWithUs'
  | 'onPlaySiren'
  | 'onStopSiren'
  | 'onCallPolice'
  | 'onAddEmergencyContacts'
  | 'onRecordAudio'
  | 'onCallSafetyTeam'
  | 'onEmergencyHelplines'
  | 'onLearnAboutSafety'
  | 'onEnableSafetyChecks';

export interface SafetyCentreActionInput extends Record<Handler, () => void> {
  /** What is said of the running sharing. */
  sharingTitle?: AnyTextKey;
  isSirenPlaying: boolean;
  isRecording: boolean;
  /**
   * Null takes the police action away. The test is for null alone, so a caller must turn an empty
   * number into null, or a button without a number would appear.
   */
  policeNumber: string | null;
  emergencyContacts: readonly EmergencyContact[];
  readableAppName: string;
  /**
   * False still leaves the action in place while a recording runs, so that it can be ended.
   */
  canRecordAudio: boolean;
  /**
   * False drops the safety team's action from whichever group names it.
   */
  canCallSafetyTeam: boolean;
  safetyChecksEnabled: boolean;
}

export interface SafetyCentreAction {
  labelTextKey: AnyTextKey;
  labelArgs?: string[];
  icon: ToolIcon;
  /** Stands in place of the icon where there is room. */
  picture?: ReactNode;
  onPress(): void;
  testID: string;
  /**
   * Read when a group is resolved; an action with false here is left out, not drawn as disabled.
   */
  isAvailable: boolean;
  isActive?: boolean;
  /**
   * Takes the place of `onPress` while `isActive` is true. Without it, an active action keeps its
   * usual handler.
   */
  onPressActive?(): void;
  descriptionTextKey?: AnyTextKey;
  /**
   * Values for the placeholders of the description, in order: the first fills `{0}`.
   */
  descriptionArgs?: string[];
  badge?: ReactNode;
  ctaBgColor?: string;
}

export const SAFETY_ICON_COLOR = '#555457';

/**
 * Overlapping circles: each is 28 wide plus a border of 2 on both sides, so 32. `index && -10`
 * gives the first a margin of 0 and pulls each later one back by 10, so three contacts take 32 +
 * 22 + 22 = 76. The name is trimmed before the split, since a leading space would otherwise make
 * the first word empty. Mobile numbers are the keys and must differ.
 */
const EmergencyContactAvatars = ({ contacts }: { contacts: readonly EmergencyContact[] }) => (
  <View style={{ flexDirection: 'row' }}>
    {contacts.map(({ mobileNumber, name }, index) => (
      <View
        key={mobileNumber}
        style={{ marginStart: index && -10, borderWidth: 2, borderColor: '#FFFFFF', borderRadius: 16 }}
      >
        <ContactAvatar name={name?.trim().split(' ')[0]} index={index} size={28} />
      </View>
    ))}
  </View>
);

const checksBadge = (
  <View style={{ padding: 4, borderRadius: 10, backgroundColor: '#14A255' }}>
    <LineIcon name="check" size={12} strokeWidth={3} color="#FFFFFF" />
  </View>
);

/**
 * Fills in what the actions share. `more` is spread last so that it can override the default
 * `isAvailable: true`, as the police, recording and safety team actions do.
 */
const action = (
  name: string,
  labelTextKey: AnyTextKey,
  icon: ToolIcon,
  onPress: () => void,
  more?: Partial<SafetyCentreAction>,
): SafetyCentreAction => ({
  testID: `safety_centre_${name}`,
  labelTextKey,
  icon,
  onPress,
  isAvailable: true,
  ...more,
});

/**
 * The return type demands an entry for each configured action id, so a new id fails to compile
 * until it is given an action here.
 */
export function buildSafetyCentreActions(
  input: SafetyCentreActionInput,
): Record<SafetyCentreActionId, SafetyCentreAction> {
  const { isSirenPlaying, policeNumber, emergencyContacts, readableAppName, safetyChecksEnabled } = input;
  // One contact is enough to change the label from adding contacts to showing them, and to put
  // their avatars in as the picture.
  const hasEmergencyContacts = emergencyContacts.length > 0;
  return {
    shareLiveLocation: action(
      'share_live_location',
      input.sharingTitle ?? texts.ShareLiveLocation,
      'pin',
      input.onShareLiveLocation,
    ),
    chatWithUs: action('chat_with_us', centreTexts.ChatWithUs, 'message', input.onChatWithUs),
    playSiren: action(
      'play_siren',
      isSirenPlaying ? texts.StopSiren : texts.PlaySiren,
      'volume',
      input.onPlaySiren,
      {
        isActive: isSirenPlaying,
        onPressActive: input.onStopSiren,
      },
    ),
    callPolice: action('call_police', texts.CallPoliceWithNumber, toolIcons.police, input.onCallPolice, {
      labelArgs: [policeNumber ?? ''],
      isAvailable: policeNumber !== null,
      ctaBgColor: '#B81918',
    }),
    addEmergencyContacts: action(
      'add_emergency_contacts',
      hasEmergencyContacts ? texts.EmergencyContacts : texts.AddEmergencyContacts,
      toolIcons.addContact,
      input.onAddEmergencyContacts,
      {
        picture: hasEmergencyContacts ? <EmergencyContactAvatars contacts={emergencyContacts} /> : undefined,
        descriptionTextKey: centreTexts.AskContactsToInstallApp,
        descriptionArgs: [readableAppName],
      },
    ),
    recordAudio: action(
      'record_audio',
      input.isRecording ? recordingTexts.SafetyRecordingRuns : texts.RecordAudio,
      microphoneIcon,
      input.onRecordAudio,
      // The button also ends a recording that was begun in a ride.
      { isAvailable: input.canRecordAudio || input.isRecording },
    ),
    callSafetyTeam: action('call_safety_team', texts.CallAppSafetyLine, 'phone', input.onCallSafetyTeam, {
      labelArgs: [readableAppName],
      isAvailable: input.canCallSafetyTeam,
    }),
    reportSafetyIssue: action(
      'report_safety_issue',
      texts.ReportSafetyIssue,
      toolIcons.document,
      input.onChatWithUs,
    ),
    emergencyHelplineNumbers: action(
      'emergency_helplines',
      texts.EmergencyHelplineNumbers,
      'phone',
      input.onEmergencyHelplines,
    ),
    learnAboutSafety: action(
      'learn_about_safety',
      texts.LearnAboutSafety,
      toolIcons.play,
      input.onLearnAboutSafety,
    ),
    enableSafetyChecks: action(
      'enable_safety_checks',
      safetyChecksEnabled ? centreTexts.SafetyChecks : centreTexts.EnableSafetyChecks,
      toolIcons.shieldCheck,
      input.onEnableSafetyChecks,
      { badge: safetyChecksEnabled ? checksBadge : undefined },
    ),
  };
}

/**
 * `id` is the configured name, which may occur more than once in a group, so it is no unique key
 * by itself.
 */
export interface ResolvedSafetyCentreOption {
  id: string;
  action: SafetyCentreAction;
}

/** A configured group's actions, without those that are unknown or not available. */
export function resolveSafetyCentreOptions(
  group: readonly SafetyCentreOption[] | undefined,
  actions: Record<string, SafetyCentreAction>,
): ResolvedSafetyCentreOption[] {
  // A group that is missing or is not a list gives no actions instead of throwing.
  if (!Array.isArray(group)) return [];
  // The configured order and any repeats are kept. An id without an entry gives undefined at `?.`
  // and is dropped, like an unavailable action.
  return group.flatMap(({ id }) => (actions[id]?.isAvailable ? [{ id, action: actions[id] }] : []));
}
