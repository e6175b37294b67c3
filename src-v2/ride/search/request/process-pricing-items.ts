import type { LocationObject } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import type { AppDispatch } from '@/app/store/store';
import { isFixedFare, type PricingItem } from '../pricing/pricing-item';
import { parseGateArea } from './pickup-gates';

/** Which vehicles the rider wants to see, by their air conditioning. */
export type SourceType = 'AC' | 'NonAC' | 'Both';

export function getSourceType({ title }: LocationObject): SourceType {
  if (title?.includes('(AC Only)')) return 'AC';
  return title?.includes('(Non-AC Only)') ? 'NonAC' : 'Both';
}

/** A ride that the rider started with one press, with the vehicle in mind. */
export interface OneClickRide {
  vehicleVariant?: string;
}

interface ProcessingOptions {
  source: LocationObject | null;
  oneClickRide?: OneClickRide;
  /** Shown when the vehicle of that ride isn't offered. */
  toastMessage: string;
  sourceType?: SourceType;
  dispatch: AppDispatch;
}

const NOTICE_MS = 2000;

/** A zone may sell all of its gates together: the options of other gates than this one are left out. */
export const itemsAtGate = (gateId: string, items: readonly PricingItem[]) =>
  items.filter(item => isFixedFare(item) || !item.area || parseGateArea(item.area)?.gateId === gateId);

function atGateOfSource(source: LocationObject | null, items: readonly PricingItem[]) {
  const gateId = source?.gateInfo?.id;
  return gateId && source.specialLocation?.fetchAllGateFareProduct ? itemsAtGate(gateId, items) : items;
}

function wantedVehicleFirst(
  items: PricingItem[],
  { oneClickRide, toastMessage, dispatch }: ProcessingOptions,
) {
  if (!oneClickRide) return items;
  const wanted = items.find(({ vehicleVariant }) => vehicleVariant === oneClickRide.vehicleVariant);
  if (wanted) return [wanted, ...items.filter(item => item !== wanted)];
  if (toastMessage) {
    dispatch(
      sessionActions.setToastProps({
        visible: true,
        message: toastMessage,
        backgroundColor: '#000000',
        autoDismissAfter: NOTICE_MS,
      }),
    );
  }
  return items;
}

/** The options of a search that fit this rider, in their order. */
export function processPricingItems(
  items: readonly PricingItem[],
  options: ProcessingOptions,
): PricingItem[] {
  const offered = atGateOfSource(options.source, items).filter(({ isValueAddNP }) => isValueAddNP);
  const { sourceType = 'Both' } = options;
  return wantedVehicleFirst(offered, options).filter(
    ({ isAirConditioned }) => sourceType === 'Both' || !!isAirConditioned === (sourceType === 'AC'),
  );
}
