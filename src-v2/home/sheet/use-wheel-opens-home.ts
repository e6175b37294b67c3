import { selectScreenReaderEnabled } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { wheelOpensSheet } from '@/design/sheet/wheel-opens-sheet';

/** For the scrolled content of the home sheet, which has one height for screen readers and two for others. */
export const useWheelOpensHome = () =>
  wheelOpensSheet(refsContext.newBookingFlowSheetRef, useAppSelector(selectScreenReaderEnabled) ? 0 : 1);
