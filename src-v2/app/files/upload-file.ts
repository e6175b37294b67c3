import { formPartOf } from '@/platform/files/form-part';
import type { LocalFile } from '@/platform/files/local-file';
import { deadline } from '../async/deadline';
import { getBaseUrl, joinUrl } from '../http/base-url';
import { exchange } from '../http/exchange';
import { safeJsonParse } from '../log/safe-json-parse';
import { selectToken } from '../rider/auth-slice';
import { store } from '../store/store';

const MEGABYTE = 1024 * 1024;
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

/** Posts a file as a multipart form and gives the parsed answer. It fails with the reason, which is for the log. */
export async function uploadFile({ path, file, part = 'file', fields = {}, maxMegabytes }: Upload) {
  const content = await formPartOf(file);
  if (!content) throw new Error('Selected file no longer exists on device');
  if (maxMegabytes && content.size > maxMegabytes * MEGABYTE) {
    throw new Error(`File is larger than the ${maxMegabytes}MB upload limit`);
  }
  const body = new FormData();
  body.append(part, content, file.fileName);
  for (const [name, value] of Object.entries(fields)) body.append(name, value);
  const headers = { token: selectToken(store.getState()) ?? '' };

  return deadline(LONGEST_ANSWER_MS + content.size / SLOWEST_BYTES_PER_MS, async signal => {
    const response = await exchange(joinUrl(getBaseUrl(), path), { method: 'POST', headers, body, signal });
    if (!response.ok) throw new Error(`Upload failed with status ${response.status}`);
    return safeJsonParse<unknown>(await response.text(), {}, 'uploadFile');
  });
}
