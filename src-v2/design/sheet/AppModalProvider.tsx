import { PortalHost } from '@gorhom/portal';
import type { ReactNode } from 'react';
import { BehindSheets } from './BehindSheets';
import { BottomSheetModalProvider } from './modal-provider';

/** Gives sheets and views that lie above all screens a place to be drawn. */
export const AppModalProvider = ({ children }: { children: ReactNode }) => (
  <BottomSheetModalProvider>
    <BehindSheets>{children}</BehindSheets>
    <PortalHost name="root" />
  </BottomSheetModalProvider>
);
