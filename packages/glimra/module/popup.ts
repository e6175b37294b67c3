/*
 * Fetches a screen's pop-up and holds the one on display in module state that views subscribe to.
 * `showPopup` notes the request, waits for the answer and sets `shown`, which `setShown` announces
 * to the listeners. Hiding withdraws the request; marking as viewed leaves it standing, but
 * records the id, so that a refresh no longer finds that pop-up.
 */
import { fieldsOf, textOf } from './answers';
import { send } from './outbox';
import { getPersonRecord, readForPerson, updatePersonRecord } from './person';

export interface Popup {
  id: string;
  title: string;
  text?: string;
  imageUrl?: string;
  buttonText?: string;
  link?: string;
}

export interface PopupMetadata {
  buttonBackgroundColor?: string;
  buttonTextColor?: string;
}

/** The screen that wants its pop-up now. */
let request: { screen: string; metadata: PopupMetadata } | undefined;
let shown: { popup: Popup; metadata: PopupMetadata } | undefined;
const listeners = new Set<() => void>();

export const getShownPopup = () => shown;

export function onShownPopupChange(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

function setShown(next: typeof shown) {
  shown = next;
  for (const listener of listeners) listener();
}

/** The screen's pop-up, unless the person has closed it already. */
export async function fetchPopup(screen: string): Promise<Popup | undefined> {
  const answer = fieldsOf(JSON.parse(await readForPerson(`popup?screen=${encodeURIComponent(screen)}`)));
  const popup = fieldsOf(answer.popup);
  const [id, title] = [textOf(popup.id), textOf(popup.title)];
  // An answer that lacks an id or a title counts as no pop-up, just like one that the person has
  // closed.
  if (!id || !title || getPersonRecord().closedPopups.includes(id)) return undefined;
  return {
    id,
    title,
    text: textOf(popup.text),
    imageUrl: textOf(popup.imageUrl),
    buttonText: textOf(popup.buttonText),
    link: textOf(popup.link),
  };
}

export async function showPopup(screen: string, metadata: PopupMetadata) {
  // A new object for each call, so that identity tells apart even two calls for one screen. If
  // `hidePopup` or a newer call comes during the fetch, `request` is no longer `own` and the late
  // answer isn't shown.
  const own = { screen, metadata };
  request = own;
  const popup = await fetchPopup(screen);
  if (!popup) throw new Error(`There is no pop-up for "${screen}"`);
  if (request !== own) throw new Error('The pop-up is no longer wanted');
  setShown({ popup, metadata });
}

/** Asks anew for the pop-up of the screen that wants one. */
export async function refreshPopup() {
  if (request) await showPopup(request.screen, request.metadata);
}

export function hidePopup() {
  request = undefined;
  if (shown) setShown(undefined);
}

export function markPopupViewed(id: string) {
  updatePersonRecord(({ closedPopups }) => ({ closedPopups: [...closedPopups, id] }));
  send('PUT', `popup/${encodeURIComponent(id)}/viewed`);
  if (shown?.popup.id === id) setShown(undefined);
}
