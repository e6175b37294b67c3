import type { ProfileRes } from '@/api/entities/rider/profile';
import { logEvent } from '@/app/analytics/log-event';
import { recordCampaignMetric } from '@/app/analytics/services/campaign-metrics';
import {
  selectUserHasSetLanguage,
  selectUserLanguage,
  selectUtmParams,
} from '@/app/session/session-selectors';
import { dispatch, store } from '@/app/store/store';
import type { VerifyAnswer } from '../auth-endpoints';
import { doesAuthResponseMatchMobileNumber } from './auth-response-match';
import { buildDisplayName } from './display-name';
import { hydrateAuthSession } from './hydrate-auth-session';
import { openProfileForm } from './open-profile-form';
import { isNewcomer, isProfileIncomplete } from './profile-complete';
import { buildProfileRes } from './profile-seed';
import { sendLanguage } from './send-language';

/** How a sign-in was proved. */
export const VerificationChannel = { TrueCaller: 'truecaller', OTP: 'otp' } as const;
type VerificationChannel = (typeof VerificationChannel)[keyof typeof VerificationChannel];

/** Why nobody is signed in although the backend has accepted the code. */
export type Refusal = 'AUTH_RESPONSE_MOBILE_MISMATCH' | 'PERSON_BLOCKED' | 'NO_TOKEN';
export class AuthRefusedError extends Error {
  constructor(readonly refusal: Refusal) {
    super(refusal);
  }
}

interface Entered {
  channel: VerificationChannel;
  phoneNumber?: string;
  mobileCountryCode?: string;
  email?: string;
  commsConsent?: boolean;
  /** From an account elsewhere. */
  gender?: string;
  givenName?: string;
}

/** The language chosen on this device, else that of the profile, which a newcomer has yet to get. */
function languageOf(profile: ProfileRes) {
  const state = store.getState();
  const isKnownHere = selectUserHasSetLanguage(state) || isNewcomer(profile);
  return isKnownHere ? selectUserLanguage(state) : profile.language;
}

/** Signs the rider in with the answer to a verified code, or throws an `AuthRefusedError`. */
export function authValidation(verified: VerifyAnswer, entered: Entered) {
  const { channel, givenName, gender, ...contact } = entered;
  const { token, person, isPersonBlocked } = verified;
  // A blocked rider who gets a token is signed in all the same: they can still reach past rides and support.
  if (!token) throw new AuthRefusedError(isPersonBlocked ? 'PERSON_BLOCKED' : 'NO_TOKEN');
  if (!doesAuthResponseMatchMobileNumber(person?.maskedMobileNumber, contact.phoneNumber)) {
    throw new AuthRefusedError('AUTH_RESPONSE_MOBILE_MISMATCH');
  }
  const profile = buildProfileRes(verified);
  if (givenName && isProfileIncomplete(profile)) {
    openProfileForm({ preFillName: givenName, preFillGender: gender, preFillEmail: contact.email });
  }
  logEvent('USER_LOGIN', { channel });
  void recordCampaignMetric(selectUtmParams(store.getState())?.campaignId, 'logins');
  const name = isNewcomer(profile) ? undefined : buildDisplayName(profile);
  const selectedLanguage = languageOf(profile);
  hydrateAuthSession(dispatch, { token, profile, personId: person?.id, name, selectedLanguage, ...contact });
  sendLanguage(profile);
}
