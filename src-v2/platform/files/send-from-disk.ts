import { Directory, File, Paths, UploadType } from 'expo-file-system';
import { newId } from '../ids/new-id';
import type { LocalFile } from './local-file';

export interface FormWithFile {
  url: string;
  file: LocalFile;
  /** The name of the file's part in the form. */
  part: string;
  fields: Record<string, string>;
  headers: Record<string, string>;
  signal: AbortSignal;
}

/** A form names a file as the disk does, and there pickers and recorders make names up. */
async function copyUnderItsName({ uri, fileName }: LocalFile, folder: Directory): Promise<File> {
  try {
    folder.create({ intermediates: true });
    const copy = new File(folder, fileName.replaceAll('/', '_'));
    await new File(uri).copy(copy);
    return copy;
  } catch {
    // The disk is full: a made-up name is better than no file.
    return new File(uri);
  }
}

const outgoing = () => new Directory(Paths.cache, 'outgoing');

function remove(folder: Directory) {
  try {
    if (folder.exists) folder.delete();
  } catch {
    // The file has arrived all the same, and Android clears the cache when it needs the room.
  }
}

/** Deletes the copies of uploads that were broken off, as when the app was closed. */
export const removeOutgoing = () => remove(outgoing());

/**
 * Posts a form whose file is read from the disk while it goes out. `fetch` holds a file in memory
 * several times, and Android ends an app that does so with a long video. Missing in browsers, which
 * read it from the disk by themselves.
 */
export const sendFromDisk: ((form: FormWithFile) => Promise<{ status: number; body: string }>) | undefined =
  async ({ url, file, part, fields, headers, signal }) => {
    const folder = new Directory(outgoing(), newId());
    try {
      const named = await copyUnderItsName(file, folder);
      return await named.upload(url, {
        uploadType: UploadType.MULTIPART,
        fieldName: part,
        mimeType: file.contentType,
        parameters: fields,
        headers,
        signal,
      });
    } finally {
      remove(folder);
    }
  };
