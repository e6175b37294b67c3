import { LineIcon } from '@/design/icons/LineIcon';

const BOAT = ['M3 15h18l-3 5H6l-3-5Z', 'M12 15V3l7 8h-7'];

/** Tickets are for boating when every one of them is for a boat. */
export const isBoating = (peopleCategories: readonly string[]) =>
  peopleCategories.every(name => name === 'Boat');

export const PlaceKindIcon = ({ isBoatingTicket }: { isBoatingTicket: boolean }) => (
  <LineIcon name={isBoatingTicket ? BOAT : 'pin'} size={20} />
);
