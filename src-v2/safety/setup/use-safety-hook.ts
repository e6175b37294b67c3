import { useState } from 'react';
import { fieldsOf } from '@/api/codec/decoder';
import type { EmergencySettingsRes } from '@/api/entities/rider/safety';
import { answerOf } from '@/app/http/answer-of';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import type { AppConfig } from '@/config/editions/app-config';
import { selectAppConfig } from '@/config/selectors';
import {
  emergencySettingsApi,
  useProfileGetEmergencySettingsGetQuery,
  useProfileUpdateEmergencySettingsPutMutation,
} from '../settings/emergency-settings-api';
import { buildSafetySettingsUpdateReq, type SafetySettingsUpdateReq } from '../settings/settings-requests';
import type { NewContact } from './contacts/contact-list';
import { useProfileDefaultEmergencyNumbersPostMutation } from './contacts/contacts-endpoint';
import type { SetupDesign } from './setup-design';
import { SETUP_STAGE_IDS, type SetupStageId, transformStageStatus } from './stage-status';
import { isRideAuthenticationStageVisible, RIDE_AUTHENTICATION_STAGE_ID } from './stages/ride-authentication';

function changeableOf(settings: EmergencySettingsRes): SafetySettingsUpdateReq {
  const { defaultEmergencyNumbers, enablePoliceSupport, enableShareNumberWithDriver, ...others } = settings;
  const { localPoliceNumber, safetyCheckStartTime, safetyCheckEndTime, ...changeable } = others;
  return changeable;
}

/** A failure shows as the query's error. */
const reloadSettings = () =>
  answerOf(
    dispatch(
      emergencySettingsApi.endpoints.profileGetEmergencySettingsGet.initiate({}, { forceRefetch: true }),
    ),
  ).catch(() => undefined);

/** A save whose answer was late or unreadable may have been taken, and the rider must see who really is on the list. */
async function reloadIfUnsure(error: unknown): Promise<never> {
  const { status } = fieldsOf(error);
  if (typeof status !== 'number' && status !== 'FETCH_ERROR') await reloadSettings();
  throw error;
}

function isOffered(stage: SetupStageId, appConfig: AppConfig): boolean {
  if (stage === RIDE_AUTHENTICATION_STAGE_ID) return isRideAuthenticationStageVisible({ appConfig });
  // All of its choices are about raising an SOS.
  return stage !== 'emergencyActions' || appConfig.sosConfig.enableSos;
}

/** The rider's emergency settings, how far they are set up, and the two ways to save them. */
export function useSafetyHook(design: SetupDesign) {
  const appConfig = useAppSelector(selectAppConfig);
  const { data, isError, isFetching, refetch } = useProfileGetEmergencySettingsGetQuery(
    {},
    { refetchOnMountOrArgChange: true },
  );
  const [postContacts] = useProfileDefaultEmergencyNumbersPostMutation();
  const [putSettings] = useProfileUpdateEmergencySettingsPutMutation();
  const [isSaving, setIsSaving] = useState(false);
  const emergencySettings = isError ? undefined : data;

  /** Both calls replace all that the backend holds, so they must start from what it holds now. */
  async function save(send: (current: EmergencySettingsRes) => Promise<unknown>) {
    if (!emergencySettings || isFetching) throw new Error('The emergency settings are not loaded');
    setIsSaving(true);
    await send(emergencySettings)
      .then(reloadSettings, reloadIfUnsure)
      .finally(() => setIsSaving(false));
  }

  return {
    emergencySettings,
    settingsQuery: { data: emergencySettings, isError, isFetching, refetch },
    isLoading: isFetching || isSaving,
    isSaving,
    stageStatus: transformStageStatus(emergencySettings, design),
    safetyStages: SETUP_STAGE_IDS.filter(id => isOffered(id, appConfig)),
    updateEmergencyContacts: (defaultEmergencyNumbers: readonly NewContact[]) =>
      save(() => postContacts({ body: { defaultEmergencyNumbers } }).unwrap()),
    updateEmergencySettings: (changes: SafetySettingsUpdateReq) =>
      save(current =>
        putSettings({ body: buildSafetySettingsUpdateReq(changeableOf(current), changes) }).unwrap(),
      ),
  };
}

export type SafetySetup = ReturnType<typeof useSafetyHook>;
