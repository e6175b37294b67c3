import { useAppSelector } from '@/app/store/hooks';
import { selectPillRoom } from '@/ride/trip/pill/pill-shape';
import { useLiveJourneyCard } from './use-live-journey-card';

export const CARD_HEIGHT = 64;
/** How far the card of a journey floats above the tabs. */
export const CARD_BOTTOM = 12;

/** What that card, or the pill of a ride, covers of the home above the tabs. */
export function useRoomAboveTabs() {
  const pillRoom = useAppSelector(selectPillRoom);
  return useLiveJourneyCard() ? CARD_BOTTOM + CARD_HEIGHT : pillRoom;
}
