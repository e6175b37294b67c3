/*
 * Offers the app one object for the content service and joins the person's record, the outbox,
 * pop-ups, banners and translations behind it. Views, likes and poll answers are written to the
 * record first and then queued with `send`, so they count on the device before the service has
 * them. Reading them back answers from that record, and again once the service's news is merged.
 * `initializeGlimra` and then `setPersonId` must come before any act, since `send` drops acts
 * without a service or a person.
 */
import { getTranslations } from '../translations';
import { fieldsOf, textEntriesOf, textsOf } from './answers';
import { OUTLIVES_LOGOUT, restartOutbox, STATISTIC, send, sendOutbox, waitingActs } from './outbox';
import { getPersonRecord, readForPerson, signIn, signOut, suspendPerson, updatePersonRecord } from './person';
import {
  fetchPopup,
  hidePopup,
  markPopupViewed,
  type Popup,
  type PopupMetadata,
  refreshPopup,
  showPopup,
} from './popup';
import { readOrRecall } from './read-or-recall';
import { type GlimraHost, getGlimraBaseUrl, setService } from './service';
import { type FormatOptions, fillPlaceholders, formatTypedArg, type TypedArg } from './typed-args';

/** The error is null on success. */
type Callback<Value = void> = (error: string | null, value?: Value) => void;

/**
 * The failure handler is the second argument of `then`, not a later `catch`: a callback that
 * throws on success is not called again with its own error.
 */
const answerWith = <Value>(callback: Callback<Value>, work: Promise<Value>) =>
  void work.then(
    value => callback(null, value),
    (error: Error) => callback(error.message),
  );

const ignore = () => undefined;
/**
 * Keeps the order and drops repetitions: a, b with b, c gives a, b, c.
 */
const union = (ids: string[], more: string[]) => [...new Set([...ids, ...more])];
const mediaPath = (mediaId: string, act: string) => `media/${encodeURIComponent(mediaId)}/${act}`;

const CHANNELS = 'person/channels';
const DEVICE = 'person/device';
/**
 * By language, then by key. A new download replaces the whole map of its language.
 */
const downloadedTexts = new Map<string, Map<string, string>>();
let stopWatchingConnection: () => void = ignore;

/** Choices that still wait in the outbox are newer than the service's. */
async function readChannels() {
  const waiting = () => waitingActs().flatMap(({ path, body }) => (path === CHANNELS ? [body] : []));
  // Taken before the request as well as after it: an act may be delivered and leave the outbox
  // meanwhile, though the answer was made without it.
  const before = waiting();
  const text = await readForPerson(CHANNELS);
  // Oldest first, so that `Object.assign` lets the latest choice win. An act that waits throughout
  // is listed twice, which changes nothing.
  const newer = [...before, ...waiting()];
  return newer.length > 0 ? JSON.stringify(Object.assign(fieldsOf(JSON.parse(text)), ...newer)) : text;
}

/**
 * Answers from the device at once, and again once the service has said what the person did on other devices.
 */
function answerTwice(answer: () => void, path: string, merge: (news: unknown) => void) {
  // If the request or the merge fails, `ignore` swallows it and this first answer stands.
  answer();
  readForPerson(path)
    .then(text => merge(JSON.parse(text)))
    .then(answer, ignore);
}

/**
 * The package's side of the content service: one record of the person, and one outbox for all that they do.
 */
