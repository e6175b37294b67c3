/*
 * Turns a thrown value of any kind into one short line of text, trying an Error's message first,
 * then known fields, then JSON.
 */
import { isObject } from '@/api/codec/decoder';

const CONTRIBUTION_DETAIL_MAX_LENGTH = 100;

function textOf(failure: unknown): string {
  if (failure instanceof Error) return failure.message;
  if (!isObject(failure)) return String(failure);
  const { status, originalStatus, data, error, message } = failure;
  const parts = [
    status,
    originalStatus,
    isObject(data) ? data.errorCode : undefined,
    error,
    typeof message === 'string' && message !== '[object Object]' ? message : undefined,
  ];
  // A status of 0 is kept; a truthiness test would lose it.
  const told = parts.filter(part => part !== undefined && part !== null && part !== '');
  if (told.length > 0) return told.map(String).join(' ');
  try {
    // Throws on an object that contains itself, hence the fallback.
    return JSON.stringify(failure);
  } catch {
    return String(failure);
  }
}

/** A few words on any failure, for the log. */
export const describeError = (failure: unknown) => textOf(failure).slice(0, CONTRIBUTION_DETAIL_MAX_LENGTH);
