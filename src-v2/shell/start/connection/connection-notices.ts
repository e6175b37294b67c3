/*
 * Puts each state of the connection into a snackbar, with a translated text and a look that fits.
 * The notices keep no state, so the caller decides which one is due and must follow a lasting one
 * with another.
 */
import { showSnackbar } from '@/design/snackbar/snackbar-host';
import { colors } from '@/design/tokens/colors';
import type { TextKey } from '@/i18n/english';
import { getTranslationString } from '@/i18n/translate';

const warning = {
  backgroundColor: colors.yellow550,
  headingTextColor: colors.neutral900,
  actionTextColor: colors.neutral900,
};
const wellAgain = { backgroundColor: colors.green900, duration: 1000 };

/**
 * Translates when the notice is shown, not when the module loads, so the language of that moment
 * counts.
 */
const say = (key: TextKey, look: object) => showSnackbar({ message: getTranslationString(key), ...look });

/** What the rider is told of the connection. Warnings stay until the next notice takes their place. */
export const connectionNotices = {
  offline: (onRefresh: () => void) =>
    say('NoInternetConnection', {
      ...warning,
      persist: true,
      action: { label: getTranslationString('Refresh'), onPress: onRefresh },
    }),
  // Stays, since a search may take 5 × 800 ms before its outcome replaces this.
  refreshing: () => say('refreshing', { backgroundColor: colors.neutral700, persist: true }),
  slow: () => say('HavingTroubleConnecting', { ...warning, persist: true }),
  backOnline: () => say('BackOnline', wellAgain),
  fastAgain: () => say('ConnectionEstablished', wellAgain),
};
