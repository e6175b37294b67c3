import { Directory, File, Paths } from 'expo-file-system';

export interface StoredPicture {
  name: string;
  /** What an image view can show. */
  uri: string;
  savedAt: number;
}

/** The total is 0 or less when the server doesn't tell it. */
export type OnProgress = (bytesWritten: number, totalBytes: number) => void;

/** Downloaded pictures, banners and videos, each under a name that its caller gives it. */
export interface PictureStore {
  list(): Promise<StoredPicture[]>;
  find(name: string): Promise<StoredPicture | undefined>;
  /** Rejects when the server refuses, and leaves what stood under the name as it was. */
  download(address: string, name: string, onProgress?: OnProgress): Promise<StoredPicture>;
  remove(name: string): Promise<void>;
}

const asStored = (file: File): StoredPicture => ({
  name: file.name,
  uri: file.uri,
  savedAt: file.modificationTime ?? 0,
});
const PART = '.part';

/** A store in a folder of its own. */
export function pictureStoreIn(folderName: string): PictureStore {
  const folder = () => new Directory(Paths.document, folderName);
  return {
    async list() {
      if (!folder().exists) return [];
      return folder()
        .list()
        .filter(entry => entry instanceof File)
        .filter(({ name }) => !name.endsWith(PART))
        .map(asStored);
    },

    async find(name) {
      const file = new File(folder(), name);
      return file.exists ? asStored(file) : undefined;
    },

    async download(address, name, onProgress) {
      folder().create({ idempotent: true, intermediates: true });
      const part = new File(folder(), `${name}${PART}`);
      await File.downloadFileAsync(address, part, {
        idempotent: true,
        onProgress: onProgress && (({ bytesWritten, totalBytes }) => onProgress(bytesWritten, totalBytes)),
      });
      await part.move(new File(folder(), name), { overwrite: true });
      return asStored(new File(folder(), name));
    },

    async remove(name) {
      const file = new File(folder(), name);
      if (file.exists) file.delete();
    },
  };
}

export const pictureStore = pictureStoreIn('pictures');
