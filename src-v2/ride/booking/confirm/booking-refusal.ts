import { fieldsOf } from '@/api/codec/decoder';
import { getErrorCode, isActiveBookingExistsError, isUnanswered } from '@/app/http/api-error';

/**
 * Why a ride wasn't booked. "unsure" says that nobody knows: the request may have reached the backend
 * although no answer came back.
 */
export type Refusal = 'active-booking' | 'cards-unknown' | 'expired' | 'dues' | 'refused' | 'unsure';

/** Thrown where the app itself knows why it has booked no ride. */
export class NotBooked extends Error {
  constructor(
    readonly refusal: Refusal,
    options?: ErrorOptions,
  ) {
    super(`Not booked: ${refusal}`, options);
  }
}

export function refusalOf(error: unknown): Refusal {
  if (error instanceof NotBooked) return error.refusal;
  if (isActiveBookingExistsError(error)) return 'active-booking';
  const message = String(fieldsOf(fieldsOf(error).data).errorMessage ?? '');
  if (getErrorCode(error) === 'SEARCH_REQUEST_EXPIRED' || message.includes('Estimate expired'))
    return 'expired';
  if (getErrorCode(error) === 'INVALID_REQUEST' && /dues/i.test(message)) return 'dues';
  return isUnanswered(error) ? 'unsure' : 'refused';
}
