import { useEffect, useRef } from 'react';
import { useIsMounted } from '@/app/async/use-is-mounted';
import { useTheme } from '../theme/theme';
import { PopUpModal } from './PopUpModal';
import type { PopUpModalProps } from './PopUpSheet';
import type { SheetHandle } from './shared-refs/refs-context';

interface ShownSheetProps extends Omit<PopUpModalProps, 'sheetRef' | 'onClose' | 'onDismissed'> {
  /** The rider has sent the sheet away. */
  onClose(): void;
  backgroundColor?: string;
}

/** A pop-up sheet that is open for as long as it is rendered, so its contents start afresh each time. */
export function ShownSheet({ onClose, backgroundColor, ...props }: ShownSheetProps) {
  const { surface } = useTheme();
  const sheet = useRef<SheetHandle>(null);
  const isRendered = useIsMounted();
  useEffect(() => sheet.current?.present(), []);
  return (
    <PopUpModal
      sheetRef={sheet}
      isScrollable
      showHandle
      backgroundStyle={{ backgroundColor: backgroundColor ?? surface, borderRadius: 24 }}
      // The kit also reports a sheet that its owner has removed. By then another sheet may be open, which
      // `onClose` would close.
      onDismissed={() => isRendered() && onClose()}
      {...props}
    />
  );
}
