import { File } from 'expo-file-system';
import type { LocalFile } from './local-file';

/**
 * A file as a form takes it, or nothing when it is gone. Expo's form sends a `File` under the name that it
 * has on the phone, whatever name its caller gives, but takes any object with these members as it is.
 */
export async function formPartOf({ uri, fileName, contentType }: LocalFile): Promise<Blob | undefined> {
  const file = new File(uri);
  if (!file.exists) return undefined;
  const part: Partial<Blob> & { name: string } = {
    name: fileName,
    type: contentType,
    size: file.size,
    bytes: () => file.bytes(),
    arrayBuffer: () => file.arrayBuffer(),
  };
  return part as Blob;
}
