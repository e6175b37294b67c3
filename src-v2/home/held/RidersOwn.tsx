import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectFollowsSomebody } from '@/ride/safety/follow/open-followed';
import { section } from '../content/home-modules';
import { SlotWithRoom } from '../content/section/SlotWithRoom';

const HomeActivity = section(
  async () => (await import('../activity/HomeActivityComponent')).HomeActivityComponent,
);
const HeldTickets = section(async () => (await import('./HeldTickets')).HeldTickets);

const selectMayHaveActivity = (state: AppState) =>
  selectFollowsSomebody(state) || selectActiveBookingIds(state).length > 0;

/**
 * What riders have to find on every home, also where they can't ride: who shares a ride or a location with
 * them, their rides to come, their tickets and passes.
 */
export function RidersOwn() {
  const mayHaveActivity = useAppSelector(selectMayHaveActivity);
  return (
    <>
      {mayHaveActivity && <SlotWithRoom name="activity" Section={HomeActivity} />}
      <SlotWithRoom name="tickets" Section={HeldTickets} />
    </>
  );
}
