/*
 * Loads the unlocked vouchers, maps them for the list and opens the one that is pressed.
 */
import { navigate } from '@/app/routes/navigate';
import { SearchInput } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { startSearch } from '@/places/search/start/start-search';
import { MyRewardsUI } from './MyRewardsUI';
import { type Reward, summaryToCouponParams, summaryToReward } from './reward-mappings';
import { useRewardsGetQuery } from './rewards-endpoint';

/**
 * Goes to the home screen before starting the search, then puts the input on the destination.
 */
function bookRide() {
  navigate('homeTab_homeScreen');
  startSearch({ source: 'myRewards_onBookRideNow' });
  dispatch(sessionActions.setActiveInput(SearchInput.Destination));
}

/** The vouchers that rides have unlocked. */
export function MyRewardsFlow() {
  // Asks again on each visit, even with a cached answer, so a newly unlocked voucher shows up.
  const { data, ...query } = useRewardsGetQuery({}, { refetchOnMountOrArgChange: true });
  // Stays undefined until data arrives, which keeps loading apart from an empty list.
  const rewards = data?.map(summaryToReward).filter(reward => reward !== undefined);

  const open = ({ id }: Reward) => {
    // The reveal needs fields that the list's reward lacks or holds differently, so it is built
    // from the original summary.
    const summary = data?.find(({ unlockId }) => unlockId === id);
    const params = summary && summaryToCouponParams(summary);
    if (params) navigate('couponRevealScreen', params);
  };
  return <MyRewardsUI query={{ ...query, data: rewards }} onRewardPress={open} onBookRideNow={bookRide} />;
}
