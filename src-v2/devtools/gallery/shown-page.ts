/**
 * Keeps the gallery's open page in a module variable outside React, and tells subscribers when it
 * is set. The page type is derived from the list of names, so a page is added in one place.
 */
export const galleryPages = [
  'texts',
  'colors',
  'screens',
  'buttons',
  'forms',
  'lists',
  'notices',
  'sheets',
  'icons',
  'vehicles',
  'pictures',
  'loading',
  'journeys',
  'timetables',
  'premium',
  'fares',
  'buses',
  'chat',
  'waiting',
  'safety',
  'greeting',
  'questions',
  'speed',
] as const;
export type GalleryPage = (typeof galleryPages)[number];

const listeners = new Set<() => void>();
let page: GalleryPage | undefined;

/** Which page of the gallery lies over the app, if any. */
export const shownPage = {
  get: () => page,
  show(next: GalleryPage | undefined) {
    // The page is set before the listeners run, so one that calls get() already sees the new
    // value.
    page = next;
    for (const listener of listeners) listener();
  },
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};
