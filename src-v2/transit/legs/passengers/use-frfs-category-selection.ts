import { useEffect, useState } from 'react';
import {
  type Categories,
  type CategoryName,
  countOf,
  defaultSelections,
  exchangePassenger,
  handleCategoryQuantityChange,
  passengersIn,
  type Selections,
  TICKET_CAPS,
} from './selections';

interface CategorySelectionOptions {
  categories: Categories | undefined;
  userGender?: string;
  /** The rider's choice holds until this changes. */
  resetKey: unknown;
  initialQuantity?: number;
  maxTickets?: number;
  /** The chosen seats say how many travel. */
  isCountFixed?: boolean;
  /** From the screen, where what sells the ride goes while the rider chooses another one. */
  held?: HeldPassengers;
}

export type HeldPassengers = ReturnType<typeof useHeldPassengers>;

/** Whom the rider has chosen to travel on this screen. */
export const useHeldPassengers = () => useState<{ key: string; selections: Selections }>();

/** The passengers of one ride. */
export function useFrfsCategorySelection({
  categories = [],
  userGender,
  resetKey,
  initialQuantity = 1,
  maxTickets = TICKET_CAPS.default,
  isCountFixed = false,
  held,
}: CategorySelectionOptions) {
  const key = JSON.stringify([resetKey, userGender, initialQuantity]);
  const own = useHeldPassengers();
  const [chosen, setChosen] = held ?? own;
  const isOnSale = categories.length > 0;
  useEffect(() => {
    if (isOnSale) setChosen(state => (state?.key === key ? state : undefined));
  }, [isOnSale, key, setChosen]);
  const heldIn = (state: typeof chosen) =>
    state?.key === key
      ? passengersIn(categories, { selections: state.selections, gender: userGender, room: maxTickets })
      : defaultSelections(categories, userGender, initialQuantity);
  const selections = isOnSale ? heldIn(chosen) : {};
  return {
    selections,
    totalTicketCount: countOf(selections),
    /** Seats have gone since the rider chose, so that not everyone can come. */
    hasLostSeats: chosen?.key === key && countOf(chosen.selections) > countOf(selections),
    handleCategoryQuantityChange(name: CategoryName, increment: boolean) {
      if (!isOnSale) return;
      const change = isCountFixed ? exchangePassenger : handleCategoryQuantityChange;
      setChosen(state => ({
        key,
        selections: change(heldIn(state), name, increment, categories, userGender, maxTickets),
      }));
    },
  };
}
