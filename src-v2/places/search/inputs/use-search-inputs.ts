import { useState } from 'react';
import type { LocationObject } from '@/app/session/places';
import { SearchInput } from '@/app/session/session-enums';
import { selectSearchedSource, selectSearchedStops } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch, store } from '@/app/store/store';
import { APP_CONFIG } from '@/config/running-edition';
import {
  autocompleteFieldForActiveInput,
  startAutocompleteSession,
} from '../../resolve/autocomplete-session';
import type { NewIndex } from './change-stops';

/** One input of the search: the pickup, or a stop by its place in the ride. */
export type SearchSlot = 'source' | number;

export const MAX_STOPS = 3;

/** Why the search has opened: the rider has pressed a place of the ride that they are choosing. */
export const PLACE_PRESSED = {
  source: 'chseRdOnClickSource',
  destination: 'chseRdOnClickDestination',
} as const;

export function openSlot(slot: SearchSlot) {
  dispatch(sessionActions.setActiveInput(slot === 'source' ? SearchInput.Source : SearchInput.Destination));
  if (slot !== 'source') dispatch(sessionActions.setSelectedSearchedStopIndex(slot));
}

/** The rider turns to an input: what is looked for there counts as one search. */
export function focusSlot(slot: SearchSlot) {
  if (APP_CONFIG.value.flowConfig.enableAutocompleteSessionToken)
    startAutocompleteSession(autocompleteFieldForActiveInput(slot === 'source' ? 'source' : 'destination'));
  openSlot(slot);
}

export const openSlotOf = ({ session }: AppState): SearchSlot =>
  session.activeInput === SearchInput.Source ? 'source' : session.selectedStopIndex;

/** Whether the input that is open has its text selected, to be typed over. */
export const selectIsTypedOver = ({ session }: AppState) =>
  Object.values<string | undefined>(PLACE_PRESSED).includes(session.bottomSheetStageSrc);

/** The places of the search and the input that the rider is filling, with what is typed there. */
export function useSearchInputs() {
  const source = useAppSelector(selectSearchedSource);
  const stops = useAppSelector(selectSearchedStops);
  const slot = useAppSelector(openSlotOf);
  /** Belongs to its input: the text is gone once the rider turns to another one. */
  const [typed, setTyped] = useState<{ slot: SearchSlot; text: string }>();

  return {
    source,
    stops,
    slot,
    text: typed?.slot === slot ? typed.text : undefined,
    type: (text: string) => setTyped({ slot: openSlotOf(store.getState()), text }),
    clearText: () => setTyped(undefined),
    /** What is typed goes along with its input. */
    followStops(newIndex: NewIndex) {
      if (!typed || typed.slot === 'source') return;
      const index = newIndex(typed.slot);
      setTyped(index === undefined ? undefined : { ...typed, slot: index });
    },
  };
}

export const placeIn = (
  slot: SearchSlot,
  source: LocationObject | null,
  stops: readonly (LocationObject | null)[],
) => (slot === 'source' ? source : (stops[slot] ?? null));
