import { selectFollowers } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { SidewaysSection } from '../content/section/SidewaysSection';
import { RideScheduled, selectHasRidesToCome } from './RideScheduled';
import { SharedRides } from './SharedRides';

const selectFollowsSomebody = (state: AppState) =>
  selectFollowers(state).length + state.session.sosFollowers.length > 0;

/** What goes on among the rider's people, and the rides to come. */
export function HomeActivityComponent() {
  const followsSomebody = useAppSelector(selectFollowsSomebody);
  const hasRidesToCome = useAppSelector(selectHasRidesToCome);
  if (!followsSomebody && !hasRidesToCome) return null;
  return (
    <SidewaysSection testID="home-activity" style={{ paddingTop: 0, paddingBottom: 16 }}>
      {followsSomebody && <SharedRides />}
      {hasRidesToCome && <RideScheduled />}
    </SidewaysSection>
  );
}
