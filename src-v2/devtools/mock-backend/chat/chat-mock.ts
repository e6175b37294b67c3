/*
 * Gives the ride chat a pretend driver. A message that the app adds goes through the replaced
 * document store to the driver's answer, and what the driver writes comes back through the
 * listeners of the same store. The two routes only acknowledge what they get.
 */
import { documentStore } from '@/platform/document-store/document-store';
import type { MockFeature } from '../mock-feature';
import { createRoute } from '../mock-routes';
import { button } from '../panel-controls';
import { answerRider, driverIsSilent, driverWrites } from './driver-messages';
import { listeningFails, mockDocumentStore, mockDocuments, writeIsRefused } from './mock-documents';

const acknowledge = () => ({ result: 'Success' });

export const chatMock: MockFeature = {
  routes: [
    createRoute('POST', '/triggerFCM/message', acknowledge),
    createRoute('POST', '/share/ride', acknowledge),
  ],
  // Object.assign changes the shared object itself, so modules that have already imported
  // `documentStore` get these methods too.
  install: () => Object.assign(documentStore, mockDocumentStore(answerRider), { isAvailable: () => true }),
  panel: {
    subject: 'Ride',
    sections: {
      Chat: [button('Driver writes', () => driverWrites()), driverIsSilent, writeIsRefused, listeningFails],
    },
  },
  controls: {
    driverWrites,
    /** What the document store holds of all chats. */
    chatMessages: () => mockDocuments.paths().flatMap(path => Object.values(mockDocuments.read(path))),
  },
};
