/*
 * Accepts uploads and serves them back by path. A file passes two checks before it is stored, and
 * the panel can make the next one fail and shows what has arrived.
 */
import type { MockFeature } from '../mock-feature';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { mockSwitch, readout } from '../panel-controls';
import { mockUploads } from './mock-uploads';
import { MockFile } from './request-body';

const uploadIsRefused = mockSwitch('uploadIsRefused', 'The next upload is refused');

/**
 * The file part of a request, kept; or the refusal to answer with. Every route that
 * takes a file goes through here.
 */
export async function receiveUpload(file: unknown) {
  if (!(file instanceof MockFile)) return refused(400, 'INVALID_REQUEST', 'The request holds no file');
  // Comes after the check for a file, so a request without one doesn't reach the switch.
  if (uploadIsRefused.take()) return refused(413, 'FILE_SIZE_EXCEEDED', 'The file is too large');
  return mockUploads.keep(file);
}

async function uploadFile({ body }: MockRequest) {
  const upload = await receiveUpload(body.file);
  // A refusal is told from an upload by its `error` key, so `Upload` must never get a field of
  // that name.
  return 'error' in upload ? upload : { filePath: upload.filePath, fileId: upload.filePath };
}

const serveFile = async ({ query }: MockRequest) =>
  (await mockUploads.read(query.get('filePath') ?? '')) ??
  refused(404, 'FILE_DOES_NOT_EXIST', 'No such file');

/**
 * Sizes are rounded up: 1025 bytes show as 2 KB.
 */
const received = readout(() =>
  mockUploads.list().map(({ name, size }) => `${name}, ${Math.ceil(size / 1024)} KB`),
);

export const filesMock: MockFeature = {
  routes: [createRoute('POST', '/files/upload', uploadFile), createRoute('GET', '/files/media', serveFile)],
  panel: { subject: 'Network', sections: { Uploads: [uploadIsRefused, received] } },
};
