/*
 * Keeps in the store which language's texts are in use and, per language, the validators of the
 * content service's last answer. The loading code sets them through the exported actions and reads
 * the validators back for its next request. The texts themselves are held outside this state.
 */
import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { addSlice } from '@/app/store/store';

interface GlimraState {
  /** The language whose texts are in use. */
  currentLanguage: string;
  /** What the content service said of each language's last answer, to be asked only for changes. */
  eTagByLanguage: Record<string, string>;
  lastModifiedByLanguage: Record<string, string>;
}

const defaults: GlimraState = { currentLanguage: '', eTagByLanguage: {}, lastModifiedByLanguage: {} };

const glimraSlice = createSlice({
  name: 'glimra',
  initialState: defaults,
  reducers: {
    setCurrentLanguage(state, { payload }: PayloadAction<string>) {
      state.currentLanguage = payload;
    },
    setETag(state, { payload }: PayloadAction<{ language: string; eTag: string }>) {
      state.eTagByLanguage[payload.language] = payload.eTag;
    },
    setLastModifiedSince(state, { payload }: PayloadAction<{ language: string; lastModified: string }>) {
      state.lastModifiedByLanguage[payload.language] = payload.lastModified;
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof glimraSlice> {}
}
// The validators are saved because they belong to translation files that are kept as well;
// `currentLanguage` is set anew whenever texts are taken into use.
addSlice(glimraSlice, {
  saved: { version: 1, fields: ['eTagByLanguage', 'lastModifiedByLanguage'] },
  keptByLogout: 'all',
});

export const { setCurrentLanguage, setETag, setLastModifiedSince } = glimraSlice.actions;
