/*
 * Describes and reads the files that belong to support issues. They come from two sources, told
 * apart by the start of their id: files of the agent, which are fixed here, and the rider's
 * uploads, which mockUploads holds. A message carries the description with its id, and
 * readIssueFile later turns that id into the content.
 */
import type { MediaFile } from '@/api/entities/support/agent-chat';
import type { ApiEnum } from '@/api/enums/api-enums';
import { smallPdf } from '../after-ride/small-pdf';
import { base64Of, mockUploads } from '../files/mock-uploads';
import { mockClock } from '../mock-clock';
import { addressOf } from '../profile/asset-address';

/**
 * Both builds the agent's ids and recognises them, so an upload's path must not begin with it.
 */
const AGENT_FILES = 'support/';

/** The backend's old address, which apps replace by the present one. */
const addressOfFile = (filePath: string) =>
  `https://files.mock/issue/media?filePath=${encodeURIComponent(filePath)}`;

/**
 * Looks for a word within the type, so image/png gives Image. Audio is the fallback for whatever
 * matches none of the words.
 */
function fileTypeOf(type: string): ApiEnum<'FileType'> {
  if (type.includes('image')) return 'Image';
  if (type.includes('pdf')) return 'PDF';
  return type.includes('video') ? 'Video' : 'Audio';
}

/** An uploaded file by its id, as messages name it. */
export function mediaFileOf(fileId: string): MediaFile | undefined {
  // An id without an upload gives undefined. For a match, createdAt is the mock clock's time at
  // this call.
  const upload = mockUploads.list().find(({ filePath }) => filePath === fileId);
  return (
    upload && {
      _type: fileTypeOf(upload.type),
      id: fileId,
      url: addressOfFile(fileId),
      name: upload.name,
      size: upload.size,
      createdAt: mockClock.iso(),
    }
  );
}

/**
 * The id and the address are made from the same path. For rain.jpg the id is support/rain.jpg, and
 * the address holds it with the slash encoded as %2F.
 */
const agentFile = (name: string, type: MediaFile['_type'], size: number): MediaFile => ({
  _type: type,
  id: AGENT_FILES + name,
  url: addressOfFile(AGENT_FILES + name),
  name,
  size,
  createdAt: mockClock.iso(),
});

/** What an agent can send: a group of pictures, a video and a document. */
export const agentFiles = (): MediaFile[] => [
  ...['dawn.jpg', 'noon.jpg', 'evening.jpg', 'rain.jpg', 'night.jpg'].map(name =>
    agentFile(name, 'Image', 16_000),
  ),
  agentFile('morning.mp4', 'Video', 18_818),
  agentFile('Refund.pdf', 'PDF', 1100),
];

/**
 * Each require stands in a function, so an asset is asked for only when its file is read. The keys
 * have to equal the names in agentFiles, or reading the file gives undefined.
 */
const served: Readonly<Record<string, () => number>> = {
  'dawn.jpg': () => require('../content/media/dawn.jpg'),
  'noon.jpg': () => require('../content/media/noon.jpg'),
  'evening.jpg': () => require('../content/media/evening.jpg'),
  'rain.jpg': () => require('../content/media/rain.jpg'),
  'night.jpg': () => require('../content/media/night.jpg'),
  'morning.mp4': () => require('../content/media/morning.mp4'),
};

/** A file of an issue as base64 text. */
export async function readIssueFile(filePath: string): Promise<string | undefined> {
  if (!filePath.startsWith(AGENT_FILES)) return mockUploads.read(filePath);
  const name = filePath.slice(AGENT_FILES.length);
  // This document is built when it is read and has no asset. As btoa throws on characters above
  // 255, the PDF's text can't hold a sign such as ₹.
  if (name === 'Refund.pdf')
    return btoa(smallPdf('Refund', ['Rs 45 go back to your account.', 'Thank you for telling us.']));
  const file = served[name]?.();
  // Compared with undefined because an asset's number could be 0, which a test for truth would
  // take as missing.
  if (file === undefined) return undefined;
  const content = await (await fetch(addressOf(file))).arrayBuffer();
  return base64Of(new Uint8Array(content));
}
