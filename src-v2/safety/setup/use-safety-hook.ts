import { useRef, useState } from 'react';
import type { EmergencySettingsRes } from '@/api/entities/rider/safety';
import { quietly } from '@/app/async/quietly';
import { answerOf } from '@/app/http/answer-of';
import { wasAnswerMissed } from '@/app/http/api-error';
import type { EmergencyContact } from '@/app/rider/rider-record';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import type { AppConfig } from '@/config/editions/app-config';
import { selectAppConfig } from '@/config/selectors';
import { orFind } from '@/payments/lost-answers/until-answered';
import { emergencyApi } from '../settings/emergency-api';
import {
  emergencySettingsApi,
  useProfileGetEmergencySettingsGetQuery,
  useProfileUpdateEmergencySettingsPutMutation,
} from '../settings/emergency-settings-api';
import { buildSafetySettingsUpdateReq, type SafetySettingsUpdateReq } from '../settings/settings-requests';
import { type ContactChange, withSomeDefault } from './contacts/contact-list';
import { useProfileDefaultEmergencyNumbersPostMutation } from './contacts/contacts-endpoint';
import { shareRideWithNew } from './contacts/share-ride-with-new';
import type { SetupDesign } from './setup-design';
import { SETUP_STAGE_IDS, type SetupStageId, transformStageStatus } from './stage-status';
import { isRideAuthenticationStageVisible, RIDE_AUTHENTICATION_STAGE_ID } from './stages/ride-authentication';

function changeableOf(settings: EmergencySettingsRes): SafetySettingsUpdateReq {
  const { defaultEmergencyNumbers, enablePoliceSupport, enableShareNumberWithDriver, ...others } = settings;
  const { localPoliceNumber, safetyCheckStartTime, safetyCheckEndTime, ...changeable } = others;
  return changeable;
}

/** The settings that the backend has now, if they can be loaded. The screen doesn't change. */
async function loadCurrent(): Promise<EmergencySettingsRes | undefined> {
  const { getEmergencySettings } = emergencyApi.endpoints;
  const answer = await quietly('The emergency settings were not looked up before saving:', () =>
    answerOf(dispatch(getEmergencySettings.initiate(undefined, { forceRefetch: true }))),
  );
  return answer?.ok ? answer.value : undefined;
}

/** A failure shows as the query's error. */
const reloadSettings = () =>
  answerOf(
    dispatch(
      emergencySettingsApi.endpoints.profileGetEmergencySettingsGet.initiate({}, { forceRefetch: true }),
    ),
  ).catch(() => undefined);

/** Loads the settings again after a save without a readable answer, which may have worked. */
async function reloadIfUnsure(error: unknown): Promise<never> {
  if (wasAnswerMissed(error)) await reloadSettings();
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
  const lastSave = useRef<Promise<unknown>>(Promise.resolve());
  const emergencySettings = isError ? undefined : data;

  /**
   * Both calls replace all that the backend holds, so they must start from what it holds now: the rider's
   * other phone may have changed it since this screen was opened.
   */
  async function saveNow(send: (current: EmergencySettingsRes) => Promise<unknown>) {
    const current = (await loadCurrent()) ?? (isFetching ? undefined : emergencySettings);
    if (!current) throw new Error('The emergency settings are not loaded');
    await send(current).then(reloadSettings, reloadIfUnsure);
  }

  /** One after another, since each would undo what the other has just saved. */
  function save(send: (current: EmergencySettingsRes) => Promise<unknown>): Promise<void> {
    setIsSaving(true);
    const saved = lastSave.current.then(() => saveNow(send)).finally(() => setIsSaving(false));
    lastSave.current = saved.catch(() => {});
    return saved;
  }

  return {
    emergencySettings,
    settingsQuery: { data: emergencySettings, isError, isFetching, refetch },
    isLoading: isFetching || isSaving,
    isSaving,
    stageStatus: transformStageStatus(emergencySettings, design),
    safetyStages: SETUP_STAGE_IDS.filter(id => isOffered(id, appConfig)),
    async updateEmergencyContacts(change: ContactChange) {
      const known = () => selectEmergencyContacts(store.getState());
      // As the rider knows them: the backend may hold one already from a try whose answer was lost.
      const before = known();
      let after: readonly EmergencyContact[] = [];
      try {
        await save(current => {
          const defaultEmergencyNumbers = withSomeDefault(change(current.defaultEmergencyNumbers));
          after = defaultEmergencyNumbers.map(contact => ({ ...contact }));
          return orFind(() => postContacts({ body: { defaultEmergencyNumbers } }).unwrap());
        });
      } catch (error) {
        after = known();
        throw error;
      } finally {
        void shareRideWithNew(before, after);
      }
    },
    updateEmergencySettings: (changes: SafetySettingsUpdateReq) =>
      save(current =>
        putSettings({ body: buildSafetySettingsUpdateReq(changeableOf(current), changes) }).unwrap(),
      ),
  };
}

export type SafetySetup = ReturnType<typeof useSafetyHook>;
