/*
 * Keeps the state behind the feedback cards, stored by scope: the active question, the draft
 * answer, a follow-up and the thanks, along with the ids of closed questions. Closing a question
 * replaces the whole shown entry of its scope, so the draft and the active question go with it.
 * `closedIds` is the one field registered as saved; the clock is a single value shared by all
 * scopes.
 */
import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';
import type { Draft } from './answer-question';
import type { Placement, Progress, VisibleQuestion } from './choose-question';

const KEPT_SCOPES = 10;

export interface Acknowledgement {
  text: string;
  iconUrl?: string;
  placement: Placement;
}

interface Shown extends Omit<Progress, 'closedIds'> {
  acknowledgement?: Acknowledgement;
  /** Of the active question. */
  draft?: Draft;
}

/** The keys of `shown` and `closedIds` are the `journeyKey` of a scope. */
const initialState = {
  clockMs: 0,
  shown: {} as Record<string, Shown>,
  closedIds: {} as Record<string, string[]>,
};

type InScope<Payload = object> = PayloadAction<Payload & { journeyKey: string }>;

const slice = createSlice({
  name: 'feedbackQuestions',
  initialState,
  reducers: {
    feedbackClockTick(state, { payload }: PayloadAction<number>) {
      state.clockMs = payload;
    },
    // Spreading the old entry keeps the scope's draft and follow-up. For a new scope it spreads
    // undefined, which adds nothing.
    markFeedbackShown({ shown }, { payload: { journeyKey, active } }: InScope<{ active: VisibleQuestion }>) {
      shown[journeyKey] = { ...shown[journeyKey], active };
    },
    // The keys are copied, so the state holds its own array and not the one that was passed in.
    setFeedbackDraft({ shown }, { payload: { journeyKey, draft } }: InScope<{ draft: Draft }>) {
      shown[journeyKey] = {
        ...shown[journeyKey],
        draft: { ...draft, selectedKeys: [...draft.selectedKeys] },
      };
    },
    closeFeedbackQuestion(
      { shown, closedIds },
      { payload }: InScope<{ questionId: string } & Pick<Shown, 'followUp' | 'acknowledgement'>>,
    ) {
      const { journeyKey, questionId, followUp, acknowledgement } = payload;
      // Drops `active` and `draft` by leaving them out, so the next question of the scope starts
      // with a blank answer.
      shown[journeyKey] = { followUp, acknowledgement };
      closedIds[journeyKey] = [...(closedIds[journeyKey] ?? []), questionId];
      // `Object.keys` gives text keys in the order they were added, so with 11 scopes this deletes
      // the first one. With ten or fewer the slice is empty.
      for (const old of Object.keys(closedIds).slice(0, -KEPT_SCOPES)) delete closedIds[old];
    },
    // Does nothing for a scope without an entry or whose thanks are already gone, so the timer and
    // a press may both dispatch it.
    clearFeedbackAcknowledgement({ shown }, { payload: { journeyKey } }: InScope) {
      delete shown[journeyKey]?.acknowledgement;
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof slice> {}
}
addSlice(slice, { saved: { version: 1, fields: ['closedIds'] } });

export const questionActions = slice.actions;

/**
 * One shared array: a fresh `[]` at each call would make a shallow comparison see a change each
 * time.
 */
const NONE: readonly string[] = [];

export const selectFeedbackClockMs = (state: AppState) => slice.selectSlice(state).clockMs;

/** A new object at each call: compare it shallowly. */
export function selectFeedbackUiState(state: AppState, scopeKey = ''): Shown & Progress {
  const { shown, closedIds } = slice.selectSlice(state);
  return { ...shown[scopeKey], closedIds: closedIds[scopeKey] ?? NONE };
}
