/*
 * Takes a photo from the picker to a sent chat message. The upload comes first, because the
 * message carries the file id and the media URL that result from it. Only then does `sendMessage`
 * get the content, so a failed upload leaves no message in the chat.
 */
import { optional, record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { uploadFile } from '@/app/files/upload-file';
import { answer } from '@/app/http/answer';
import { getBaseUrl, joinUrl } from '@/app/http/base-url';
import { logger } from '@/app/log/logger';
import { tellFailure } from '@/design/toast/tell-failure';
import { getTranslationString } from '@/i18n/translate';
import type { LocalFile } from '@/platform/files/local-file';
import type { PhotoSource } from '@/platform/photos/photo-picker';
import { chatTexts } from '../chat-texts';
import { sendMessage } from '../send-message';
import type { MessageContent } from '../store/chat-message';
import { pickImage } from './pick-image';

/**
 * Only `filePath` is required. An answer without it is refused here, which ends in the upload
 * toast.
 */
const toUpload = answer(record({ filePath: text, fileId: optional(text), url: optional(text) }));

/**
 * The path is encoded because it sits in a query: 'a b/1' becomes 'a%20b%2F1'.
 */
const buildChatMediaUrl = (filePath: string) =>
  joinUrl(getBaseUrl(), `/files/media?filePath=${encodeURIComponent(filePath)}`);

/** What stands for a photo where only text can: in the chat bar, and in apps that show no photos. */
const getChatImagePlaceholder = () => `📷 ${getTranslationString(chatTexts.Photo)}`;

async function uploadChatImage(file: LocalFile) {
  const fields = { fileType: 'Image', domain: 'RideChat', reqContentType: file.contentType };
  const { filePath, fileId, url } = toUpload(
    await uploadFile({ path: '/files/upload', file, fields, maxMegabytes: 10 }),
  );
  return { filePath, fileId: fileId ?? filePath, mediaUrl: url ?? buildChatMediaUrl(filePath) };
}

const buildChatImageMessage = async (image: LocalFile): Promise<MessageContent> => ({
  message: getChatImagePlaceholder(),
  messageType: 'Image',
  ...(await uploadChatImage(image)),
});

/** Picks a photo, uploads it and sends it. Whatever goes wrong is told to the rider. */
export async function sendImage(sessionId: string, source: PhotoSource) {
  const picked = await pickImage(source);
  // A cancelled pick falls through to the next line and ends without a message.
  if (picked.type === 'error') tellFailure(picked.textKey);
  if (picked.type !== 'picked') return;
  try {
    // `sendMessage` returns false when the chat has no channel. Throwing sends that case through
    // the same log and toast as a failed upload.
    if (!sendMessage(sessionId, await buildChatImageMessage(picked.image)))
      throw new Error('The chat is closed');
  } catch (error) {
    logger.error('Chat image upload failed', error);
    tellFailure(chatTexts.FailedToUploadImage, 5000);
  }
}
