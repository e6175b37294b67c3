import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';

/** One ad. Further fields that the server sends are kept. */
export interface AdItem {
  /** The lowest is shown. */
  priority?: number;
  campaign_id?: string;
  campaign_item_id?: string;
  source?: string;
  asset_url?: string;
  redirect_url?: string;
  [field: string]: unknown;
}

export interface AdPlacement {
  placement_code: string;
  items?: readonly AdItem[] | null;
}

interface AdConfigState {
  placements: Record<string, readonly AdItem[]>;
  isLoaded: boolean;
  lastFetchTime: number | null;
}

const initialState: AdConfigState = { placements: {}, isLoaded: false, lastFetchTime: null };

const rank = ({ priority }: AdItem) => priority ?? Number.POSITIVE_INFINITY;
const byPriority = (a: AdItem, b: AdItem) => (rank(a) === rank(b) ? 0 : rank(a) - rank(b));

/** The ads that the server has for this rider, by the place that shows them. */
const adConfigSlice = createSlice({
  name: 'adConfig',
  initialState,
  reducers: {
    setAdConfig: {
      prepare: (placements: readonly AdPlacement[]) => ({ payload: placements, meta: { at: Date.now() } }),
      reducer: (_, { payload, meta }: PayloadAction<readonly AdPlacement[], string, { at: number }>) => ({
        placements: Object.fromEntries(
          payload.map(({ placement_code, items }) => [placement_code, [...(items ?? [])].sort(byPriority)]),
        ),
        isLoaded: true,
        lastFetchTime: meta.at,
      }),
    },
    clearAdConfig: () => initialState,
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof adConfigSlice> {}
}
// The next start makes room for the saved ads while it asks for new ones.
addSlice(adConfigSlice, { saved: { version: 1, fields: ['placements', 'lastFetchTime'] } });

export const { setAdConfig } = adConfigSlice.actions;
/** @public Logging out clears the ads today. */
export const { clearAdConfig } = adConfigSlice.actions;

const none: readonly AdItem[] = [];
const selectAdsByPlacement = ({ adConfig }: AppState, code: string) =>
  Object.hasOwn(adConfig.placements, code) ? (adConfig.placements[code] ?? none) : none;
export const selectTopAdByPlacement = (state: AppState, code: string): AdItem | null =>
  selectAdsByPlacement(state, code)[0] ?? null;
export const selectIsAdConfigLoaded = ({ adConfig }: AppState) => adConfig.isLoaded;
/** @public Each screen reads its own placement today. */
export const selectAllAdPlacements = ({ adConfig }: AppState) => adConfig.placements;
export const selectLastFetchTime = ({ adConfig }: AppState) => adConfig.lastFetchTime;