export const GlimraModule = {
  initializeGlimra(url: string, apiKey: string, host: GlimraHost) {
    suspendPerson();
    // A round of sending that still awaits its call finds a new generation and stops without
    // touching the outbox.
    restartOutbox();
    setService(url, apiKey, host);
    // Without this, each further start would add another listener for the connection.
    stopWatchingConnection();
    stopWatchingConnection = host.onConnected(sendOutbox);
  },
  setPersonId(personId: string) {
    signIn(personId);
    void sendOutbox();
  },
  glimraLogout() {
    hidePopup();
    // The next person at this device must not get the messages of this one.
    send('PUT', DEVICE, { token: '' }, OUTLIVES_LOGOUT);
    // Clears `isSending` and any pause, so that the `sendOutbox` below starts at once.
    restartOutbox();
    // Has to follow the `send` above, which marks the act with the person signed in and would drop
    // it without one.
    signOut();
    void sendOutbox();
  },

  setDeviceToken: (token: string) => send('PUT', DEVICE, { token }),
  setTags: (tags: Record<string, string>) => send('PUT', 'person/tags', { tags }),
  setLocation: (lat: number, lon: number, city: string | null) =>
    send('PUT', 'person/location', { lat, lon, city }, STATISTIC),
  // As statistics, events are the first to give way when the outbox is over its capacity.
  logEvent: (category: string, name: string, properties: object) =>
    send('POST', 'events', { category, name, properties }, STATISTIC),
  setChannelOptIns: (optIns: object) => send('PUT', CHANNELS, optIns, OUTLIVES_LOGOUT),
  fetchChannelOptIns: (callback: Callback<string>) => answerWith(callback, readChannels()),

  mediaView(mediaId: string) {
    updatePersonRecord(({ viewed }) => ({ viewed: union(viewed, [mediaId]) }));
    // Sent for every view, although the record holds the id once.
    send('POST', mediaPath(mediaId, 'view'), {}, STATISTIC);
  },
  mediaLike(mediaId: string) {
    updatePersonRecord(({ liked }) => ({ liked: union(liked, [mediaId]) }));
    send('PUT', mediaPath(mediaId, 'like'));
  },
  savePollResponse(mediaId: string, optionIds: string[]) {
    // The record keeps just the first option, while the service gets the whole list.
    const [chosen] = optionIds;
    // The first answer stands, and a second is neither stored nor sent. `Object.hasOwn` ignores
    // inherited names, so an id like 'constructor' doesn't pass for answered.
    if (!chosen || Object.hasOwn(getPersonRecord().answers, mediaId)) return;
    updatePersonRecord(({ answers }) => ({ answers: { ...answers, [mediaId]: chosen } }));
    send('PUT', mediaPath(mediaId, 'answer'), { optionIds });
  },
  getMediaState: (callback: (viewed: string[] | null, liked: string[] | null) => void) =>
    answerTwice(
      () => callback(getPersonRecord().viewed, getPersonRecord().liked),
      'person/media',
      news =>
        updatePersonRecord(({ viewed, liked }) => ({
          viewed: union(viewed, textsOf(fieldsOf(news).viewed)),
          liked: union(liked, textsOf(fieldsOf(news).liked)),
        })),
    ),
  // Here the device's answers are spread last and win: if the service says a and the record b for
  // one poll, b stays.
  getPollResponses: (callback: (answers?: string) => void) =>
    answerTwice(
      () => callback(JSON.stringify(getPersonRecord().answers)),
      'person/answers',
      news =>
        updatePersonRecord(({ answers }) => ({
          answers: { ...Object.fromEntries(textEntriesOf(news)), ...answers },
        })),
    ),

  getBanners: (screen: string, onSuccess: (banners: unknown[]) => void, onError: (error: string) => void) =>
    void readOrRecall('glimra_banners', `banners?screen=${encodeURIComponent(screen)}`).then(
      onSuccess,
      (error: Error) => onError(error.message),
    ),
  getAudioMessages: (language: string, callback: Callback<string>) =>
    answerWith(callback, readForPerson(`audio-messages?language=${encodeURIComponent(language)}`)),

  getInAppPopup: (screen: string, callback: Callback<Popup | undefined>) =>
    answerWith(callback, fetchPopup(screen)),
  // Called inside `then`, so that even an error thrown at once reaches the callback.
  markInAppPopupViewed: (popupId: string, callback: Callback) =>
    answerWith(callback, Promise.resolve(popupId).then(markPopupViewed)),
  showInAppPopup: (screen: string, metadata: PopupMetadata, callback: Callback) =>
    answerWith(callback, showPopup(screen, metadata)),
  hideInAppPopup: hidePopup,
  /** Acts as if a push had announced a new pop-up. */
  simulateOverlayPush: () => void refreshPopup().catch(ignore),

  downloadTranslations(language: string, onDone: Callback) {
    if (!getGlimraBaseUrl()) return onDone('Glimra knows no service');
    // Empty texts are left out, which lets `getTranslation` fall back for them.
    const keep = ({ data }: { data: unknown }) =>
      void downloadedTexts.set(language, new Map(textEntriesOf(data)));
    answerWith(onDone, getTranslations(language).then(keep));
  },
  getTranslation(
    language: string,
    key: string,
    args: (TypedArg | undefined)[],
    options: FormatOptions,
    fallback: string | null,
    fallbackLanguage: string | null,
  ) {
    const textIn = (name: string | null) => downloadedTexts.get(name ?? '')?.get(key);
    // Tries the language, the fallback language, the given fallback and at last the key itself, so
    // there is always a text to fill.
    const text = textIn(language) ?? textIn(fallbackLanguage) ?? fallback ?? key;
    return fillPlaceholders(
      text,
      args.map(arg => formatTypedArg(arg, options)),
    );
  },
  formatArg: formatTypedArg,
};
