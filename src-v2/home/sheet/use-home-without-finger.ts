import { selectScreenReaderEnabled } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { openWithoutFinger } from '@/design/sheet/open-without-finger';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';

/** For the scrolled content of the home sheet, which has one height for screen readers and two for others. */
export const useHomeWithoutFinger = () =>
  openWithoutFinger(refsContext.newBookingFlowSheetRef, useAppSelector(selectScreenReaderEnabled) ? 0 : 1);
