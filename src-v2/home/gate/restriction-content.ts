import type { LineIconName } from '@/design/icons/line-icons';
import type { AnyTextKey } from '@/i18n/translate';

interface RestrictionContent {
  icon: LineIconName;
  titleKey: AnyTextKey;
  descriptionKey: AnyTextKey;
}

/** Why a rider may not use the home screen, in the words for each reason. */
export const RESTRICTION_CONTENT_MAP = {
  ACCOUNT_BLOCKED: {
    icon: 'alert',
    titleKey: 'AccountIsBlocked',
    descriptionKey: 'AccountBlockedInfo',
  },
  LOCATION_UNSERVICEABLE: {
    icon: 'pin',
    titleKey: 'WeAreNotLiveYet',
    descriptionKey: 'LocationUnserviceableInfo',
  },
} as const satisfies Record<string, RestrictionContent>;

export type RestrictionType = keyof typeof RESTRICTION_CONTENT_MAP;
