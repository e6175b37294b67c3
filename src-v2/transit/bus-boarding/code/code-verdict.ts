import type { TextKey } from '@/i18n/english';

/** What came of a code. With neither mark, the code may be right: the call failed, for instance. */
export interface Verdict {
  isRight?: boolean;
  isWrongOtp?: boolean;
  messageKey?: TextKey;
}
