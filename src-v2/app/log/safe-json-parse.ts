import { logger } from './logger';

const SNIPPET_LENGTH = 200;

/** Only remote configuration may be quoted in the log: other texts can hold payments or a rider's data. */
const isConfigurationTag = (context: string) => /config|cancellation_reasons/i.test(context);

const asError = (thrown: unknown) => (thrown instanceof Error ? thrown : new Error(String(thrown)));

interface ParseResult<T> {
  success: boolean;
  data: T;
  error?: Error;
}

function parse<T>(
  caller: string,
  text: string | null | undefined,
  fallback: T,
  context: string,
): ParseResult<T> {
  if (!text?.trim()) return { success: false, data: fallback };
  try {
    return { success: true, data: JSON.parse(text) };
  } catch (thrown) {
    const error = asError(thrown);
    const place = context && ` in ${context}`;
    const snippet = isConfigurationTag(context) ? ` - Snippet: ${text.slice(0, SNIPPET_LENGTH)}` : '';
    // The engine's own message can quote the text as well.
    const reason = snippet ? error.message : 'the text is not JSON';
    logger.logError(`${caller} failed${place}: ${reason}${snippet}`, 'ParseError');
    return { success: false, data: fallback, error };
  }
}

/** Parses JSON from outside: a blank or unreadable text gives the fallback. The context names the caller. */
export const safeJsonParse = <T>(text: string | null | undefined, fallback: T, context = ''): T =>
  parse('safeJsonParse', text, fallback, context).data;

export const safeJsonParseWithResult = <T>(text: string | null | undefined, fallback: T, context = '') =>
  parse('safeJsonParseWithResult', text, fallback, context);

/** @internal For the developer tools. */
export function isValidJsonString(value: unknown): boolean {
  if (typeof value !== 'string') return false;
  try {
    JSON.parse(value);
    return true;
  } catch {
    return false;
  }
}
