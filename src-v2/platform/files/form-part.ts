import { File } from 'expo-file-system';
import type { LocalFile } from './local-file';

/** A file as a form takes it, or nothing when it is gone. */
export async function formPartOf({ uri }: LocalFile): Promise<Blob | undefined> {
  const file = new File(uri);
  return file.exists ? (file as Blob) : undefined;
}
