import type { TextKey } from '@/i18n/english';

/** What came of a code. With neither mark, the code itself isn't to blame. */
export interface Verdict {
  isRight?: boolean;
  isWrongOtp?: boolean;
  messageKey?: TextKey;
}
