/*
 * Works out which question the nearest scope should show now, and sends the reports about it. The
 * hook joins the fetched questions, the scope's state in the slice and the ticking clock, and
 * derives the visible question from them at each render. Reports go through `respond`, which
 * closes the question in the slice before it posts, so the next one doesn't wait for the network.
 */
import { use } from 'react';
import { shallowEqual } from 'react-redux';
import { logger } from '@/app/log/logger';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { buildResponse } from './answer-question';
import {
  clockOffsetMs,
  drawsIn,
  type Placement,
  pickVisibleQuestion,
  questionsForScreen,
  type VisibleQuestion,
} from './choose-question';
import { FeedbackScopeContext } from './feedback-scope';
import {
  type FeedbackResponse,
  questionApi,
  useBookingBookingIdFeedbackQuestionsGetQuery,
} from './question-endpoints';
import {
  type Acknowledgement,
  questionActions,
  selectFeedbackClockMs,
  selectFeedbackUiState,
} from './questions-slice';

/**
 * Used as the age in seconds after which a newly mounted query reads again, and as the least age
 * of the data for a refetch when the app becomes active.
 */
export const REFETCH_MIN_GAP_SECONDS = 30;

const useFeedbackScope = () => use(FeedbackScopeContext);

interface Extras {
  followUp?: { questionKey: string };
  acknowledgement?: Acknowledgement;
}

/**
 * Reports a question once, and closes it unless it was only shown. By the time a lost answer
 * could come, the ride has moved on.
 */
function respond(
  bookingId: string,
  journeyKey: string,
  visible: VisibleQuestion,
  status: FeedbackResponse['status'],
  answer?: FeedbackResponse['answer'],
  extras?: Extras,
) {
  const { questionId, questionKey } = visible.question;
  // Reads the store directly, not the `ui` of the last render: a press and an expiry can come
  // before React renders again, and only the first may count.
  if (selectFeedbackUiState(store.getState(), journeyKey).closedIds.includes(questionId)) return;
  // SHOWN leaves the question open; the other statuses close it. Without `extras` the scope ends
  // up with neither a follow-up nor thanks.
  if (status !== 'SHOWN')
    dispatch(questionActions.closeFeedbackQuestion({ journeyKey, questionId, ...extras }));
  const body = { responses: [buildResponse(visible, status, answer)] };
  // With `track: false` no record of the mutation is kept in the store. `unwrap` turns a failed
  // request into a rejection, which is only logged: the question stays closed.
  dispatch(questionApi.endpoints.bookingBookingIdFeedbackPost.initiate({ bookingId, body }, { track: false }))
    .unwrap()
    .catch(error =>
      logger.logErrorWithPayload('Submitting feedback failed', 'Feedback', {
        status,
        questionKey,
        error: JSON.stringify(error),
      }),
    );
}

/** The questions of the nearest host's scope, and the one that is to be shown now. */
export function useFeedbackSource() {
  // The defaults let the hook run outside a host: with empty ids `enabled` is false, the query is
  // skipped and nothing is visible.
  const { bookingId = '', scopeKey = '', refetchKey, screen = '', slots = [] } = useFeedbackScope() ?? {};
  const enabled = !!bookingId && !!scopeKey;
  // `currentData` is undefined while the questions of new arguments load, whereas `data` would
  // still hold those of the previous ride.
  const {
    currentData,
    fulfilledTimeStamp: fetchedAtMs,
    refetch,
  } = useBookingBookingIdFeedbackQuestionsGetQuery(
    { bookingId, scopeKey },
    { skip: !enabled, refetchOnMountOrArgChange: REFETCH_MIN_GAP_SECONDS },
  );
  // The selector builds a new object each time; without `shallowEqual` each change in the store
  // would render again.
  const ui = useAppSelector(state => selectFeedbackUiState(state, scopeKey), shallowEqual);
  // The clock ticks whenever a question falls due, so rendering needn't read the time.
  const nowMs = Math.max(useAppSelector(selectFeedbackClockMs), fetchedAtMs ?? 0);
  const data = enabled && currentData ? questionsForScreen(currentData, screen) : undefined;
  const offsetMs = clockOffsetMs(data?.serverTime, fetchedAtMs);
  return {
    journeyKey: scopeKey,
    refetchKey,
    enabled,
    refetch,
    fetchedAtMs,
    data,
    ui,
    nowMs,
    offsetMs,
    visible: enabled ? pickVisibleQuestion(data, ui, nowMs, offsetMs) : null,
    isDrawnIn: (slot: Placement, placement: Placement) => enabled && drawsIn(slot, placement, slots),
    send: (
      visible: VisibleQuestion,
      status: FeedbackResponse['status'],
      answer?: FeedbackResponse['answer'],
      extras?: Extras,
    ) => respond(bookingId, scopeKey, visible, status, answer, extras),
  };
}
export type FeedbackSource = ReturnType<typeof useFeedbackSource>;
