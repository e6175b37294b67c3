import { RideStatus } from '../../stage/ride-status';
import { isStageInGroup, RIDE_IN_PROGRESS_STAGES } from '../../stage/stage-table';

/** The classic card also invites riders in a pickup zone, whose offer isn't applied before they board. */
const shouldShowCashbackPromoCard = (hasOffers: boolean, stage: RideStatus, offerAmount: number) =>
  offerAmount > 0 || (hasOffers && stage === RideStatus.OTP_RIDE_ASSIGNED);

/** Whether the ride's sheet promises a cashback. The milestone design waits until the rider is on board. */
export const shouldShowCashbackPromo = (
  cashbackPromoVariant: 'milestone' | 'classic',
  hasOffers: boolean,
  stage: RideStatus,
  offerAmount: number,
) =>
  cashbackPromoVariant === 'milestone'
    ? offerAmount > 0 && isStageInGroup(stage, RIDE_IN_PROGRESS_STAGES)
    : shouldShowCashbackPromoCard(hasOffers, stage, offerAmount);
