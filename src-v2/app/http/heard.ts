import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { useSyncExternalStore } from 'react';
import { addSlice, dispatch, store } from '../store/store';
import { eachSecond, serverNow } from '../time/each-second';

/** What the backend tells of, or takes from the phone, with its id: "booking 17". */
type Subject = `${'booking' | 'car' | 'position' | 'search' | 'sos'} ${string}`;

/** Without an answer for so long, what was heard last may no longer be true. */
const NEWS_MS = 30_000;
/**
 * Polls answer each second or two. They are noted only so often, since each note
 * wakes whoever reads the store.
 */
const NOTED_EVERY_MS = 4000;
const SUBJECTS_KEPT = 40;

const heardSlice = createSlice({
  name: 'heard',
  /** When each subject was last heard of, by the server's clock. The latest one comes last. */
  initialState: { at: {} as Record<string, number> },
  reducers: {
    noted({ at }, { payload: subject }: PayloadAction<Subject>) {
      delete at[subject];
      for (const old of Object.keys(at).slice(0, -SUBJECTS_KEPT + 1)) delete at[old];
      at[subject] = serverNow();
    },
  },
});
declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof heardSlice> {}
}
addSlice(heardSlice, { saved: { version: 1, atOnce: [] } });

/** A clock that was put right may have noted a time that is yet to come. */
const isWithin = (ms: number, at: number | undefined) => at !== undefined && Math.abs(serverNow() - at) < ms;

/**
 * When the backend last told of something, to within seconds; also before a
 * restart. Nothing if that is unknown.
 */
export const heardAt = (subject: Subject): number | undefined => store.getState().heard.at[subject];

/**
 * To be called once an answer about the subject has been taken over, also when nothing has changed. A list
 * that names it, or a push, is no such answer: what the phone shows of it may still be old.
 */
export function hear(subject: Subject) {
  if (!isWithin(NOTED_EVERY_MS, heardAt(subject))) dispatch(heardSlice.actions.noted(subject));
}

/**
 * Whether what the phone knows of it may be said as the present truth, whatever the
 * phone believes of its connection.
 */
export const isNews = (subject: Subject, holdsForMs = NEWS_MS) => isWithin(holdsForMs, heardAt(subject));

function onNewsOrAge(listener: () => void) {
  const stops = [store.subscribe(listener), eachSecond(listener)];
  return () => stops.forEach(stop => void stop());
}

/** The same for a screen, which is drawn anew only when that changes. */
export const useIsNews = (subject: Subject, holdsForMs?: number) =>
  useSyncExternalStore(onNewsOrAge, () => isNews(subject, holdsForMs));
