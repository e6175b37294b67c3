import type { ProfileRes } from '@/api/entities/rider/profile';
import { buildSetting } from '@/platform/settings/build-settings';

type Profile = Pick<ProfileRes, 'paymentMode' | 'customerTags'> | null | undefined;

/**
 * The key of Stripe's live account, or of its test account for testers and builds that aren't for production.
 */
export function getStripePublishableKeyFromEnv(profile: Profile, isLive: boolean): string {
  const isTestMode =
    profile?.paymentMode === 'TEST' ||
    String(profile?.customerTags?.StripeSandboxAccount ?? '').includes('PROD_SANDBOX_USER') ||
    buildSetting('SDK_ENV') !== 'production' ||
    !isLive;
  return (
    (isTestMode && buildSetting('STRIPE_PUBLISHABLE_KEY_TEST')) || buildSetting('STRIPE_PUBLISHABLE_KEY')
  );
}
