/*
 * Decides what good can be said of a driver. The facts and the remote settings become a ranked
 * list of conditions, each with the messages that may express it. A message is then chosen from
 * that list, or the earlier one is kept, and the same list later tells which condition a message
 * belongs to, and so its tint. Choosing is random among a condition's messages, so callers have to
 * store the result to keep it steady.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { logger } from '@/app/log/logger';
import type { configManager } from '@/config/remote/config-manager';
import type { DriverProfileRes } from '../../driver/profile/driver-profile-endpoints';
import { highlightTexts as texts } from './highlight-texts';

const WHITE = 'rgba(255, 255, 255, 0.24)';

/**
 * The start and end colours of the strip. The keys also define the condition types, so a new type
 * begins with an entry here.
 */
const tints = {
  FAVORITE: ['rgba(255, 98, 174, 0.24)', WHITE],
  WELL_RATED: ['rgba(98, 180, 242, 0.24)', WHITE],
  LOW_CANCELLATION: ['rgba(134, 210, 167, 0.24)', WHITE],
  NEARBY: ['rgba(229, 200, 108, 0.24)', WHITE],
  EXPERIENCED: ['rgba(148, 87, 245, 0.24)', WHITE],
  UPGRADE: ['rgba(98, 180, 242, 0.35)', 'rgba(200, 230, 255, 0.35)'],
  DRIVER_TAG: ['rgba(255, 159, 67, 0.24)', WHITE],
} as const;

export type DriverConditionType = keyof typeof tints;

export const getDriverHighlightTint = (type: DriverConditionType = 'FAVORITE') => tints[type];

export interface Condition {
  type: DriverConditionType;
  condition: boolean;
  /** Text keys. For a tag, the texts themselves, as configured. */
  messages: readonly string[];
}

export interface DriverFacts {
  profile?: Pick<DriverProfileRes, 'driverStats' | 'driverTags'>;
  isFavourite: boolean;
  isUpgrade: boolean;
  isNearby: boolean;
}

type HighlightConfig = ReturnType<typeof configManager.getDriverHighlightConfig>;

/** What can be said for a driver, the most telling first. Remote settings may lack any field. */
export function conditionsOf(facts: DriverFacts, config: HighlightConfig): Condition[] {
  // A setting that is missing makes its condition fail: with no rules nothing matches, and with no
  // tag highlights there are no messages.
  const {
    ratingRules = [],
    lowCancellationRate,
    experiencedDriverThreshold,
    driverTagHighlights = [],
  } = config;
  // Without a profile the driver gets the least flattering figures: no rating, no rides, and every
  // ride cancelled. Favourite, upgrade and nearby don't depend on these and can still hold.
  const { avgRating = 0, numTrips = 0, cancellationRate = 100 } = facts.profile?.driverStats ?? {};
  // Having the tag is enough; its value isn't looked at. An entry whose message isn't a string is
  // dropped, and several matching tags each add their message.
  const tagMessages = driverTagHighlights
    .map(fieldsOf)
    .flatMap(({ tag, message }) =>
      typeof message === 'string' && Object.hasOwn(fieldsOf(facts.profile?.driverTags), String(tag))
        ? message
        : [],
    );
  // The order is the ranking, since the first condition that holds wins. For cancellations, 5
  // becomes 0.05 and meets a maximum of 0.05, while 6 becomes 0.06 and does not. A missing maximum
  // counts as -1, which no rate can meet. The check for rides keeps a newcomer's rate of 0 from
  // being praised.
  return [
    { type: 'FAVORITE', condition: facts.isFavourite, messages: [texts.HighlightFavourite] },
    { type: 'UPGRADE', condition: facts.isUpgrade, messages: [texts.HighlightUpgrade] },
    { type: 'DRIVER_TAG', condition: tagMessages.length > 0, messages: tagMessages },
    {
      type: 'WELL_RATED',
      condition: ratingRules.some(
        ({ rating, minRideCount }) => avgRating >= rating && numTrips >= minRideCount,
      ),
      messages: [texts.HighlightWellRated, texts.HighlightRidersLike],
    },
    {
      type: 'LOW_CANCELLATION',
      // The profile tells a percentage, the setting a fraction.
      condition: numTrips > 0 && cancellationRate / 100 <= (lowCancellationRate?.maxRate ?? -1),
      messages: [texts.HighlightRarelyCancels, texts.HighlightReliable],
    },
    { type: 'NEARBY', condition: facts.isNearby, messages: [texts.HighlightNearby] },
    {
      type: 'EXPERIENCED',
      condition: numTrips >= (experiencedDriverThreshold ?? Number.POSITIVE_INFINITY),
      messages: [texts.HighlightExperienced],
    },
  ];
}

/** The condition that a message speaks of, as long as it holds. */
export const holdingConditionOf = (conditions: readonly Condition[], message: string | null) =>
  conditions.find(({ condition, messages }) => condition && message !== null && messages.includes(message));

export const logHighlight = (subjectId: string, text: string) =>
  logger.logInfo(`DriverHighlight:${subjectId} ${text}`, 'DriverHighlight');

/** The kept message while its condition holds, else any message of the first condition that does. */
export function chooseHighlight(subjectId: string, conditions: readonly Condition[], kept: string | null) {
  // Returning before the log and the random choice keeps the line from changing, and the log from
  // filling, when this is called again and again.
  if (holdingConditionOf(conditions, kept)) return kept;
  const log = (text: string) => logHighlight(subjectId, text);
  const holding = conditions.filter(({ condition }) => condition);
  log(`All conditions: ${JSON.stringify(conditions.map(({ type, condition }) => ({ type, condition })))}`);
  log(`Valid conditions: ${JSON.stringify(holding.map(({ type }) => type))}`);
  const [first] = holding;
  if (!first) {
    log('No valid conditions found');
    return null;
  }
  log(`Selected condition type: ${first.type}`);
  // The random number is below 1, so the index stays inside the list: with two messages, 0.3 gives
  // the first and 0.7 the second.
  const message = first.messages[Math.floor(Math.random() * first.messages.length)] ?? null;
  log(`Final selected message: ${message}`);
  return message;
}
