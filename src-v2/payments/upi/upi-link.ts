/*
 * Decides when to ask the SDK about the rider's UPI link and when to register, and stores the
 * outcome. Both paths fetch the payment customer first, then call upi-requests.ts, and after the
 * SDK has answered they check that the same rider is still signed in before they touch the store.
 * The lookup is guarded by a flag in the store, the registration by a promise in this module.
 */
import { answerOf } from '@/app/http/answer-of';
import { logger } from '@/app/log/logger';
import { selectMobileNumber } from '@/app/rider/user-selectors';
import { watchRider } from '@/app/rider/watch-rider';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { customerApi } from '../sdk/customer';
import { setRegistrationSuccessPopupVisible, setResolutionStarted, setUpiLinkStatus } from './upi-link-slice';
import {
  isOnboardingSuccess,
  requestUpiLinkStatusOnce,
  requestUpiOnboarding,
  toUpiCustomerAuth,
} from './upi-requests';
import { upiTexts } from './upi-texts';

async function fetchCredentials() {
  const request = dispatch(
    customerApi.endpoints.paymentCustomerGet.initiate(undefined, { forceRefetch: true }),
  );
  // A failed fetch ends up as null credentials, just like a customer without a token, so callers
  // have one case to handle.
  const customer = await answerOf(request).catch(() => undefined);
  return toUpiCustomerAuth(customer, selectMobileNumber(store.getState()));
}

/** Learns once in a run whether the rider's UPI is linked. After a failed try the next call asks again. */
export async function resolveUpiLink() {
  if (store.getState().upiLink.isResolutionStarted) return;
  const isSameRider = watchRider();
  // Set before the first await, so that a second caller in the same moment stops at the check
  // above.
  dispatch(setResolutionStarted(true));
  const auth = await fetchCredentials();
  const link = auth && (await requestUpiLinkStatusOnce(auth));
  if (!isSameRider()) return;
  // A failure leaves the status at "unknown" and lowers the flag. NOPERMISSION counts as an
  // answer: it is stored and not asked for again.
  dispatch(link && link.status !== 'FAILURE' ? setUpiLinkStatus(link) : setResolutionStarted(false));
}

async function register(isSameRider: () => boolean) {
  const auth = await fetchCredentials();
  if (!auth) throw new Error('The payment customer has no credentials');
  const link = await requestUpiLinkStatusOnce(auth);
  if (!isSameRider()) return;
  // Unlike resolveUpiLink, this stores a FAILURE too and carries on: only LINKED makes the
  // registration needless.
  dispatch(setUpiLinkStatus(link));
  if (link.status === 'LINKED') return;

  const result = await requestUpiOnboarding(auth);
  if (!isSameRider()) return;
  if (isOnboardingSuccess(result)) {
    dispatch(setUpiLinkStatus({ ...link, status: 'LINKED' }));
    dispatch(setRegistrationSuccessPopupVisible(true));
  } else if (result?.error) showToast(upiTexts.InAppUpiNotCompleted, { tone: 'danger' });
}

let running: Promise<void> | undefined;

/** Takes the rider through the registration, unless UPI is linked already. A second call joins the first. */
export function startUpiOnboarding(): Promise<void> {
  const isSameRider = watchRider();
  // Errors end in the catch, so the promise fulfils even when registration fails, and
  // useInAppUpiBanner relies on that to reset its busy state.
  running ??= register(isSameRider)
    .catch(error => {
      logger.warn('UPI registration was not started:', error);
      if (isSameRider()) showToast(upiTexts.InAppUpiNotStarted, { tone: 'danger' });
    })
    .finally(() => {
      // Without this, later calls would get the finished promise and never register again.
      running = undefined;
    });
  return running;
}

export const useResolveUpiLinkStatus = () => resolveUpiLink;
export const useUpiOnboardingDeepLink = () => startUpiOnboarding;
