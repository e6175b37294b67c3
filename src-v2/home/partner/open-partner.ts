import { selectMbpermissionForRedbus, selectMobileNumber } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { PARTNER_BUS_URL } from '@/config/build-addresses';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { asUrl } from '@/links/parse-link';

/** The partner's page. With the rider's mobile number it needs no sign-in. */
export function showPartnerPage(address: string, mobileNumber?: string | null) {
  const url = asUrl(address);
  if (mobileNumber) url?.searchParams.set('mobileNo', mobileNumber);
  navigate('webView', { url: url?.href ?? address });
}

/**
 * Opens the bus partner's page. Before the first time the rider decides whether the partner gets the number.
 */
export function openPartner(address: string = PARTNER_BUS_URL) {
  dispatch(sessionActions.setRedbusWebviewUrl(address));
  const state = store.getState();
  const permission = selectMbpermissionForRedbus(state);
  const mobileNumber = selectMobileNumber(state);
  if (permission === 'Allow' && mobileNumber) return showPartnerPage(address, mobileNumber);
  const question = refsContext.redbusWebviewRef.current;
  if (permission === 'Deny' || !question) return showPartnerPage(address);
  question.present();
}
