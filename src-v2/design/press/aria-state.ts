import type { AccessibilityState } from 'react-native';

/** The same state by the names that browsers understand too. */
export const ariaState = (state?: AccessibilityState) =>
  state && {
    'aria-disabled': state.disabled,
    'aria-selected': state.selected,
    'aria-checked': state.checked,
    'aria-busy': state.busy,
    'aria-expanded': state.expanded,
  };
