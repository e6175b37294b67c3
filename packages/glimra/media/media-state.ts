import { useSyncExternalStore } from 'react';
import { textEntriesOf } from '../module/answers';
import { GlimraModule } from '../module/glimra-module';
import { onPersonChange } from '../module/person';

const viewed = new Set<string>();
const liked = new Set<string>();
const pollAnswers = new Map<string, string>();
const subscribers = new Set<() => void>();
let hydrated = false;

function notify() {
  for (const subscriber of subscribers) subscriber();
}

function subscribe(subscriber: () => void) {
  subscribers.add(subscriber);
  return () => void subscribers.delete(subscriber);
}

/** A post must not break because its statistics do. */
function ignoringFailure(work: () => void) {
  try {
    work();
  } catch {}
}

/** Calls the subscribers once, if the change has added anything. */
function adding(change: () => void) {
  const count = () => viewed.size + liked.size + pollAnswers.size;
  const before = count();
  change();
  if (count() > before) notify();
}

function addAnswer(mediaId: string, optionId: string) {
  if (!pollAnswers.has(mediaId)) pollAnswers.set(mediaId, optionId);
}

/** Takes over the module's record, once for each person. */
function hydrateMediaState() {
  if (hydrated) return;
  hydrated = true;
  ignoringFailure(() =>
    GlimraModule.getMediaState((viewedIds, likedIds) =>
      adding(() => {
        for (const id of viewedIds ?? []) viewed.add(id);
        for (const id of likedIds ?? []) liked.add(id);
      }),
    ),
  );
  ignoringFailure(() =>
    GlimraModule.getPollResponses(text =>
      ignoringFailure(() =>
        adding(() => {
          for (const [mediaId, optionId] of textEntriesOf(JSON.parse(text || '{}')))
            addAnswer(mediaId, optionId);
        }),
      ),
    ),
  );
}

// The next rider must neither see these likes nor find the polls closed.
onPersonChange(() => {
  viewed.clear();
  liked.clear();
  pollAnswers.clear();
  hydrated = false;
  notify();
  hydrateMediaState();
});
hydrateMediaState();

const isMediaViewed = (mediaId: string) => viewed.has(mediaId);
export const isMediaLiked = (mediaId: string) => liked.has(mediaId);
export const getPollResponse = (mediaId: string) => pollAnswers.get(mediaId);

/** @public No post shows that it was seen yet. */
export const useIsViewed = (mediaId: string) => useSyncExternalStore(subscribe, () => isMediaViewed(mediaId));
export const useIsLiked = (mediaId: string) => useSyncExternalStore(subscribe, () => isMediaLiked(mediaId));
export const usePollResponse = (mediaId: string) =>
  useSyncExternalStore(subscribe, () => getPollResponse(mediaId));

/** Every call is a view for the service, also of a post that was viewed before. */
export function viewMedia(mediaId: string) {
  adding(() => viewed.add(mediaId));
  ignoringFailure(() => GlimraModule.mediaView(mediaId));
}

export function likeMedia(mediaId: string) {
  if (liked.has(mediaId)) return;
  adding(() => liked.add(mediaId));
  ignoringFailure(() => GlimraModule.mediaLike(mediaId));
}

/** Only the first answer counts. `savePollResponse` tells the service. */
export const recordPollResponse = (mediaId: string, optionId: string) =>
  adding(() => addAnswer(mediaId, optionId));

export const savePollResponse = (mediaId: string, optionIds: string[]) =>
  GlimraModule.savePollResponse(mediaId, optionIds);

export const logMediaEvent = (name: string, properties: object) =>
  ignoringFailure(() => GlimraModule.logEvent('glimra_media', name, properties));
