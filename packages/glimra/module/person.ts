import { callService, type GlimraKey, getHost, isInitialized } from './service';

/** What the device remembers of the person who is signed in. */
interface PersonRecord {
  id: string;
  viewed: string[];
  liked: string[];
  /** The chosen option's id, by the poll's id. */
  answers: Record<string, string>;
  closedPopups: string[];
}

const NOBODY: PersonRecord = { id: '', viewed: [], liked: [], answers: {}, closedPopups: [] };
const PERSONAL_KEYS: GlimraKey[] = ['glimra_person', 'glimra_outbox', 'glimra_posts', 'glimra_banners'];

let personId: string | undefined;
const listeners = new Set<() => void>();

export const getPersonId = () => personId;

/** Calls the listener after each sign-in and logout. */
export const onPersonChange = (listener: () => void) => void listeners.add(listener);

export const getPersonRecord = () => (personId ? getHost().storage.get('glimra_person', NOBODY) : NOBODY);

export function updatePersonRecord(change: (record: PersonRecord) => Partial<PersonRecord>) {
  if (!personId) return;
  const record = getPersonRecord();
  getHost().storage.set('glimra_person', { ...record, ...change(record), id: personId });
}

function changePerson(id: string | undefined) {
  if (id === personId) return;
  personId = id;
  for (const listener of listeners) listener();
}

/** Forgets who is signed in, but not what is stored: that is for the same person's next start. */
export const suspendPerson = () => changePerson(undefined);

/** The outbox keeps what the service has to learn even so, such as that the person wants no more messages. */
function forgetStored() {
  const { storage } = getHost();
  const acts = storage.get<{ outlivesLogout?: boolean }[]>('glimra_outbox', []);
  const kept = acts.filter(act => act?.outlivesLogout);
  for (const key of PERSONAL_KEYS) storage.remove(key);
  if (kept.length > 0) storage.set('glimra_outbox', kept);
}

export function signIn(id: string) {
  if (!id || !isInitialized()) return;
  const { storage } = getHost();
  if (storage.get('glimra_person', NOBODY).id !== id) {
    forgetStored();
    storage.set('glimra_person', { ...NOBODY, id });
  }
  changePerson(id);
}

export function signOut() {
  if (!personId) return;
  forgetStored();
  changePerson(undefined);
}

/** Reads from the service for the person who is signed in. An answer that outlasts that person is refused. */
export async function readForPerson(path: string): Promise<string> {
  const askedBy = personId;
  if (!askedBy) throw new Error('Glimra knows no person');
  const text = await callService({ personId: askedBy, method: 'GET', path });
  if (askedBy !== personId) throw new Error('The person has changed');
  return text;
}
