import type { TextKey } from '@/i18n/english';
import { showToast } from './show-toast';

/** Says what went wrong, in a toast that goes by itself. */
export const tellFailure = (key: TextKey, durationMs?: number) =>
  showToast(key, { tone: 'danger', durationMs });
