import { logger } from '@/app/log/logger';
import { tellFailure } from '@/design/toast/tell-failure';
import { pickPdf } from '@/platform/documents/pick-pdf';
import { photoPicker } from '@/platform/photos/photo-picker';
import type { AttachmentSource } from './AttachSheet';
import type { Draft } from './draft';

const PHOTO_SIZE = { maxSide: 2000, quality: 0.8 };

/** Lets the rider pick files, and adds them to the message. */
export async function pickFiles(source: Exclude<AttachmentSource, 'voice'>, draft: Draft) {
  try {
    if (source === 'document') {
      const pdf = await pickPdf();
      return await draft.add(pdf ? [pdf] : []);
    }
    // Videos don't count as pictures, so there is always room for one.
    await draft.add(await photoPicker.pickMedia(draft.imagesLeft() + 1, PHOTO_SIZE));
  } catch (error) {
    logger.warn('Error picking document:', error);
    tellFailure('Somethingwentwrong');
  }
}
