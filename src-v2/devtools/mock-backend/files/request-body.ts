import { File as DeviceFile } from 'expo-file-system';
import { safeJsonParse } from '@/app/log/safe-json-parse';

/** A file that came with a request. */
export class MockFile {
  constructor(
    readonly name: string,
    readonly type: string,
    readonly bytes: Uint8Array,
  ) {}
}

/** A blob, or on a phone the address of a file. */
interface FilePart {
  name?: string;
  type?: string;
  uri?: string;
  arrayBuffer?: () => Promise<ArrayBuffer>;
}

const ANY_BYTES = 'application/octet-stream';

function contentOf(part: FilePart): Promise<ArrayBuffer> {
  if (part.uri) return new DeviceFile(part.uri).arrayBuffer();
  return part.arrayBuffer ? part.arrayBuffer() : new Response(part as Blob).arrayBuffer();
}

const fileOf = async (part: FilePart) =>
  new MockFile(part.name ?? 'file', part.type || ANY_BYTES, new Uint8Array(await contentOf(part)));

async function fieldsOfForm(form: unknown) {
  const fields: Record<string, unknown> = {};
  for (const [name, part] of form as Iterable<[string, string | FilePart]>) {
    const value = typeof part === 'string' ? part : await fileOf(part);
    fields[name] = Object.hasOwn(fields, name) ? [fields[name], value].flat() : value;
  }
  return fields;
}

/**
 * What routes get as the body: JSON parsed, a form as its fields (files as `MockFile`, a repeated name as a
 * list), and bare bytes as the field `file`.
 */
export async function bodyOf(request: Request): Promise<unknown> {
  // React Native's `Request` can't encode a form; it keeps it for the native side.
  const { _bodyFormData: keptForm } = request as { _bodyFormData?: FormData };
  if (keptForm) return fieldsOfForm(keptForm);

  const type = request.headers.get('content-type') ?? '';
  if (/^multipart\/form-data|^application\/x-www-form-urlencoded/.test(type)) {
    return fieldsOfForm(await request.formData());
  }
  if (/^(image|audio|video)\/|^application\/(octet-stream|pdf)/.test(type)) {
    return { file: await fileOf({ type, arrayBuffer: () => request.arrayBuffer() }) };
  }
  const text = await request.text();
  return /^\s*[{[]/.test(text) ? safeJsonParse<unknown>(text, text, 'mock request') : text || undefined;
}
