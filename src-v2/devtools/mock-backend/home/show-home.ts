import { clearFront } from '@/app/routes/hold-front';
import { popTo } from '@/app/routes/navigate';
import { driverSearch } from '@/app/session/driver-search';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { dispatch } from '@/app/store/store';

/** Back to the home screen from wherever its cards have led. */
export function showHome() {
  clearFront();
  popTo('homeTab_homeScreen');
  dispatch(driverSearch.ended());
  gotoStage(BottomSheetStage.Home, 'devtools');
}
