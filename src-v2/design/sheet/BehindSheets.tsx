import type { ReactNode } from 'react';
import { View } from 'react-native';
import { watched } from '@/app/async/watched';

const openSheets = watched(0);

/** Counts a sheet as open until the returned function is called. */
export function noteOpenSheet() {
  openSheets.set(openSheets.get() + 1);
  return () => openSheets.set(openSheets.get() - 1);
}

/** Whether a sheet lies over the app's screens. */
export const isSheetOpen = () => openSheets.get() > 0;
export const useIsSheetOpen = () => openSheets.useValue() > 0;

/**
 * Hides the screens behind an open sheet from screen readers on Android. In browsers `aria-modal` does that.
 */
export function BehindSheets({ children }: { children: ReactNode }) {
  const isCovered = useIsSheetOpen();
  return (
    <View
      testID="behind-sheets"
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
