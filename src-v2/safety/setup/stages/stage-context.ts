import type { EmergencySettingsRes } from '@/api/entities/rider/safety';
import type { AppConfig } from '@/config/editions/app-config';
import type { useTranslate } from '@/i18n/translate';
import type { SafetySettingsUpdateReq } from '../../settings/settings-requests';
import type { SheetRef } from '../cards/ChoiceSheet';
import type { ContactChange, SavedContact, ShareOption } from '../contacts/contact-list';
import type { StageComponent } from './render-renderable';

export type DraftSettings = Pick<
  SafetySettingsUpdateReq,
  | 'enableOtpLessRide'
  | 'enableUnexpectedEventsCheck'
  | 'enablePostRideSafetyCheck'
  | 'notifySafetyTeamForSafetyCheckFailure'
  | 'shakeToActivate'
  | 'autoCallDefaultContact'
>;

/** A stage's unsaved edits. What is absent hasn't been touched. */
export interface SafetyDraft extends DraftSettings {
  /** By mobile number. */
  contactPreferences?: Record<string, ShareOption>;
  selectedDefaultContactId?: string;
  /** The contacts with the priorities that the chosen default contact gives them. */
  updatedEmergencyContacts?: SavedContact[];
}
export type SetDraft = (update: (draft: SafetyDraft) => SafetyDraft) => void;

export interface SafetyStageContext {
  appConfig: AppConfig;
  appName: string;
  /** The edition has a safety team to call. */
  hasSafetyLine: boolean;
  t: ReturnType<typeof useTranslate>;
  emergencySettings?: EmergencySettingsRes;
  draft: SafetyDraft;
  setDraft: SetDraft;
  isLoading: boolean;
  manageContactsRef: SheetRef;
  updateEmergencyContacts(change: ContactChange): Promise<void>;
  updateEmergencySettings(changes: SafetySettingsUpdateReq): Promise<void>;
}

/** One page of a stage. */
export interface Step {
  id: string;
  components(context: SafetyStageContext): StageComponent[];
  /** Saves what the step edits, and rejects where that fails. Without it the whole draft is saved. */
  onNext?(context: SafetyStageContext): Promise<void>;
}

export const contactsOf = ({ emergencySettings }: SafetyStageContext) =>
  emergencySettings?.defaultEmergencyNumbers ?? [];

/** A setting as the step shows it: the draft's, else the saved one. */
export const settingOf = <Name extends keyof DraftSettings>(context: SafetyStageContext, name: Name) =>
  context.draft[name] ?? context.emergencySettings?.[name];

export const changeDraft = (setDraft: SetDraft, changes: SafetyDraft) =>
  setDraft(draft => ({ ...draft, ...changes }));
