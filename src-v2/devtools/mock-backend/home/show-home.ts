import { clearFront } from '@/app/routes/hold-front';
import { popTo } from '@/app/routes/navigate';
import { endDriverSearch } from '@/app/session/booking-flow-actions';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';

/** Back to the home screen from wherever its cards have led. */
export function showHome() {
  clearFront();
  popTo('homeTab_homeScreen');
  endDriverSearch();
  gotoStage(BottomSheetStage.Home, 'devtools');
}
