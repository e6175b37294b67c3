/*
 * Puts together the messages with which a rider shares the app or a ride, and hands them to the
 * phone or browser. shareApp and shareRideInvite build their texts from translations and add the
 * referral link where it is wanted and there is a code. Both end in share, which turns a failure
 * into false instead of throwing.
 */
import { logger } from '@/app/log/logger';
import { showToast } from '@/design/toast/show-toast';
import { withoutIsolates } from '@/i18n/right-to-left';
import { getTranslationString, outsideTextKey } from '@/i18n/translate';
import { type SharedText, shareText } from '@/platform/share/share-text';
import { generateReferralLink } from './referral-link';

/**
 * A suffix is part of a text's key, so it has to match the keys in the tables. It need not
 * resemble the edition's name, as 'Quillo' shows.
 */
const suffixes: Readonly<Record<string, string>> = {
  'Velka Rombu': 'VelkaRombu',
  'Rombu Duzar': 'RombuDuzar',
  'Rizoz Rombu': 'RizozRombu',
  'Pallen Rombu': 'PallenRombu',
  'Vazave Tindel': 'VazaveTindel',
  Teravin: 'Teravin',
  'Ruzedu Taxi': 'RuzeduTaxi',
  Corvane: 'Corvane',
  Ferrox: 'Ferrox',
  Rombu: 'Rombu',
  Quillo: 'Sarnith',
};

/** How keys of texts that each edition words its own way end. */
export const getMerchantSuffix = (edition?: string | null): string =>
  Object.hasOwn(suffixes, edition ?? '') ? (suffixes[edition ?? ''] as string) : 'Default';

/**
 * The city travels as the link's source and the referral code as its campaign.
 */
const inviteLink = (city: string, code: string) =>
  generateReferralLink(city, 'share', 'referral', 'refer', code);

/** False when the phone or browser has refused, as after a press that lies too long back. */
export async function share(text: SharedText, failure: string): Promise<boolean> {
  try {
    // Isolates are taken out here because both kinds of message pass this point.
    const way = await shareText({ ...text, message: withoutIsolates(text.message) });
    if (way === 'copied') showToast('LinkCopied');
    return true;
  } catch (error) {
    logger.error(failure, error);
    return false;
  }
}

/** Shares the app, with the rider's referral code where the edition wants it. */
export function shareApp(city: string, referralCode: string, edition: string, shareReferralLink: boolean) {
  // 'Velka Rombu' asks for ShareAppMessage_VelkaRombu, an edition without a suffix for
  // ShareAppMessage_Default. The edition's name is also the argument for {0}.
  const text = getTranslationString(outsideTextKey(`ShareAppMessage_${getMerchantSuffix(edition)}`), [
    edition,
  ]);
  // A code of blanks alone counts as none.
  const invitation =
    shareReferralLink && referralCode.trim()
      ? `${text}\nReferral Code : *${referralCode}*\n\n${inviteLink(city, referralCode)}`
      : text;
  return share(
    {
      title: getTranslationString('ShareApp'),
      message: invitation,
      subject: getTranslationString('shareAndRefer'),
    },
    'Failed to share content:',
  );
}

interface RideInvite {
  currentCity: string;
  referralCode: string;
  appName: string;
  shareReferralLink: boolean;
  driverName: string;
  vehicleNumber: string;
  trackLink: string;
}

function buildRideShareInviteMessage(invite: Omit<RideInvite, 'currentCity'> & { link: string }) {
  const { driverName, vehicleNumber, trackLink, appName, referralCode, shareReferralLink, link } = invite;
  const ride = getTranslationString('shareRideInviteMessage', [
    driverName,
    vehicleNumber,
    trackLink,
    appName,
  ]);
  if (!shareReferralLink || !referralCode.trim() || !link.trim()) return ride;
  return `${ride}\n\n${getTranslationString('shareRideInviteReferral', [appName, referralCode, link])}`;
}

/** Lets others follow the ride, and join the app. */
export function shareRideInvite(invite: RideInvite) {
  // Built even when there is no code; buildRideShareInviteMessage then leaves it out of the
  // message.
  const link = inviteLink(invite.currentCity, invite.referralCode);
  const message = buildRideShareInviteMessage({ ...invite, link });
  return share({ title: getTranslationString('ShareRide'), message }, 'Failed to share ride invite:');
}
