/*
 * Puts the chat's way through everyCallFailsOnce, with a fixed JPEG in place of the photo picker
 * and the upload part.
 */
import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { chatWay } from '@/testing/ways/chat-way';

jest.mock('@/platform/photos/photo-picker', () => ({
  photoPicker: {
    pick: async () => ({ uri: 'file:///gate.jpg', fileName: 'gate.jpg', contentType: 'image/jpeg' }),
  },
}));
jest.mock('@/platform/files/form-part', () => ({ formPartOf: async () => new Blob(['jpeg']) }));

everyCallFailsOnce(chatWay);
