import { fileStore } from '@/platform/files/file-store';
import { storedRecord } from '../stored-record';
import type { MockFile } from './request-body';

export interface Upload {
  filePath: string;
  name: string;
  type: string;
  size: number;
}

/** `String.fromCharCode` fails with too many arguments at once. */
const BYTES_AT_ONCE = 8192;

const uploaded = storedRecord<{ list: Upload[] }>('uploads', { list: [] });

export function base64Of(bytes: Uint8Array): string {
  let text = '';
  for (let start = 0; start < bytes.length; start += BYTES_AT_ONCE) {
    text += String.fromCharCode(...bytes.subarray(start, start + BYTES_AT_ONCE));
  }
  return btoa(text);
}

const find = (filePath: string) => uploaded.get().list.find(upload => upload.filePath === filePath);

/** Only what was uploaded is read, whatever path a request names. */
const read = async (filePath: string) => (find(filePath) ? fileStore.read(filePath) : undefined);

/** What riders have uploaded. It lies in files, since a photo would fill the browser's key-value store. */
export const mockUploads = {
  list: () => uploaded.get().list,
  /** Paths are numbered from the last log-out on, so new files replace the forgotten ones. */
  async keep({ name, type, bytes }: MockFile): Promise<Upload> {
    const { list } = uploaded.get();
    const upload = { filePath: `mock-uploads/${list.length + 1}`, name, type, size: bytes.length };
    uploaded.set({ list: [...list, upload] });
    await fileStore.write(upload.filePath, base64Of(bytes));
    return upload;
  },
  /** The content as base64 text. */
  read,
  /**
   * An address for pictures and players, which don't ask the mock backend. Make it
   * for each answer; don't store it.
   */
  async addressOf(filePath: string) {
    const content = await read(filePath);
    return content === undefined ? undefined : `data:${find(filePath)?.type};base64,${content}`;
  },
};
