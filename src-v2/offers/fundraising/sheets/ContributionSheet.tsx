import type { ReactNode, RefObject } from 'react';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { useTheme } from '@/design/theme/theme';

/** What the ride screen hands to each of the sheets. */
export interface ContributionSheetProps {
  sheetRef: RefObject<SheetHandle | null>;
  /** In whole rupees; null for no limit. */
  maxAmount: number | null;
  submitInFlight: boolean;
  /** Resolves when the submission is over, however it went. */
  onContribute(amount: number): Promise<void>;
}

/** The same for the sheets that know the suggested amounts and what the rider gives already. */
export interface ContributionChoiceProps extends ContributionSheetProps {
  title: string;
  presetAmounts: readonly number[];
  currentAmount: number | null;
  onRemove(): Promise<void>;
}

/** Its content starts afresh with each opening. When the keyboard goes, the sheet is back where it was. */
export function ContributionSheet(props: { sheetRef: RefObject<SheetHandle | null>; children: ReactNode }) {
  const { surface } = useTheme();
  return (
    <PopUpModal
      isScrollable
      backgroundStyle={{ backgroundColor: surface, borderRadius: 24 }}
      keyboardBehavior="interactive"
      {...props}
    />
  );
}
