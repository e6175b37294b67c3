import { useState } from 'react';
import { logPrefixEvent } from '@/app/analytics/click-events';
import { classifyApiError } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { goBack } from '@/app/routes/navigate';
import type { LatLong } from '@/app/session/places';
import { riderPoint } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { hapticEffect } from '@/design/press/haptics';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { getTranslationString } from '@/i18n/translate';
import { verifyPass } from '../../passes/verify-pass';
import { codeTexts as texts } from './code-texts';
import type { Verdict } from './code-verdict';

const TIME_LIMIT_MS = 3000;

/** The given position, else the phone's. With 0, 0 for an unknown one, the backend goes by the bus alone. */
const positionOf = (given: LatLong | undefined): LatLong =>
  given ?? riderPoint(store.getState()) ?? { lat: 0, lon: 0 };

/** By then the rider does something else, so they are told which bus it is about. */
function tellRefusedLater(otp: string, error: unknown) {
  const failure = classifyApiError(error);
  const what = getTranslationString(texts.PassRefusedLater, [otp]);
  const text = failure.kind === 'business' ? `${what} ${failure.message}` : what;
  showToast({ text }, { tone: 'danger', durationMs: 6000 });
}

/**
 * Shows a pass on the bus with a code, and then leads the rider on, which is mostly back.
 * Without an answer it counts as shown until the backend refuses it.
 */
export function usePassOnBus(activePassId?: string, locationData?: LatLong, onShown: () => void = goBack) {
  const [verificationErrorMessage, setVerificationErrorMessage] = useState<string>();

  async function show(otp: string, isWanted: () => boolean): Promise<Verdict> {
    if (!activePassId) {
      logger.error('No active pass ID found for verification');
      tellFailure(texts.NoActivePassFoundPleasePurchase, 1500);
      return {};
    }
    const { lat, lon } = positionOf(locationData);
    const body = { vehicleNumber: otp, currentLat: lat, currentLon: lon, autoActivated: false };
    const outcome = await verifyPass({ purchasedPassId: activePassId, body }, TIME_LIMIT_MS, error =>
      tellRefusedLater(otp, error),
    );
    if (outcome.is === 'refused') {
      logPrefixEvent('VR_BUS_OTP_PASS', 'failure', { otp });
      const failure = classifyApiError(outcome.error);
      setVerificationErrorMessage(
        failure.kind === 'business'
          ? failure.message
          : getTranslationString('SomethingWentWrongPleaseTryAgain'),
      );
      return { isWrongOtp: true };
    }
    logPrefixEvent('VR_BUS_OTP_PASS', outcome.is === 'queued' ? 'queued_offline' : 'success', { otp });
    hapticEffect('notificationSuccess', { enableVibrateFallback: true });
    showToast(texts.PassIsVerified, { args: [otp], tone: 'success' });
    if (isWanted()) onShown();
    return { isRight: true };
  }

  return {
    verificationErrorMessage,
    onCloseVerificationFailedModal: () => setVerificationErrorMessage(undefined),
    show,
  };
}
