import { fieldsOf } from '@/api/codec/decoder';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { getJsonItem, setJsonItem } from '@/app/storage/storage';
import { getTicketStatus } from './ticket-status';

const KEY = 'cached_journeys';

type Form = readonly [tag: string, contents: string];
const IN_APP: Form = ['tag', 'contents'];
/** Lists that earlier versions left on the device have this form. */
const ON_DEVICE: Form = ['TAG', '_0'];

/** The journey with the unions of its legs in another form. */
function reshaped(journey: unknown, from: Form, to: Form) {
  const union = (value: unknown) => ({
    [to[0]]: fieldsOf(value)[from[0]],
    [to[1]]: fieldsOf(value)[from[1]] ?? {},
  });
  const { legs } = fieldsOf(journey);
  return {
    ...fieldsOf(journey),
    legs: (Array.isArray(legs) ? legs.map(fieldsOf) : []).map(leg => ({
      ...leg,
      legExtraInfo: union(leg.legExtraInfo),
      bookingStatus: union(leg.bookingStatus),
    })),
  };
}

function readAll() {
  const stored = getJsonItem<unknown>(KEY, []);
  return (Array.isArray(stored) ? stored : []).map(
    journey => reshaped(journey, ON_DEVICE, IN_APP) as JourneyInfoResp,
  );
}

const writeAll = (journeys: readonly JourneyInfoResp[]) =>
  setJsonItem(
    KEY,
    journeys.map(journey => reshaped(journey, IN_APP, ON_DEVICE)),
  );

/** The journeys whose tickets can be shown without a network, the oldest first. */
export const getCachedJourneyInfoFromMMKV = () =>
  readAll().filter(journey => journey.journeyStatus && getTicketStatus(journey) === 'live');

/** Adds a journey or puts it in the place of its older copy. Those that are no longer live go. */
export function addJourneyToMMKV(journey: JourneyInfoResp) {
  const live = getCachedJourneyInfoFromMMKV();
  const isSame = ({ journeyId }: JourneyInfoResp) => journeyId === journey.journeyId;
  writeAll(live.some(isSame) ? live.map(each => (isSame(each) ? journey : each)) : [...live, journey]);
}

export const removeJourneyFromMMKV = (id: string) =>
  writeAll(readAll().filter(({ journeyId }) => journeyId !== id));
