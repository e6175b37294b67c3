import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { PortalHost } from '@gorhom/portal';
import type { ReactNode } from 'react';

/** Gives sheets and views that lie above all screens a place to be drawn. */
export const AppModalProvider = ({ children }: { children: ReactNode }) => (
  <BottomSheetModalProvider>
    {children}
    <PortalHost name="root" />
  </BottomSheetModalProvider>
);
