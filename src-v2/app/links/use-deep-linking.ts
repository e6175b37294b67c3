/*
 * Watches the session's deep link, and for the path "/refer" takes the campaign out of its
 * referrer parameter, keeps it as the code and opens the referral sheet.
 */
import { useEffect, useState } from 'react';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { selectDeepLinkUrl } from '../session/session-selectors';
import { sessionActions } from '../session/session-slice';
import { useAppSelector } from '../store/hooks';
import { dispatch } from '../store/store';
import { parseValueInParams } from './address/parse-link';

/** Offers the referral code that came with a link. Each link is looked at once. */
export function useDeepLinking() {
  const { referralModalRef } = useRefsContext();
  const link = useAppSelector(selectDeepLinkUrl);
  const [utmReferralCode, setUtmReferralCode] = useState('');

  useEffect(() => {
    if (!link) return;
    const code = link.pathname === '/refer' && parseValueInParams(link, 'referrer')?.utm_campaign;
    if (code) {
      setUtmReferralCode(code);
      referralModalRef.current?.present();
    }
    // Clearing the link runs the effect once more, which then returns at once. The code lives in
    // local state, so the open sheet keeps it.
    dispatch(sessionActions.setDeepLinkUrl(null));
  }, [link, referralModalRef]);
  return { referralModalRef, utmReferralCode };
}
