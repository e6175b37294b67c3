/*
 * Sends a pickup note to the backend as a form. `postNote` checks the token and chooses between a
 * typed and a voice note; both end in `post`, which adds the common fields and sets the time
 * limit. Each kind then judges the status and the body in its own way, and failures are thrown for
 * the caller to turn into a result.
 */
import { deadline } from '@/app/async/deadline';
import { getBaseUrl, joinUrl } from '@/app/http/base-url';
import { exchange } from '@/app/http/exchange';
import { logger } from '@/app/log/logger';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import type { LatLong } from '@/app/session/places';
import { formPartOf } from '@/platform/files/form-part';

const TIME_LIMIT_MS = 30_000;

export interface NoteToSave extends LatLong {
  instruction: string;
  /** Where the recording of a voice note lies. */
  file?: { uri: string; fileName: string };
}

/**
 * Writes nine fixed decimals: 12.9716 becomes `12.971600000`. A missing value gives an empty
 * string, while 0 is kept as a real coordinate.
 */
export const asCoordinate = (degrees?: number | null) => degrees?.toFixed(9) ?? '';

export const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/**
 * The answer's text is read within the deadline, so a slow body uses up the 30 seconds too. The
 * callers' headers name no content type, because the platform has to add it together with the
 * boundary of the form.
 */
function post(body: FormData, { lat, lon, instruction }: NoteToSave, headers: Record<string, string>) {
  body.append('lat', asCoordinate(lat));
  body.append('lon', asCoordinate(lon));
  body.append('instruction', instruction.trim());
  return deadline(TIME_LIMIT_MS, async signal => {
    const address = joinUrl(getBaseUrl(), '/pickupinstructions');
    const response = await exchange(address, { method: 'POST', headers, body, signal });
    return { status: response.status, isOk: response.ok, text: await response.text() };
  });
}

async function postText(note: NoteToSave, token: string): Promise<unknown> {
  const { status, isOk, text } = await post(new FormData(), note, {
    Authorization: `Bearer ${token}`,
    token,
  });
  if (!isOk) {
    logger.error('🚗 Text-only error response:', text);
    throw new Error(`Request failed with status: ${status}`);
  }
  const result = safeJsonParse<unknown>(text, { result: 'fallback' }, 'pickup-instructions-text');
  // Catches JSON that parses to nothing, such as `null`; an empty body has already become the
  // fallback and passes.
  if (!result) throw new Error(`Invalid JSON response: ${text}`);
  return result;
}

async function postVoice(
  note: NoteToSave,
  { uri, fileName }: NonNullable<NoteToSave['file']>,
  token: string,
): Promise<unknown> {
  // The backend takes every recording under this type and ending, whatever the host has recorded.
  const name = fileName.endsWith('.mp3') ? fileName : `${fileName || 'pickup-audio'}.mp3`;
  // By now `note.m4a` has become `note.m4a.mp3`, and an empty name `pickup-audio.mp3`. If the file
  // gives no content, the failure comes before anything is sent.
  const content = await formPartOf({ uri, fileName: name, contentType: 'audio/mpeg' });
  if (!content) throw new Error(`File does not exist at any expected path: ${uri}`);
  const body = new FormData();
  body.append('file', content, name);
  const { status, text } = await post(body, note, { token });
  // Stricter than for a typed note, which accepts any successful status: here a 201 fails as well.
  if (status !== 200) {
    logger.error('🚗 Upload failed with body:', text);
    throw new Error(`Upload failed with status: ${status}`);
  }
  // An empty body skips the parsing and counts as success, and so does `null`, which a typed note
  // takes as a failure.
  const result = text && safeJsonParse<unknown>(text, { result: 'fallback' }, 'pickup-instructions-upload');
  return result || { result: 'success' };
}

/**
 * Sends a note as a form, once and without the app's usual headers. It fails with
 * the reason, which is for the log.
 */
export async function postNote(note: NoteToSave, token: string | null): Promise<unknown> {
  // Comes before the recording is read, so without a token no file is touched and nothing is sent.
  if (!token) throw new Error('No authentication token available');
  if (!note.file) return postText(note, token);
  try {
    return await postVoice(note, note.file, token);
  } catch (error) {
    // Wraps failures of the upload as well as of the file; `cause` keeps the first error with its
    // stack.
    throw new Error(`File handling failed: ${messageOf(error)}`, { cause: error });
  }
}
