import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { keepFocusInside } from '@/platform/keyboard-focus/keep-focus-inside';

/** Holds the keyboard and the screen reader in the sheet while it is open. */
export function SheetDialog({ children }: { children?: ReactNode }) {
  const view = useRef<View>(null);
  useLayoutEffect(() => (view.current ? keepFocusInside(view.current) : undefined), []);
  return (
    <View
      ref={view}
      role="dialog"
      aria-modal
      tabIndex={-1}
      pointerEvents="box-none"
      style={[StyleSheet.absoluteFill, { outlineStyle: 'solid', outlineWidth: 0 }]}
    >
      {children}
    </View>
  );
}
