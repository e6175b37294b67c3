import { Directory, File, Paths } from 'expo-file-system';

/** Text files in the app's documents folder, by their path in it ("translations/HINDI.json"). */
export interface FileStore {
  /** The file's text, or nothing when there is no such file. */
  read(path: string): Promise<string | undefined>;
  /** Writes the whole file; its folders are made on the way. */
  write(path: string, text: string): Promise<void>;
  remove(path: string): Promise<void>;
}

const fileAt = (path: string) => new File(Paths.document, path);

export const fileStore: FileStore = {
  async read(path) {
    const file = fileAt(path);
    return file.exists ? file.text() : undefined;
  },

  async write(path, text) {
    const folder = new Directory(Paths.document, ...path.split('/').slice(0, -1));
    if (!folder.exists) folder.create({ intermediates: true });
    const file = fileAt(path);
    if (!file.exists) file.create();
    file.write(text);
  },

  async remove(path) {
    const file = fileAt(path);
    if (file.exists) file.delete();
  },
};
