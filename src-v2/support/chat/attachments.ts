import { fieldsOf } from '@/api/codec/decoder';
import { uploadFile } from '@/app/files/upload-file';
import type { LocalFile } from '@/platform/files/local-file';
import type { IssueChatMediaFile, MediaKind } from './chat-entry';

/** A file that goes with the next message. */
export interface Attachment {
  id: string;
  kind: MediaKind;
  file: LocalFile;
  size?: number;
  /** The backend's name for it, once it is uploaded. */
  fileId?: string;
  isUploading: boolean;
}

export const kindOf = ({ contentType }: LocalFile): MediaKind => {
  if (contentType.includes('image')) return 'Image';
  if (contentType.includes('pdf')) return 'PDF';
  return contentType.includes('video') ? 'Video' : 'Audio';
};

/** Uploads a file of any kind, and gives its id. */
export async function sendFile(file: LocalFile): Promise<string> {
  const fields = { fileType: kindOf(file) };
  const { fileId } = fieldsOf(await uploadFile({ path: '/issue/upload', file, fields }));
  if (typeof fileId !== 'string' || !fileId) throw new Error('The upload got no id');
  return fileId;
}

/** As the rider's own entry shows it, from the file on the device. */
export const asMediaFile = ({ id, kind, file, size, fileId = '' }: Attachment): IssueChatMediaFile => ({
  _type: kind,
  id,
  url: file.uri,
  fileId,
  name: file.fileName,
  size,
});
