import type { LineIconName } from '@/design/icons/line-icons';
import type { AnyTextKey } from '@/i18n/translate';

interface RestrictionContent {
  icon: LineIconName;
  titleKey: AnyTextKey;
  descriptionKey: AnyTextKey;
  accessibleTitle: string;
  accessibleDescription: string;
}

/** Why a rider may not use the home screen, in the words for each reason. */
export const RESTRICTION_CONTENT_MAP = {
  ACCOUNT_BLOCKED: {
    icon: 'alert',
    titleKey: 'AccountIsBlocked',
    descriptionKey: 'AccountBlockedInfo',
    accessibleTitle: 'Account Blocked',
    accessibleDescription:
      'Your account has been blocked! You can access ride history and other settings from the menu on the top left.',
  },
  LOCATION_UNSERVICEABLE: {
    icon: 'pin',
    titleKey: 'WeAreNotLiveYet',
    descriptionKey: 'LocationUnserviceableInfo',
    accessibleTitle: 'Location unserviceable',
    accessibleDescription:
      'We are not live in your area yet! You can access ride history and other settings from the menu on the top left.',
  },
} as const satisfies Record<string, RestrictionContent>;

export type RestrictionType = keyof typeof RESTRICTION_CONTENT_MAP;
