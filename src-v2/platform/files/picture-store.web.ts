/*
 * Downloads pictures into a folder of the browser's private file system and gives them out as
 * object URLs. `list`, `find` and `download` all end in `asStored`, which shares one map for each
 * store, so a picture that hasn't changed keeps its address between calls.
 */
import type { OnProgress, PictureStore, StoredPicture } from './picture-store';

async function asStored(
  handle: FileSystemFileHandle,
  known: Map<string, StoredPicture>,
): Promise<StoredPicture> {
  const file = await handle.getFile();
  const before = known.get(file.name);
  // The modification time tells versions apart: the same time gives the same object back, while a
  // replaced file gets a new address that shows its new content.
  if (before?.savedAt === file.lastModified) return before;
  const picture = { name: file.name, uri: URL.createObjectURL(file), savedAt: file.lastModified };
  known.set(file.name, picture);
  return picture;
}

function readBody(response: Response, onProgress: OnProgress | undefined) {
  if (!onProgress || !response.body) return response.blob();
  // A missing header becomes 0, which `OnProgress` takes as an unknown total.
  const totalBytes = Number(response.headers.get('content-length'));
  let bytesWritten = 0;
  const counter = new TransformStream<Uint8Array, Uint8Array>({
    transform(chunk, stream) {
      // The count runs on over the chunks: 3 bytes and then 5 report 3 and then 8. Each chunk has
      // to be passed on, or it would be missing from the blob.
      bytesWritten += chunk.length;
      onProgress(bytesWritten, totalBytes);
      stream.enqueue(chunk);
    },
  });
  return new Response(response.body.pipeThrough(counter)).blob();
}

/**
 * The browser keeps pictures in the page's own file system. Servers that forbid
 * reading them show them directly.
 */
export function pictureStoreIn(folderName: string): PictureStore {
  const openFolder = async () =>
    (await navigator.storage.getDirectory()).getDirectoryHandle(folderName, { create: true });
  // A file's address lasts as long as the page.
  const known = new Map<string, StoredPicture>();
  return {
    async list() {
      const pictures: Promise<StoredPicture>[] = [];
      for await (const handle of (await openFolder()).values()) {
        if (handle.kind === 'file') pictures.push(asStored(handle, known));
      }
      return Promise.all(pictures);
    },

    async find(name) {
      try {
        return await asStored(await (await openFolder()).getFileHandle(name), known);
      } catch {
        return undefined;
      }
    },

    async download(address, name, onProgress) {
      const response = await fetch(address);
      // `fetch` resolves for a 404 too. Throwing here, before the file is opened, leaves the
      // earlier picture of that name untouched.
      if (!response.ok) throw new Error(`The server answered ${response.status}`);
      const picture = await readBody(response, onProgress);
      const handle = await (await openFolder()).getFileHandle(name, { create: true });
      const writable = await handle.createWritable();
      await writable.write(picture);
      await writable.close();
      return asStored(handle, known);
    },

    async remove(name) {
      // Removing a name that isn't there counts as done.
      await (await openFolder()).removeEntry(name).catch(() => undefined);
    },
  };
}

export const pictureStore = pictureStoreIn('pictures');
