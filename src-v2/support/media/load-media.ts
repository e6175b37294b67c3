import { quietly } from '@/app/async/quietly';
import { answerOf } from '@/app/http/answer-of';
import { dispatch } from '@/app/store/store';
import { fileStore } from '@/platform/files/file-store';
import { isHttpUrl } from '@/platform/web-page/web-page-props';
import type { IssueChatMediaFile, MediaKind } from '../chat/chat-entry';
import { issueMediaApi } from './media-endpoints';

const { endpoints } = issueMediaApi;

/** The path of a file on the backend. The rest of the address is ignored: it can name another host. */
function storagePathOf(address: string): string | undefined {
  const path = address.split('?filePath=')[1];
  try {
    return path && decodeURIComponent(path);
  } catch {
    return path;
  }
}

const types: Readonly<Record<MediaKind, string>> = {
  Image: 'image/jpeg',
  Video: 'video/mp4',
  Audio: 'audio/mpeg',
  PDF: 'application/pdf',
};

const keptName = ({ _type, fileId }: IssueChatMediaFile) => {
  const id = fileId.replace(/[^A-Za-z0-9-]/g, '');
  return _type === 'PDF' ? `issue-doc-${id}.pdf` : `issue-video-${id}.mp4`;
};

const bytesOf = (base64: string) => Uint8Array.from(atob(base64), sign => sign.charCodeAt(0));

async function getMediaAsset(filePath: string): Promise<string> {
  const content = await answerOf(
    dispatch(endpoints.issueMediaGet.initiate({ filePath }, { forceRefetch: true })),
  );
  if (!content) throw new Error('empty media response');
  return content;
}

/** Documents and videos are kept as files, so that they are fetched only once. */
async function keep(file: IssueChatMediaFile, filePath: string): Promise<string> {
  const name = keptName(file);
  const kept = await quietly('A kept file was not found:', () => fileStore.uriOf(name));
  if (kept) return kept;
  const base64 = await getMediaAsset(filePath);
  const written = await quietly('A file of the chat was not kept:', async () => {
    await fileStore.write(name, bytesOf(base64));
    return fileStore.uriOf(name);
  });
  return written ?? `data:${types[file._type]};base64,${base64}`;
}

async function resolveMediaUrl(issueReportId: string, mediaFileId: string): Promise<string> {
  const request = { issueReportId, mediaFileId };
  const { downloadUrl = '' } = await answerOf(
    dispatch(endpoints.issueMediaDownloadLinkGet.initiate(request, { forceRefetch: true })),
  );
  if (!isHttpUrl(downloadUrl)) throw new Error('There is no link to the file');
  return downloadUrl;
}

/** Whether the bot has stored the file elsewhere. The backend then gives a link to it. */
export const isRehosted = ({ s3FilePath }: IssueChatMediaFile) => s3FilePath?.includes('/tovik-') ?? false;

function find(file: IssueChatMediaFile, issueReportId: string): Promise<string> {
  const path = storagePathOf(file.url);
  if (isRehosted(file)) return resolveMediaUrl(issueReportId, file.fileId);
  if (path === undefined)
    return file.url ? Promise.resolve(file.url) : Promise.reject(new Error('The file has no address'));
  const isKept = file._type === 'PDF' || file._type === 'Video';
  return isKept
    ? keep(file, path)
    : getMediaAsset(path).then(base64 => `data:${types[file._type]};base64,${base64}`);
}

const found = new Map<string, Promise<string>>();

/** An address under which the device can show or play a file. What was found stays, until `forgetMedia`. */
export function loadMedia(file: IssueChatMediaFile, issueReportId: string): Promise<string> {
  const key = `${file._type}:${file.url}`;
  const known = found.get(key);
  if (known) return known;
  const search = find(file, issueReportId);
  found.set(key, search);
  search.catch(() => found.delete(key));
  return search;
}

/** Frees the memory that the chat's pictures take. */
export const forgetMedia = () => found.clear();
