/*
 * Gives the setup stages and the informing pages their icon and summary line. Stages are looked up
 * by id and take their name from the stage status, while the informing pages form an ordered list
 * that carries its own names.
 */
import type { AnyTextKey } from '@/i18n/translate';
import {
  Chat,
  Contact,
  DriverSafety,
  EmergencyActions,
  LiveTracking,
  PlayCircle,
  RideAuthShield,
  SafetyCar,
  type SafetyIcon,
} from '../art/safety-icons';
import { setupTexts as texts } from '../setup-texts';
import type { SetupStageId } from '../stage-status';

interface ItemLook {
  icon: SafetyIcon;
  summary: AnyTextKey;
}

/**
 * The Record type demands an entry for each SetupStageId, so a stage added to the id list does not
 * compile until it has a look here.
 */
export const stageLooks: Record<SetupStageId, ItemLook> = {
  rideAuthentication: { icon: RideAuthShield, summary: texts.RideAuthenticationSummary },
  trustedContacts: { icon: Contact, summary: texts.EmergencyContactsSummary },
  safetyCheckIns: { icon: SafetyCar, summary: texts.SafetyCheckInsSummary },
  emergencyActions: { icon: EmergencyActions, summary: texts.EmergencyActionsSummary },
};

/** Pages that inform and change nothing. */
export const safetyMeasures = [
  { id: 'safetyVideos', icon: PlayCircle, name: texts.SafetyVideos, summary: texts.SafetyVideosSummary },
  { id: 'rideActions', icon: LiveTracking, name: texts.RideActions, summary: texts.RideActionsSummary },
  {
    id: 'contactsHelp',
    icon: Chat,
    name: texts.HowCanEmergencyContactsHelp,
    summary: texts.EmergencyContactsHelpSummary,
  },
  {
    id: 'driverSafetyStandards',
    icon: DriverSafety,
    name: texts.DriverSafetyStandards,
    summary: texts.DriverSafetyStandardsSummary,
  },
] as const;

/**
 * Derived from the constant array, so ids stay literal and a new entry joins the union by itself.
 */
export type SafetyMeasure = (typeof safetyMeasures)[number];
