/*
 * Stands in for the document store with both of its sides: the server's collections, and the app's
 * way to listen and add. Both share the stored collections and the set of listeners. A write
 * merges the documents into their collection and then wakes the listeners of that path, each of
 * which works out for itself what it hasn't reported yet.
 */
import { wait } from '@/app/async/wait';
import type { DocumentFields, DocumentStore } from '@/platform/document-store/document-store-types';
import { passNetwork } from '../network/network-switch';
import { mockSwitch } from '../panel-controls';
import { storedRecord } from '../stored-record';

const LATENCY_MS = 150;
const LOOK_FOR_NETWORK_MS = 500;

export const writeIsRefused = mockSwitch('chatWriteIsRefused', 'The next message is refused');
export const listeningFails = mockSwitch('chatListeningFails', 'Listening to a chat fails');

type Documents = Record<string, DocumentFields>;

const collections = storedRecord<Record<string, Documents>>('documents', {});
const listeners = new Set<{ path: string; catchUp(): void }>();

/** Like the real store, it doesn't fail without a connection: it waits for one. */
async function whenOnline(isWanted = () => true) {
  await wait(LATENCY_MS);
  while (
    isWanted() &&
    !(await passNetwork().then(
      () => true,
      () => false,
    ))
  )
    await wait(LOOK_FOR_NETWORK_MS);
}

/** The server's side of the document store. */
export const mockDocuments = {
  read: (path: string): Documents => collections.get()[path] ?? {},
  write(path: string, documents: Documents) {
    // Merges by id: new ids are added, a known id gets its document replaced, and the rest of the
    // collection stays.
    collections.update({ [path]: { ...mockDocuments.read(path), ...documents } });
    for (const listener of listeners) if (listener.path === path) listener.catchUp();
  },
  paths: () => Object.keys(collections.get()),
  listenedPaths: () => [...listeners].map(({ path }) => path),
};

/** The app's side. `onWritten` hears of each document that the app has written. */
export const mockDocumentStore = (
  onWritten: (path: string, record: DocumentFields) => void,
): DocumentStore => ({
  listen(path, onAdded, onError) {
    // Ids that this listener has passed on. A later change to a document with such an id isn't
    // reported.
    const reported = new Set<string>();
    const isListening = () => listeners.has(listener);
    async function catchUp() {
      await whenOnline(isListening);
      // The listener may have been removed during the wait, and must then hear nothing more.
      if (!isListening()) return;
      if (listeningFails.get()) {
        listeners.delete(listener);
        onError(new Error('Missing or insufficient permissions'));
        return;
      }
      // Nothing is awaited between reading and marking as reported, so two overlapping runs can't
      // report the same document twice.
      const added = Object.entries(mockDocuments.read(path)).filter(([id]) => !reported.has(id));
      for (const [id] of added) reported.add(id);
      if (added.length > 0) onAdded(Object.fromEntries(added));
    }
    const listener = { path, catchUp };
    listeners.add(listener);
    void catchUp();
    return () => void listeners.delete(listener);
  },
  async add(path, record, id) {
    await whenOnline();
    // Asked after the wait, so a message sent offline meets the switch as it stands once the
    // network is back.
    if (writeIsRefused.take()) throw new Error('Missing or insufficient permissions');
    mockDocuments.write(path, { [id]: record });
    onWritten(path, record);
  },
});
