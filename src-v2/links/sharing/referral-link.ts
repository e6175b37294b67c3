import { joinUrl } from '@/app/http/base-url';
import { APP_CONFIG } from '@/config/running-edition';

/** The link with which a rider invites others: the app store hands its pairs back after the installation. */
export function generateReferralLink(
  source: string,
  medium: string,
  term: string,
  content: string,
  campaign: string,
): string {
  const { constants, textConfig } = APP_CONFIG.value;
  const pairs = { source, medium, term, content, campaign };
  const referrer = Object.entries(pairs)
    .map(([name, value]) => `utm_${name}%3D${encodeURIComponent(value)}`)
    .join('%26');
  const page = joinUrl(constants.websiteLink, 'refer');
  return `${page}?referrer=${referrer}%26anid%3Dadmob&id=${encodeURIComponent(textConfig.appId)}`;
}
