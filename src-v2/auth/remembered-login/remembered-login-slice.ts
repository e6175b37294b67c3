import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { ProfileRes } from '@/api/entities/rider/profile';
import { logOut } from '@/app/rider/auth-slice';
import { type AppState, addSlice } from '@/app/store/store';

export interface AvailableLogin {
  token: string;
  mobileNumber: string | null;
  profile: ProfileRes;
}

type RememberedLoginState =
  | ({ status: 'available' } & AvailableLogin)
  /** "unknown" until this start of the app has looked. */
  | { status: 'unknown' | 'none'; token: null; mobileNumber: null; profile: null };

const nothing = { token: null, mobileNumber: null, profile: null };
const none = (): RememberedLoginState => ({ status: 'none', ...nothing });

/** Whether somebody can come back without a code. Never saved: each start of the app looks anew. */
const rememberedLoginSlice = createSlice({
  name: 'rememberedLogin',
  initialState: (): RememberedLoginState => ({ status: 'unknown', ...nothing }),
  reducers: {
    rememberedLoginResolved: (_, { payload }: PayloadAction<AvailableLogin | null>) =>
      payload?.token ? { status: 'available', ...payload } : none(),
    rememberedLoginDiscarded: none,
  },
  extraReducers: builder => builder.addCase(logOut, none),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof rememberedLoginSlice> {}
}
// `logOut` empties this slice itself. If it were reset to 'unknown', the app would look for the sign-in that
// is just being deleted.
addSlice(rememberedLoginSlice, { keptByLogout: 'all' });

export const { rememberedLoginResolved, rememberedLoginDiscarded } = rememberedLoginSlice.actions;

export const selectRememberedLoginState = (state: AppState) => state.rememberedLogin;
export const selectRememberedLoginStatus = (state: AppState) => state.rememberedLogin.status;
