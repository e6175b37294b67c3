/*
 * Carries feedback between three shapes: the legs to ask about, the draft that a screen edits, and
 * the form that the backend takes. A draft can open from an earlier form, changes through the
 * reducer's actions, and becomes a form again together with the list of legs. The leg's order is
 * the key that ties thumbs to legs throughout. Where there are no thumbs, formOfStars skips the
 * draft and builds the form from a single star rating.
 */
import type { JourneyFeedBackForm } from '@/api/entities/transit/journey-feedback';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { mkDataForjourneySummary, mkDataTranscitLegRatingProp } from '../journey/journey-summary';
import { isLegCancelled, isRideSkipped } from '../legs/leg-status';
import { MODES, type TransitType } from '../modes/modes';

export interface JourneyItem {
  legOrder: number;
  transitMode: TransitType;
  /** Tells apart the legs of one mode. */
  count?: number;
}

/** Thumbs up or down by the leg's order. */
export type TravelModeRate = Partial<Record<number, boolean>>;

export interface FeedbackDraft {
  rating?: number;
  travelModeRate: TravelModeRate;
  comment: string;
  accordionState: boolean;
}

export type DraftAction =
  | { type: 'TOGGLE_RATING_STARS'; index: number }
  | { type: 'RATE_TRAVEL_MODE'; legOrder: number; isGoodExperience: boolean }
  | { type: 'ADDITIONAL_FEEDBACK'; feedBackString: string }
  | { type: 'ACCORDION_TOGGLE'; state: boolean };

export function changeDraft(draft: FeedbackDraft, action: DraftAction): FeedbackDraft {
  switch (action.type) {
    case 'TOGGLE_RATING_STARS':
      // A press on the chosen star takes one off: at 4, pressing 4 gives 3, and at 1, pressing 1
      // gives 0, which formOfDraft leaves out as no rating.
      return { ...draft, rating: action.index === draft.rating ? action.index - 1 : action.index };
    case 'RATE_TRAVEL_MODE':
      return {
        ...draft,
        travelModeRate: { ...draft.travelModeRate, [action.legOrder]: action.isGoodExperience },
      };
    case 'ADDITIONAL_FEEDBACK':
      return { ...draft, comment: action.feedBackString };
    case 'ACCORDION_TOGGLE':
      return { ...draft, accordionState: action.state };
  }
}

export const draftOf = (form: Partial<JourneyFeedBackForm> = {}): FeedbackDraft => ({
  rating: form.rating,
  travelModeRate: Object.fromEntries(
    (form.rateTravelMode ?? []).map(leg => [leg.legOrder, leg.isExperienceGood]),
  ),
  comment: form.additionalFeedBack ?? '',
  accordionState: true,
});

/**
 * The legs to ask about, in the order in which they were travelled. A mode that comes once needs no number.
 */
export function journeyItemsOf(legs: readonly LegInfo[]): JourneyItem[] {
  const { journeySummary } = mkDataForjourneySummary(
    legs.filter(leg => !isRideSkipped(leg) && !isLegCancelled(leg)),
  );
  const cabsAndBikes = journeySummary.filter(
    ({ transitMode }) => transitMode === 'taxi' || transitMode === 'bike',
  );
  // Joining the two lists puts cabs and bikes last, so the sort restores the travelled order, on
  // which the numbering below depends.
  const items = [...mkDataTranscitLegRatingProp(journeySummary), ...cabsAndBikes].sort(
    (a, b) => a.legOrder - b.legOrder,
  );
  return items.map(({ legOrder, transitMode }) => {
    const alike = items.filter(other => other.transitMode === transitMode);
    // Counts from 1 among the legs of the same mode: taxis at legs 1 and 4 get 1 and 2, while a
    // lone bike at leg 2 gets undefined.
    const count = alike.length > 1 ? alike.findIndex(other => other.legOrder === legOrder) + 1 : undefined;
    return { legOrder, transitMode, count };
  });
}

/** Holds only what the rider has answered. */
export const formOfDraft = (
  { rating, comment, travelModeRate }: FeedbackDraft,
  items: readonly JourneyItem[],
): JourneyFeedBackForm => ({
  additionalFeedBack: comment.trim() || undefined,
  rateTravelMode: items.flatMap(({ legOrder, transitMode }) => {
    // Compared with undefined and not by truth, since false is a thumbs down and must be sent. A
    // thumb for a leg outside items is dropped.
    const isExperienceGood = travelModeRate[legOrder];
    return isExperienceGood === undefined
      ? []
      : { isExperienceGood, legOrder, travelMode: MODES[transitMode].travelMode };
  }),
  rating: rating || undefined,
});

/**
 * The lowest rating that counts as good: 3 stars give true, 2 give false.
 */
const STARS_OF_A_GOOD_LEG = 3;

/** Where only the whole journey is rated, its stars count for every leg. */
export const formOfStars = (
  rating: number,
  comment: string,
  legs: readonly Pick<LegInfo, 'order' | 'travelMode'>[],
): JourneyFeedBackForm => ({
  additionalFeedBack: comment.trim() || undefined,
  rateTravelMode: legs.map(({ order, travelMode }) => ({
    isExperienceGood: rating >= STARS_OF_A_GOOD_LEG,
    legOrder: order,
    travelMode,
    rating,
  })),
  rating,
});
