/*
 * Keeps files by path in the browser's private file system. Each operation first walks the path's
 * folders: `write` makes the missing ones, while reading, listing and removing treat a missing
 * folder or file as absence and let other errors through.
 */
import type { FileStore } from './file-store';

/** In the browser the documents folder is the page's own private file system. */
async function folderOf(path: string, create: boolean) {
  const names = path.split('/');
  // "translations/HINDI.json" leaves the folder "translations" and the file name "HINDI.json".
  // `list` adds a slash to its path, so the last piece is empty and every named piece counts as a
  // folder.
  const fileName = names.pop() ?? '';
  let folder = await navigator.storage.getDirectory();
  // The documents folder itself has no name.
  for (const name of names.filter(Boolean)) folder = await folder.getDirectoryHandle(name, { create });
  return { folder, fileName };
}

const unlessMissing = (error: unknown): undefined => {
  if (error instanceof DOMException && error.name === 'NotFoundError') return undefined;
  throw error;
};

async function fileAt(path: string): Promise<File | undefined> {
  try {
    const { folder, fileName } = await folderOf(path, false);
    return await (await folder.getFileHandle(fileName)).getFile();
  } catch (error) {
    return unlessMissing(error);
  }
}

export const fileStore: FileStore = {
  read: async path => (await fileAt(path))?.text(),

  async uriOf(path) {
    const file = await fileAt(path);
    return file && URL.createObjectURL(file);
  },

  async write(path, content) {
    const { folder, fileName } = await folderOf(path, true);
    const writable = await (await folder.getFileHandle(fileName, { create: true })).createWritable();
    await writable.write(content);
    // The stream starts out empty and replaces the file only when it closes, so shorter content
    // leaves no old tail.
    await writable.close();
  },

  async remove(path) {
    try {
      const { folder, fileName } = await folderOf(path, false);
      await folder.removeEntry(fileName);
    } catch (error) {
      unlessMissing(error);
    }
  },

  async list(path) {
    const names: string[] = [];
    try {
      const { folder } = await folderOf(`${path}/`, false);
      for await (const handle of folder.values()) if (handle.kind === 'file') names.push(handle.name);
    } catch (error) {
      unlessMissing(error);
    }
    return names;
  },
};
