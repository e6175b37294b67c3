/*
 * Shows the intercity details as a stage whose way back leads to the search.
 */
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { IntercitySearchDetails } from './IntercitySearchDetails';

const backToSearch = () => gotoStage(BottomSheetStage.Search, 'intercity_back');

export const IntercityStage = () => <IntercitySearchDetails backPress={backToSearch} />;
