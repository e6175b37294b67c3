import { useState } from 'react';
import { tellFailure } from '@/design/toast/tell-failure';
import {
  useProfileGetEmergencySettingsGetQuery,
  useProfileUpdateEmergencySettingsPutMutation,
} from './emergency-settings-api';
import { buildShareNumberConsentReq } from './settings-requests';

export function notifyIfConsentUpdateFailed(ok: boolean) {
  if (!ok) tellFailure('SomethingWentWrongPleaseTryAgain');
}

/**
 * Whether drivers may see the rider's number. A change shows at once, and is taken back when it isn't saved.
 */
export function useShareNumberConsent() {
  const { data: settings, refetch } = useProfileGetEmergencySettingsGetQuery({});
  const [update, { isLoading: isUpdating }] = useProfileUpdateEmergencySettingsPutMutation();
  const [pending, setPending] = useState<boolean>();
  const stored = settings?.consentToShareMobileNumber;
  if (pending !== undefined && pending === stored) setPending(undefined);
  const consent = pending ?? stored;

  /** True when it was saved. */
  async function setConsent(consentToShareMobileNumber: boolean) {
    setPending(consentToShareMobileNumber);
    const { error } = await update({ body: buildShareNumberConsentReq(consentToShareMobileNumber) });
    if (error) setPending(undefined);
    try {
      void refetch();
    } catch {
      // The screen has closed meanwhile.
    }
    return !error;
  }

  return {
    featureEnabled: settings?.enableShareNumberWithDriver ?? false,
    consent,
    isLoaded: settings !== undefined,
    value: consent ?? false,
    isUpdating,
    setConsent,
    refetch,
  };
}
