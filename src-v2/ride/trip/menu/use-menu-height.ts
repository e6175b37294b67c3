import { useRide } from '@/booking/use-ride';

const MENU_HEIGHT = 72;

/** How much of the ride's sheet the floating menu covers. It is there from the driver's assignment to the trip's start. */
export function useMenuHeight(bookingId: string) {
  const { ride } = useRide(bookingId);
  return ride?.status === 'NEW' || ride?.status === 'UPCOMING' ? MENU_HEIGHT : 0;
}
