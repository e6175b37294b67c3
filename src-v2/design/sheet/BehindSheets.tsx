import { type ReactNode, useSyncExternalStore } from 'react';
import { View } from 'react-native';

const listeners = new Set<() => void>();
let openSheets = 0;

function change(by: number) {
  openSheets += by;
  for (const tell of listeners) tell();
}

/** Counts a sheet that lies over the screens. Gives the function that ends it. */
export function noteOpenSheet() {
  change(1);
  return () => change(-1);
}

function subscribe(tell: () => void) {
  listeners.add(tell);
  return () => void listeners.delete(tell);
}

/** What lies behind open sheets. Android reads it to the rider unless it is told not to; browsers know `aria-modal`. */
export function BehindSheets({ children }: { children: ReactNode }) {
  const isCovered = useSyncExternalStore(
    subscribe,
    () => openSheets > 0,
    () => false,
  );
  return (
    <View
      // Else it would come and go as a view, and everything in it would be attached anew.
      collapsable={false}
      importantForAccessibility={isCovered ? 'no-hide-descendants' : 'auto'}
      style={{ flex: 1 }}
    >
      {children}
    </View>
  );
}
