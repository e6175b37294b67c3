/*
 * Decides which single button, if any, ends the home header, and holds what each one looks like
 * and does. The selector works out for each candidate whether it applies to the rider, then hands
 * these answers and the configured priority to pickHomeSuffixButton. The name that comes back is a
 * key of the table, whose entry is spread into a HeaderButton as its props.
 */
import {
  selectEmergencyContacts,
  selectReferralAmountToCollect,
  selectUserProfile,
  selectWasReferred,
} from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import type { AppState } from '@/app/store/store';
import { selectAppConfig, selectReferralPayoutConfigV2 } from '@/config/selectors';
import type { LineIconName } from '@/design/icons/line-icons';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import type { AnyTextKey } from '@/i18n/translate';
import { selectNeedsPayoutId } from '@/offers/payout-id/needs-payout-id';
import { openTrustedContacts } from '@/safety/open-safety-setup';
import { safetyTexts } from '@/safety/safety-texts';
import { type HomeSuffixButton, pickHomeSuffixButton } from '../content/pick-home-suffix-button';
import { overlayTexts as texts } from './overlay-texts';

interface SuffixButtonLook {
  testID: string;
  icon: LineIconName;
  textKey: AnyTextKey;
  hintKey?: AnyTextKey;
  shines?: boolean;
  onPress(): void;
}

/**
 * The Record type demands an entry for each possible name, so a new kind of button does not
 * compile until it is added here.
 */
export const suffixButtons: Record<HomeSuffixButton, SuffixButtonLook> = {
  referralCode: {
    testID: 'referral_got_referral_code',
    icon: 'ticket',
    textKey: texts.GotAReferralCode,
    hintKey: texts.BeforeYourFirstRide,
    // The ref is read on press, not when this table is built, as no sheet is mounted by then.
    // While the sheet is missing, a press does nothing.
    onPress: () => refsContext.referralModalRef.current?.present(),
  },
  claimCashback: {
    testID: 'home_claim_cashback',
    icon: 'wallet',
    textKey: texts.ClaimCashback,
    shines: true,
    onPress: () => refsContext.collectReferralEarningModalRef.current?.present(),
  },
  addTrustedContacts: {
    testID: 'safety_add_trusted_contacts',
    icon: 'user',
    textKey: safetyTexts.AddEmergencyContacts,
    onPress: openTrustedContacts,
  },
  takeRideAndEarn: {
    testID: 'home_take_ride_and_earn',
    icon: 'wallet',
    textKey: texts.TakeRideAndEarn,
    onPress: () => refsContext.referralModalAfterOnboardingRef.current?.present(),
  },
  collectReferralEarnings: {
    testID: 'home_collect_referral_earnings',
    icon: 'wallet',
    textKey: texts.CollectEarnings,
    // Opens the same sheet as claimCashback; the two differ in their conditions, text and shine.
    onPress: () => refsContext.collectReferralEarningModalRef.current?.present(),
  },
  referAndEarn: {
    testID: 'home_refer_and_earn',
    icon: 'user',
    textKey: texts.ReferAndEarn,
    onPress: () => navigate('referralScreen'),
  },
};

/** Which button suits the rider now; none before the profile is known. */
export function selectSuffixButton(state: AppState): HomeSuffixButton | undefined {
  const profile = selectUserProfile(state);
  if (!profile) return undefined;
  const { uiConfig, flowConfig } = selectAppConfig(state);
  const { enable: paysReferrals, youGet } = selectReferralPayoutConfigV2(state);
  const wasReferred = selectWasReferred(state);
  const needsAccount = selectNeedsPayoutId(state);
  // More than one answer can be true. With payouts on, youGet at 50 and a rider who was not
  // referred and has taken no ride, both referralCode and referAndEarn apply, and the priority has
  // to settle it. referralCode and takeRideAndEarn exclude each other through wasReferred.
  return pickHomeSuffixButton(uiConfig.homeSuffixButtonPriority, {
    referralCode: paysReferrals && !wasReferred && !profile.hasTakenRide,
    claimCashback: flowConfig.enableFirstRideCashback && profile.hasTakenValidRide && needsAccount,
    addTrustedContacts: !profile.hasCompletedSafetySetup && selectEmergencyContacts(state).length === 0,
    takeRideAndEarn: paysReferrals && wasReferred && !profile.hasTakenRide && youGet > 0,
    collectReferralEarnings:
      !!profile.isPayoutEnabled && selectReferralAmountToCollect(state) > 0 && needsAccount,
    referAndEarn: paysReferrals && youGet > 0,
  });
}
