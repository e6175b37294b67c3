import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { botWay, helpWay } from '@/testing/ways/help-ways';

jest.mock('@/design/video/VideoPlayer', () => ({ VideoPlayer: () => null }));
jest.mock('@/platform/documents/pick-pdf', () => ({
  pickPdf: async () => ({ uri: 'file:///map.pdf', fileName: 'map.pdf', contentType: 'application/pdf' }),
}));
// Returns ready content, so nothing has to exist at the picked address.
jest.mock('@/platform/files/form-part', () => ({
  formPartOf: async () => new Blob(['%PDF-'], { type: 'application/pdf' }),
}));

everyCallFailsOnce(helpWay);
everyCallFailsOnce(botWay);
