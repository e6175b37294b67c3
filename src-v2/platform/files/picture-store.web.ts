import type { PictureStore, StoredPicture } from './picture-store';

const openFolder = async () =>
  (await navigator.storage.getDirectory()).getDirectoryHandle('pictures', { create: true });

/** A file's address lasts as long as the page. */
const known = new Map<string, StoredPicture>();

async function asStored(handle: FileSystemFileHandle): Promise<StoredPicture> {
  const file = await handle.getFile();
  const before = known.get(file.name);
  if (before?.savedAt === file.lastModified) return before;
  const picture = { name: file.name, uri: URL.createObjectURL(file), savedAt: file.lastModified };
  known.set(file.name, picture);
  return picture;
}

/** The browser keeps pictures in the page's own file system. Servers that forbid reading them show them directly. */
export const pictureStore: PictureStore = {
  async list() {
    const pictures: Promise<StoredPicture>[] = [];
    for await (const handle of (await openFolder()).values()) {
      if (handle.kind === 'file') pictures.push(asStored(handle));
    }
    return Promise.all(pictures);
  },

  async find(name) {
    try {
      return await asStored(await (await openFolder()).getFileHandle(name));
    } catch {
      return undefined;
    }
  },

  async download(address, name) {
    const response = await fetch(address);
    if (!response.ok) throw new Error(`The server answered ${response.status}`);
    const picture = await response.blob();
    const handle = await (await openFolder()).getFileHandle(name, { create: true });
    const writable = await handle.createWritable();
    await writable.write(picture);
    await writable.close();
    return asStored(handle);
  },

  async remove(name) {
    await (await openFolder()).removeEntry(name).catch(() => undefined);
  },
};
