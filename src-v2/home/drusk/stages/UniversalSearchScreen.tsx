import { PlanRideScreen } from '@/transit/search/plan-ride/PlanRideScreen';
import { useStageScreen } from './use-stage-screen';

/** The search for places, stops and lines over the transit home. */
export function UniversalSearchScreen() {
  useStageScreen('universalSearchScreen');
  return <PlanRideScreen />;
}
