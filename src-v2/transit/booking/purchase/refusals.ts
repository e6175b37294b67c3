/*
 * Sorts whatever a failed confirmation has thrown into one kind of refusal and tells the rider in
 * a toast. showRefusal asks sortRefusal, which first brings the error into one flat shape and then
 * takes the first row of the table that matches; that row decides the text and how long it stays.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { isNetworkError, nameOfFailure, wasAskedTooMuch } from '@/app/http/api-error';
import { showToast } from '@/design/toast/show-toast';
import type { TextKey } from '@/i18n/english';
import { purchaseTexts as texts } from './purchase-texts';

interface Failure {
  wasAskedTooMuch: boolean;
  errorCode?: string;
  /** The backend's words, else those of the failure itself. */
  message: string;
  isOffline: boolean;
}

interface RefusalKind {
  matches(failure: Failure): boolean;
  textKey: TextKey;
  /** Shows the backend's own message, if there is one, instead of `textKey`. */
  prefersMessage?: boolean;
  durationMs?: number;
}

/** Why a confirmation fails. The first row that matches decides. */
const kinds = {
  quoteExpired: {
    // Comes before rateLimited, so a 429 with this code is told as an expired fare and not as too
    // many tries.
    matches: ({ errorCode, message }) =>
      errorCode === 'FRFS_QUOTE_EXPIRED' || message.includes('Quote expired'),
    textKey: texts.JourneyExpiredRefreshing,
    durationMs: 4000,
  },
  seatTaken: {
    matches: ({ errorCode, message }) =>
      errorCode === 'SEATS_NOT_FOUND' || message === 'Selected seat is no longer available.',
    textKey: texts.SelectedSeatNoLongerAvailable,
    prefersMessage: true,
  },
  rateLimited: {
    matches: ({ wasAskedTooMuch, errorCode }) => wasAskedTooMuch || errorCode === 'HITS_LIMIT_EXCEED',
    textKey: texts.FRFSRateLimitTryAgain,
    prefersMessage: true,
  },
  offline: { matches: ({ isOffline }) => isOffline, textKey: texts.TicketBookingOffline },
  other: { matches: () => true, textKey: texts.FRFSSomethingWentWrongTryAgain },
} satisfies Record<string, RefusalKind>;

/**
 * Blank text counts as none, so that the search for a message goes on to the next source.
 */
const textOf = (value: unknown) => (typeof value === 'string' && value.trim() ? value : undefined);

export function sortRefusal(error: unknown) {
  const { data, message: own, error: reason } = fieldsOf(error);
  const errorMessage = textOf(fieldsOf(data).errorMessage);
  const failure = {
    wasAskedTooMuch: wasAskedTooMuch(error),
    errorCode: textOf(fieldsOf(data).errorCode),
    message: errorMessage ?? textOf(own) ?? textOf(reason) ?? `Status ${nameOfFailure(error)}`,
    isOffline: isNetworkError(error),
  };
  // Names come in the order in which the rows are written, so that order is their rank. The row
  // 'other' matches everything and has to stay last.
  const kind =
    (Object.keys(kinds) as (keyof typeof kinds)[]).find(name => kinds[name].matches(failure)) ?? 'other';
  // errorMessage goes along separately because message may be technical, such as a bare status,
  // and isn't meant for the toast.
  return { ...failure, kind, errorMessage };
}

export function showRefusal(error: unknown) {
  const { kind, errorMessage } = sortRefusal(error);
  // The wider type is needed because some rows leave out prefersMessage or durationMs.
  const { textKey, prefersMessage, durationMs }: RefusalKind = kinds[kind];
  showToast(prefersMessage && errorMessage ? { text: errorMessage } : textKey, {
    tone: 'danger',
    durationMs,
  });
}
