import { Directory, File, Paths } from 'expo-file-system';

/** Files in the app's documents folder, by their path in it ("translations/HINDI.json"). */
export interface FileStore {
  /** The file's text, or nothing when there is no such file. */
  read(path: string): Promise<string | undefined>;
  /** An address under which a player or a picture finds the file; nothing when there is no such file. */
  uriOf(path: string): Promise<string | undefined>;
  /** Writes the whole file; its folders are made on the way. */
  write(path: string, content: string | Uint8Array<ArrayBuffer>): Promise<void>;
  remove(path: string): Promise<void>;
  /** The names of the files in a folder. */
  list(folder: string): Promise<string[]>;
}

const fileAt = (path: string) => new File(Paths.document, path);

export const fileStore: FileStore = {
  async read(path) {
    const file = fileAt(path);
    return file.exists ? file.text() : undefined;
  },

  async uriOf(path) {
    const file = fileAt(path);
    return file.exists ? file.uri : undefined;
  },

  async write(path, content) {
    const folder = new Directory(Paths.document, ...path.split('/').slice(0, -1));
    if (!folder.exists) folder.create({ intermediates: true });
    const file = fileAt(path);
    if (!file.exists) file.create();
    file.write(content);
  },

  async remove(path) {
    const file = fileAt(path);
    if (file.exists) file.delete();
  },

  async list(folder) {
    const directory = new Directory(Paths.document, folder);
    if (!directory.exists) return [];
    return directory
      .list()
      .filter(entry => entry instanceof File)
      .map(({ name }) => name);
  },
};
