import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { openByName } from '@/app/routes/open-by-name';
import { findScreen } from '@/app/routes/screen-registry';
import type { IssueCategory } from './entries/issue-rides';

const ISSUE_CHAT = 'reportIssueChatScreen';

export const canOpenRideSupport = () => findScreen(ISSUE_CHAT) !== undefined;

/** Opens the chat in which the rider reports an issue with a ride. */
export const openRideSupport = (
  ride: Partial<Pick<RideAPIEntity, 'id' | 'driverNumber'>> | undefined,
  category?: IssueCategory,
) =>
  void openByName({
    screen: ISSUE_CHAT,
    params: { rideId: ride?.id, driverNumber: ride?.driverNumber, category },
  });
