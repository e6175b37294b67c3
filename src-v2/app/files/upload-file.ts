import { formPartOf } from '@/platform/files/form-part';
import type { LocalFile } from '@/platform/files/local-file';
import { sendFromDisk } from '@/platform/files/send-from-disk';
import { deadline } from '../async/deadline';
import { getBaseUrl, joinUrl } from '../http/base-url';
import { exchange, isBackendOutside } from '../http/exchange';
import { safeJsonParse } from '../log/safe-json-parse';
import { selectToken } from '../rider/auth-slice';
import { store } from '../store/store';

const MEGABYTE = 1024 * 1024;
/** What a phone can hold in memory several times. */
const MOST_IN_MEMORY = 16 * MEGABYTE;
const LONGEST_ANSWER_MS = 60_000;
/** A line as slow as this still gets a video through, if it takes a while. */
const SLOWEST_BYTES_PER_MS = 8;

interface Upload {
  /** The call, as made with `url`. */
  path: string;
  file: LocalFile;
  /** The name of the file's part in the form. */
  part?: string;
  fields?: Record<string, string>;
  /** A larger file isn't sent. Without it, a file of any size is. */
  maxMegabytes?: number;
}

/**
 * Posts a file as a multipart form and gives the parsed answer. It fails with
 * the reason, which is for the log.
 */
export async function uploadFile({ path, file, part = 'file', fields = {}, maxMegabytes }: Upload) {
  const content = await formPartOf(file);
  if (!content) throw new Error('Selected file no longer exists on device');
  if (maxMegabytes && content.size > maxMegabytes * MEGABYTE) {
    throw new Error(`File is larger than the ${maxMegabytes}MB upload limit`);
  }
  const url = joinUrl(getBaseUrl(), path);
  const headers = { token: selectToken(store.getState()) ?? '' };
  const isLarge = content.size > MOST_IN_MEMORY && isBackendOutside();

  const send = async (signal: AbortSignal) => {
    if (isLarge && sendFromDisk) return sendFromDisk({ url, file, part, fields, headers, signal });
    const form = new FormData();
    form.append(part, content, file.fileName);
    for (const [name, value] of Object.entries(fields)) form.append(name, value);
    const response = await exchange(url, { method: 'POST', headers, body: form, signal });
    return { status: response.status, body: await response.text() };
  };
  return deadline(LONGEST_ANSWER_MS + content.size / SLOWEST_BYTES_PER_MS, async signal => {
    const { status, body } = await send(signal);
    if (status < 200 || status > 299) throw new Error(`Upload failed with status ${status}`);
    return safeJsonParse<unknown>(body, {}, 'uploadFile');
  });
}
