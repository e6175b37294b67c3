/*
 * Wraps an open sheet in a dialog view that keeps focus inside and counts the sheet as open while
 * mounted. The title's ref travels down by context, and the focus code reads it through a
 * function.
 */
import { type ReactNode, useEffect, useLayoutEffect, useRef } from 'react';
import { StyleSheet, type Text, View } from 'react-native';
import { keepFocusInside } from '@/platform/keyboard-focus/keep-focus-inside';
import { noteOpenSheet } from './BehindSheets';
import { SheetTitleContext } from './sheet-title';

/** Holds the keyboard and the screen reader in the sheet while it is open. */
export function SheetDialog({ children }: { children?: ReactNode }) {
  const view = useRef<View>(null);
  const title = useRef<Text>(null);
  useLayoutEffect(() => (view.current ? keepFocusInside(view.current, () => title.current) : undefined), []);
  // `noteOpenSheet` returns its own undoing, which React runs on unmount.
  useEffect(noteOpenSheet, []);
  return (
    <View
      ref={view}
      role="dialog"
      aria-modal
      tabIndex={-1}
      pointerEvents="box-none"
      style={[StyleSheet.absoluteFill, { outlineStyle: 'solid', outlineWidth: 0 }]}
    >
      <SheetTitleContext value={title}>{children}</SheetTitleContext>
    </View>
  );
}
