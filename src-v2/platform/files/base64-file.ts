import { File, Paths } from 'expo-file-system';
import type { LocalFile } from './local-file';

export const readBase64 = (uri: string): Promise<string> => new File(uri).base64();

/** Lends Base64 content to a task as a file, which is gone once the task has ended. */
export async function withTemporaryFile<T>(
  { base64, ...names }: Omit<LocalFile, 'uri'> & { base64: string },
  task: (file: LocalFile) => Promise<T>,
): Promise<T> {
  const file = new File(Paths.cache, names.fileName.replaceAll('/', '_'));
  file.create({ overwrite: true });
  file.write(Uint8Array.from(atob(base64), letter => letter.charCodeAt(0)));
  try {
    return await task({ ...names, uri: file.uri });
  } finally {
    try {
      file.delete();
    } catch {
      // The system empties the cache folder by itself.
    }
  }
}
