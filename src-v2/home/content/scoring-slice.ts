import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';
import { type HomeModuleId, homeModuleIds } from './home-modules';

type ScoredComponent = HomeModuleId | 'LIVE_STATS';
type Numbers = Record<ScoredComponent, number>;

const zeros = () => Object.fromEntries([...homeModuleIds, 'LIVE_STATS'].map(id => [id, 0])) as Numbers;

/**
 * How often the rider has used a section of the home screen, and when that last changed (0 for never). Only
 * the footer counts so far, and nothing reads it.
 */
const scoringSlice = createSlice({
  name: 'scoring',
  initialState: { scores: zeros(), lastUpdated: zeros() },
  reducers: {
    setComponentScore(state, { payload }: PayloadAction<{ component: ScoredComponent; score: number }>) {
      state.scores[payload.component] = payload.score;
      state.lastUpdated[payload.component] = Date.now();
    },
    increaseScoreBy(state, { payload }: PayloadAction<{ component: ScoredComponent; increment: number }>) {
      state.scores[payload.component] += payload.increment;
      state.lastUpdated[payload.component] = Date.now();
    },
    resetComponentScores: () => ({ scores: zeros(), lastUpdated: zeros() }),
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof scoringSlice> {}
}
addSlice(scoringSlice);

export const { increaseScoreBy, resetComponentScores } = scoringSlice.actions;
/** @public Scores only grow today. */
export const { setComponentScore } = scoringSlice.actions;
/** @public No screen reads the scores. */
export const selectComponentScore = ({ scoring }: AppState, component: ScoredComponent) =>
  scoring.scores[component];
/** @public No screen reads the scores. */
export const selectAllComponentScores = ({ scoring }: AppState) => scoring.scores;
