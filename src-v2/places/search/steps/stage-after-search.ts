import type { LocationObject } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import type { SearchSlot } from '../inputs/use-search-inputs';
import { stopToFill } from './slot-to-fill';

/**
 * What the rider has just done: chosen a place from the list, gone on with all of them, or confirmed a pin.
 */
export type SearchStep = 'destination' | 'source' | 'continue' | 'pickup' | 'drop';

export interface SearchChoice {
  step: SearchStep;
  source: LocationObject | null;
  /** In the order of the ride; null stands for one that is still to be chosen. */
  stops: readonly (LocationObject | null)[];
  /** The trip leaves its city. */
  isIntercity?: boolean;
  /** A rental needs a pickup only. */
  isRental?: boolean;
  /** The pickup is settled already: by its pin, or since the rider came with a place that needs none. */
  isPickupSettled?: boolean;
  /** The pickup is an outdated position of the rider, who is far from it. */
  isPickupLeftBehind?: boolean;
  /** The rider looks for public transport, which needs no pickup. */
  isTransit?: boolean;
}

interface NextStage {
  stage: BottomSheetStage;
  /** Names the reason of the stage change. */
  src: string;
  /** The input that is filled next, when the rider has to go back to the search. */
  slot?: SearchSlot;
  /** The search ends on the journey screen. */
  opensJourney?: boolean;
}

const isServed = (place: LocationObject | null) => place?.serviceable === true;

/** Whether riders are only dropped at a place, never picked up. Then it is confirmed, not the pickup. */
export const hasOnlyDropGates = ({ specialLocation }: LocationObject) =>
  specialLocation?.gatesInfo.every(({ gateType }) => gateType === 'Drop') ?? false;

/** In a closed zone drivers come to gates only. */
export const isGateMissing = (pickup: LocationObject | null) =>
  pickup?.specialLocation?.locationType === 'Closed' && !pickup.gateInfo;

const backToStops = (src: string, { stops }: SearchChoice): NextStage => ({
  stage: BottomSheetStage.Search,
  src,
  slot: stopToFill(stops),
});
const backToPickup: NextStage = {
  stage: BottomSheetStage.Search,
  src: 'cpf_srcNotServiceable',
  slot: 'source',
};

function afterPlace({ step, source, stops, isIntercity, isPickupSettled }: SearchChoice): NextStage {
  if (isIntercity && (step === 'destination' || isPickupSettled)) {
    return { stage: BottomSheetStage.IntercitySearchDetails, src: 'lcmt_hdlcrdPress_source_intercity' };
  }
  if (isPickupSettled && isServed(source) && stops.every(isServed)) {
    return { stage: BottomSheetStage.ChooseRide, src: 'search_destination_selected' };
  }
  const src = step === 'continue' ? 'continueSearch' : 'lcmt_hdlcrdPress_destination';
  return { stage: BottomSheetStage.ConfirmPickup, src };
}

function afterPickup(choice: SearchChoice): NextStage {
  const { source, stops, isIntercity, isRental } = choice;
  const areStopsServed = stops.some(Boolean) && stops.every(stop => !stop || isServed(stop));
  if (source && !isServed(source)) return backToPickup;
  if (!source || !(areStopsServed || isRental)) return backToStops('cpf_no_serviceable_stops', choice);
  return isIntercity
    ? { stage: BottomSheetStage.IntercitySearchDetails, src: 'cpf_intercity' }
    : { stage: BottomSheetStage.ChooseRide, src: 'cpf_else' };
}

/**
 * Whether the pickup is confirmed after the destination. It isn't when the destination has only drop gates,
 * unless the pickup still needs a gate.
 */
const isPickupDue = ({ source, stops, isPickupSettled }: SearchChoice) =>
  !isPickupSettled && (isGateMissing(source) || !stops.some(stop => stop && hasOnlyDropGates(stop)));

function afterDrop(choice: SearchChoice): NextStage {
  const { source, stops, isIntercity } = choice;
  if (stops.length === 0 || !stops.every(isServed)) return backToStops('cpf_else_dest2', choice);
  if (!isServed(source)) return backToPickup;
  const toPickup = { stage: BottomSheetStage.ConfirmPickup, src: 'cpf_pickup_after_dest' };
  if (choice.isPickupLeftBehind && !choice.isPickupSettled) return toPickup;
  if (isIntercity) return { stage: BottomSheetStage.IntercitySearchDetails, src: 'cpf_intercity_dest' };
  return isPickupDue(choice) ? toPickup : { stage: BottomSheetStage.ChooseRide, src: 'cpf_else_dest' };
}

/** Where the home sheet goes once a place has been chosen or confirmed. */
export function stageAfterSearch(choice: SearchChoice): NextStage {
  const { isTransit, source, stops } = choice;
  if (isTransit && isServed(source) && stops.length > 0 && stops.every(isServed)) {
    return { stage: BottomSheetStage.Home, src: 'search_transit_selected', opensJourney: true };
  }
  if (choice.step === 'pickup') return afterPickup(choice);
  return choice.step === 'drop' ? afterDrop(choice) : afterPlace(choice);
}
