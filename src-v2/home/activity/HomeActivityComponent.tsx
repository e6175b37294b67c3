import { useAppSelector } from '@/app/store/hooks';
import { selectFollowsSomebody } from '@/ride/safety/follow/open-followed';
import { SharedRides } from '@/ride/safety/follow/sharers/SharedRides';
import { SidewaysSection } from '../content/section/SidewaysSection';
import { RideScheduled, selectHasRidesToCome } from './RideScheduled';

/** Cards for rides and locations that others share with the rider, and for rides booked for later. */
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
