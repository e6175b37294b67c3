import { useAppSelector } from '@/app/store/hooks';
import { selectPillRoom } from '@/ride/trip/pill/pill-shape';
import { useLiveJourneyCard } from './use-live-journey-card';

export const CARD_HEIGHT = 64;
const GAP = 12;

/** How far the card of a journey floats above the tabs: above the pill of a ride, if there is one. */
export const useCardBottom = () => useAppSelector(selectPillRoom) + GAP;

/** What that card and the pill cover of the home above the tabs. */
export function useRoomAboveTabs() {
  const cardBottom = useCardBottom();
  return useLiveJourneyCard() ? cardBottom + CARD_HEIGHT : cardBottom - GAP;
}
