/*
 * Keeps the rules for chosen badges in pure functions: toggling gives a new list and leaves the
 * old one alone, and the payload builder groups that list by question.
 */
import type { RateRideReq } from '@/app/endpoints/feedback';
import type { ChosenBadge } from '@/booking/ride-record';

/** The chosen answers by question, both in the order in which the rider chose them. */
export function buildFeedbackArray(chosen: readonly ChosenBadge[] = []) {
  // A Map keeps the order of insertion: q1/a, q2/b, q1/c becomes q1 with [a, c], then q2 with [b].
  const answers = new Map<string, string[]>();
  for (const { questionId, id } of chosen) {
    if (questionId && id) answers.set(questionId, [...(answers.get(questionId) ?? []), id]);
  }
  return [...answers].map(([questionId, answer]) => ({ questionId, answer }));
}

export const buildFeedbackSubmissionPayload = (
  rideId: string,
  rating: number,
  comment = '',
  chosen?: readonly ChosenBadge[],
) =>
  ({
    rideId,
    rating,
    feedbackDetails: comment,
    feedbackAnswers: buildFeedbackArray(chosen),
  }) satisfies Partial<RateRideReq>;

/**
 * Both ids count, since two questions may offer the same key. The label is ignored.
 */
const isSame = (a: ChosenBadge, b: ChosenBadge) => a.id === b.id && a.questionId === b.questionId;

export const isChosen = (chosen: readonly ChosenBadge[], badge: ChosenBadge) =>
  chosen.some(other => isSame(other, badge));

/** Chooses an answer, or takes the choice back. */
export const toggleBadge = (chosen: readonly ChosenBadge[], badge: ChosenBadge) =>
  isChosen(chosen, badge) ? chosen.filter(other => !isSame(other, badge)) : [...chosen, badge];
