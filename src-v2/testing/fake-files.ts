// Stands in for expo-file-system: files in memory, as strict about time and existence as a phone's.

const files = new Map<string, { bytes: Uint8Array; savedAt: number }>();

const pathOf = (parts: (string | { uri: string })[]) =>
  parts.map(part => (typeof part === 'string' ? part : part.uri)).join('/');

class Directory {
  readonly uri: string;
  readonly exists = true;
  constructor(...parts: (string | { uri: string })[]) {
    this.uri = pathOf(parts);
  }
  create() {}
  delete() {
    for (const file of this.list()) file.delete();
  }
  list = () => [...files.keys()].filter(uri => uri.startsWith(`${this.uri}/`)).map(uri => new File(uri));
}

class File {
  readonly uri: string;
  constructor(...parts: (string | { uri: string })[]) {
    this.uri = pathOf(parts);
  }
  /** Answers with what "the network" has: the address itself. */
  static async downloadFileAsync(address: string, target: File) {
    target.write(new TextEncoder().encode(address));
  }
  private get content() {
    const content = files.get(this.uri);
    if (!content) throw new Error(`There is no ${this.uri}`);
    return content;
  }
  /** The address under which other apps may read it. */
  get contentUri() {
    return this.uri.replace('file:', 'content:');
  }
  get name() {
    return this.uri.split('/').at(-1) ?? '';
  }
  /** What the phone takes the file for by its ending. */
  get type() {
    return this.name.endsWith('.m4a') ? 'audio/mp4' : '';
  }
  get exists() {
    return files.has(this.uri);
  }
  get size() {
    return files.get(this.uri)?.bytes.length ?? 0;
  }
  get modificationTime() {
    return files.get(this.uri)?.savedAt ?? null;
  }
  create() {
    this.write('');
  }
  write(content: string | Uint8Array) {
    const bytes = typeof content === 'string' ? new TextEncoder().encode(content) : content;
    files.set(this.uri, { bytes, savedAt: Date.now() });
  }
  text = async () => new TextDecoder().decode(this.content.bytes);
  delete() {
    if (this.content) files.delete(this.uri);
  }
  /** It takes its time, and refuses a place that is taken. */
  async move(target: File, { overwrite = false } = {}) {
    const { content } = this;
    if (target.exists && !overwrite) throw new Error(`${target.uri} exists already`);
    await new Promise(resolve => setTimeout(resolve, 5));
    files.set(target.uri, content);
    this.delete();
  }
  async copy(target: File) {
    target.write(this.content.bytes);
  }
  /** "The network" answers with what it got. */
  upload = async (url: string, { signal, ...form }: { signal?: AbortSignal }) => ({
    status: 200,
    body: JSON.stringify({ url, name: this.name, size: this.size, isCalledOff: signal?.aborted, ...form }),
  });
  bytes = async () => this.content.bytes;
  arrayBuffer = async () => this.content.bytes.slice().buffer;
}

/** Those of a phone that was just bought. */
export const forgetFiles = () => files.clear();

export const expoFiles = {
  File,
  Directory,
  UploadType: { MULTIPART: 1 },
  Paths: { document: { uri: 'file:///documents' }, cache: { uri: 'file:///cache' } },
};
