/*
 * Takes the waiting link from the session, keeps its code in local state and presents the shared
 * referral sheet.
 */
import { useEffect, useState } from 'react';
import { selectWasReferred } from '@/app/rider/user-selectors';
import { selectDeepLinkUrl } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { parseValueInParams } from '@/links/parse-link';

/**
 * Offers the referral code that came with a link, unless the rider has entered
 * one. Each link is looked at once.
 */
export function useDeepLinking() {
  const { referralModalRef } = useRefsContext();
  const link = useAppSelector(selectDeepLinkUrl);
  const [utmReferralCode, setUtmReferralCode] = useState('');

  useEffect(() => {
    if (!link) return;
    // A link to /refer with the referrer utm_campaign=NILA77 gives NILA77; another path gives
    // false.
    const code = link.pathname === '/refer' && parseValueInParams(link, 'referrer')?.utm_campaign;
    // Read at this moment rather than subscribed to, so entering a code doesn't run the effect
    // again.
    if (code && !selectWasReferred(store.getState())) {
      setUtmReferralCode(code);
      referralModalRef.current?.present();
    }
    // Cleared with or without a code. The effect then runs once more and stops at the null, while
    // the state keeps the code.
    dispatch(sessionActions.setDeepLinkUrl(null));
  }, [link, referralModalRef]);
  return { referralModalRef, utmReferralCode };
}
