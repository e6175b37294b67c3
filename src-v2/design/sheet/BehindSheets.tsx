import { type ReactNode, useSyncExternalStore } from 'react';
import { View } from 'react-native';

const listeners = new Set<() => void>();
let openSheets = 0;

function change(by: number) {
  openSheets += by;
  for (const tell of listeners) tell();
}

/** Counts a sheet as open until the returned function is called. */
export function noteOpenSheet() {
  change(1);
  return () => change(-1);
}

/** Whether a sheet lies over the app's screens. */
export const isSheetOpen = () => openSheets > 0;

function subscribe(tell: () => void) {
  listeners.add(tell);
  return () => void listeners.delete(tell);
}

/**
 * Hides the screens behind an open sheet from screen readers on Android. In browsers `aria-modal` does that.
 */
export function BehindSheets({ children }: { children: ReactNode }) {
  const isCovered = useSyncExternalStore(subscribe, isSheetOpen, () => false);
  return (
    <View
      // Otherwise Android would add and remove this view as sheets open and close, and attach all its
      // contents anew.
      collapsable={false}
      importantForAccessibility={isCovered ? 'no-hide-descendants' : 'auto'}
      style={{ flex: 1 }}
    >
      {children}
    </View>
  );
}
