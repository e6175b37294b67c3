/*
 * Defines the wire format of the feedback questions and answers and adds the two requests that
 * carry them to the shared api. The decoders come first and the types are derived from them, so
 * the two can't drift apart. A response with questions is filtered before it is decoded as a
 * whole, while the reply to a submit is decoded directly.
 */
import { isObject, type Value } from '@/api/codec/decoder';
import { each, goodOnes } from '@/api/codec/lists';
import { optional, record } from '@/api/codec/record';
import { anyJson, boolean, int, number, text } from '@/api/codec/scalars';
import { type ApiEnum, apiEnums } from '@/api/enums/api-enums';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

const decodeFeedbackOptionItem = record({
  iconUrl: optional(text),
  /** Choosing it clears every other choice. */
  isExclusive: boolean,
  key: text,
  label: text,
  /** The `questionKey` of its follow-up. */
  nextQuestionKey: optional(text),
  requiresText: boolean,
});

/**
 * Every limit is optional, so code that reads one needs its own fallback, as the stars card has
 * with DEFAULT_RANGE.
 */
const decodeFeedbackInputConfigRes = record({
  maxDurationSec: optional(int),
  maxFiles: optional(int),
  maxLabel: optional(text),
  maxLength: optional(int),
  maxSelections: optional(int),
  maxValue: optional(number),
  minLabel: optional(text),
  minLength: optional(int),
  minSelections: optional(int),
  minValue: optional(number),
  placeholder: optional(text),
  step: optional(number),
});
export type FeedbackInputConfigRes = Value<typeof decodeFeedbackInputConfigRes>;

/**
 * Used twice: to filter the questions and then to decode the ones that are left. A field made
 * stricter here therefore makes a question disappear quietly instead of failing the response.
 */
const decodeFeedbackQuestionItem = record({
  acknowledgement: optional(text),
  autoDismissAfterSeconds: optional(int),
  description: optional(text),
  iconUrl: optional(text),
  inputConfig: optional(decodeFeedbackInputConfigRes),
  isSkippable: boolean,
  options: optional(goodOnes(decodeFeedbackOptionItem)),
  questionId: text,
  questionKey: text,
  questionType: apiEnums.RideFeedbackQuestionType.decodeRideFeedbackQuestionType,
  /** By the backend's clock. */
  showAt: text,
  title: text,
  uiConfig: optional(anyJson),
});
export type FeedbackQuestionItem = Value<typeof decodeFeedbackQuestionItem>;

const decodeRideFeedbackQuestionsRes = record({
  followUpQuestions: each(decodeFeedbackQuestionItem),
  questions: each(decodeFeedbackQuestionItem),
  serverTime: text,
});
export type RideFeedbackQuestionsRes = Value<typeof decodeRideFeedbackQuestionsRes>;

/**
 * Acceptance is reported for each question, so a request that succeeds can still hold a refused
 * answer.
 */
const decodeFeedbackSubmitResult = record({ accepted: boolean, errorCode: optional(text), questionId: text });
const decodeSubmitRideFeedbackRes = record({ results: each(decodeFeedbackSubmitResult) });
type SubmitRideFeedbackRes = Value<typeof decodeSubmitRideFeedbackRes>;

export interface FeedbackResponse {
  questionId: string;
  questionKey: string;
  placement: string;
  status: ApiEnum<'RideFeedbackResponseStatus'>;
  /**
   * Optional as a whole, so a response can carry a status alone.
   */
  answer?: { selectedOptionKeys?: readonly string[]; rating?: number; number?: number; text?: string };
}

/** Leaves out questions of a kind that this release doesn't know, so that the others can still be read. */
function dropUndecodableQuestions(json: unknown) {
  // Anything but an object is passed on unchanged, which leaves it to the decoder to report the
  // failure.
  if (!isObject(json)) return json;
  // Of three questions with one of an unknown type, two remain. A value that isn't an array is
  // left as it is, so a malformed list isn't mistaken for an empty one.
  const decodable = (given: unknown) =>
    Array.isArray(given) ? given.filter(question => decodeFeedbackQuestionItem(question).ok) : given;
  // Both lists are filtered, since a follow-up can be of an unknown type too. The other fields are
  // kept.
  return {
    ...json,
    questions: decodable(json.questions),
    followUpQuestions: decodable(json.followUpQuestions),
  };
}

export const questionApi = api.injectEndpoints({
  endpoints: build => ({
    /** `scopeKey` isn't sent. It only gives each scope a cached answer of its own. */
    bookingBookingIdFeedbackQuestionsGet: build.query<
      RideFeedbackQuestionsRes,
      { bookingId: string; scopeKey?: string }
    >({
      query: ({ bookingId }) => url`/booking/${bookingId}/feedback/questions?`,
      // The filter has to run first, or one unknown question would reach the decoder of the whole
      // response.
      transformResponse: body => answer(decodeRideFeedbackQuestionsRes)(dropUndecodableQuestions(body)),
    }),

    bookingBookingIdFeedbackPost: build.mutation<
      SubmitRideFeedbackRes,
      { bookingId: string; body: { responses: FeedbackResponse[] } }
    >({
      // The body holds a list, so one request can send several responses. The endpoint names no
      // tags to invalidate, so it doesn't by itself cause the questions to be read again.
      query: ({ bookingId, body }) => ({ url: url`/booking/${bookingId}/feedback?`, method: 'POST', body }),
      transformResponse: answer(decodeSubmitRideFeedbackRes),
    }),
  }),
});

/**
 * Only the query's hook is exported by name; the mutation is reached through questionApi.
 */
export const { useBookingBookingIdFeedbackQuestionsGetQuery } = questionApi;
