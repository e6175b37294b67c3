import type { LocationObject } from '@/app/session/places';
import type { FavouriteName } from '../favourite-location';

type Step = 'search' | 'pin' | 'name';

export interface AddState {
  /** The steps that led here, the shown one last. Back takes one off. */
  steps: Step[];
  /** The place that was confirmed under the pin. */
  place?: LocationObject;
  name: FavouriteName;
}

export type AddAction =
  | { type: 'back' }
  | { type: 'open'; step: 'search' | 'pin' }
  | { type: 'placeConfirmed'; place: LocationObject }
  | { type: 'named'; name: FavouriteName };

/** Goes on to a step, or back to it when the rider has been there. */
const stepsTo = (steps: Step[], step: Step) =>
  steps.includes(step) ? steps.slice(0, steps.indexOf(step) + 1) : [...steps, step];

/** Adding a place: search, pin, name. The name outlives a change of place. */
export function addSteps(state: AddState, action: AddAction): AddState {
  switch (action.type) {
    case 'back':
      return state.steps.length > 1 ? { ...state, steps: state.steps.slice(0, -1) } : state;
    case 'open':
      return { ...state, steps: stepsTo(state.steps, action.step) };
    case 'placeConfirmed':
      return { ...state, place: action.place, steps: stepsTo(state.steps, 'name') };
    case 'named':
      return { ...state, name: action.name };
  }
}
