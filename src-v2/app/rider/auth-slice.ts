import { createAction, createSlice, type WithSlice } from '@reduxjs/toolkit';
import { deleteItem, getStringItem } from '../storage/storage';
import { onAction } from '../store/device-writes';
import { fieldSetters } from '../store/field-setters';
import { type AppState, addSlice } from '../store/store';

interface AuthState {
  /**
   * Every call to the backend carries it, and the rider's records are kept under it. Null while signed out.
   */
  accessToken: string | null;
  sessionId: string | null;
  isLoading: boolean;
}

const signedOut: AuthState = { accessToken: null, sessionId: null, isLoading: false };

const authSlice = createSlice({
  name: 'auth',
  // The stored token is there before the first render, so a signed-in rider never sees onboarding.
  initialState: (): AuthState => ({ ...signedOut, accessToken: getStringItem('REGISTRATION_TOKEN') || null }),
  reducers: {
    ...fieldSetters<AuthState>()({
      setToken: 'accessToken',
      setSessionId: 'sessionId',
      setIsLoading: 'isLoading',
    }),
    logOut: () => signedOut,
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof authSlice> {}
}
// `logOut` resets it, together with the stored token.
addSlice(authSlice, { keptByLogout: 'all' });

export const { setToken, setSessionId, logOut } = authSlice.actions;
/** @public No sign-in sets it yet. */
export const { setIsLoading } = authSlice.actions;

/**
 * The backend no longer takes the rider's token. A logout follows, but what they
 * haven't sent yet waits for them.
 */
export const sessionEnded = createAction('auth/sessionEnded');

onAction(logOut, () => deleteItem('REGISTRATION_TOKEN'));

/** @public No screen needs more than the token yet. */
export const selectAuth = (state: AppState) => state.auth;
export const selectToken = (state: AppState) => state.auth.accessToken;
/** @public No screen reads it yet. */
export const selectIsLoading = (state: AppState) => state.auth.isLoading;
