import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { navigate } from '@/app/routes/navigate';
import { dispatch } from '@/app/store/store';
import type { VehicleType } from '../modes/modes';

/** Without stops, the journey runs between the session's searched source and destination. */
export interface WantedJourney {
  originStop?: TransportStation;
  destinationStop?: TransportStation;
  vehicleType?: VehicleType;
  routeCode?: string;
}

/** Where both searches end: the choice of ways to the searched destination. */
export function openJourney(_wanted: WantedJourney) {
  navigate('homeTab_homeScreen');
  dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.ChooseRide, src: 'universal_search' }));
}
