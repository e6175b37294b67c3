import type { ReplyBucket } from '@/chat/replies/reply-frequency';
import type { TextKey } from '@/i18n/english';
import { RideStatus } from './ride-status';

/** What stands in a title besides texts: the price of a minute of waiting, and which stop it is about. */
export const RATE = 'rate';
export const ORDINAL = 'ordinal';
type TitlePart = TextKey | typeof RATE | typeof ORDINAL;

/**
 * What counts at a stage: the road still ahead, the time that the driver has waited, or
 * what is left of a code's hour.
 */
type Figure = 'roadToPickup' | 'roadAhead' | 'waitAtPickup' | 'waitAtStop' | 'codeTimeLeft';

export type ModernRideStatus = 'arrived' | 'waiting' | 'enroute' | 'approaching';

export interface StageRow {
  title: readonly TitlePart[];
  figure?: Figure;
  /** Shown in place of the figure while there is none. */
  animation: string;
  /** The round badge on the edge of the ride's sheet. */
  badge?: 'driverAssigned' | 'driverArrived' | 'tripStarted';
  pill?: 'PICKUP' | 'ARRIVED' | 'IN_RIDE';
  modern: ModernRideStatus;
  /** The group in which the rider's use of quick replies is counted. */
  replies?: ReplyBucket;
}

const ASSIGNED = 'zv_ic_ride_assign';
const MEASURING = 'zv_ic_loading_dots_white_lottie';
const WAITING = 'zv_ic_ride_waiting';

const coming = (key: TextKey, more: Partial<StageRow> = {}): StageRow => ({
  title: ['Driver', key],
  figure: 'roadToPickup',
  animation: MEASURING,
  pill: 'PICKUP',
  modern: 'approaching',
  replies: 'driverOnTheWay',
  ...more,
});
const atPickup = (title: readonly TitlePart[], modern: ModernRideStatus): StageRow => ({
  title,
  figure: 'waitAtPickup',
  animation: WAITING,
  badge: 'driverArrived',
  pill: 'ARRIVED',
  replies: 'driverIsAtPickup',
  modern,
});
const atStop = (title: readonly TitlePart[], modern: ModernRideStatus): StageRow => ({
  title,
  figure: 'waitAtStop',
  animation: WAITING,
  badge: 'driverArrived',
  pill: 'IN_RIDE',
  modern,
});
const driving = (title: readonly TitlePart[], more: Partial<StageRow> = {}): StageRow => ({
  title,
  figure: 'roadAhead',
  animation: MEASURING,
  pill: 'IN_RIDE',
  modern: 'enroute',
  ...more,
});

/** All that the app says and shows of each stage of a ride. */
export const stageTable: Record<RideStatus, StageRow> = {
  [RideStatus.YOUR_RIDE_IS_ASSIGNED]: coming('CabIsAssigned', {
    figure: undefined,
    animation: ASSIGNED,
    badge: 'driverAssigned',
  }),
  [RideStatus.IS_YOUR_DRIVER]: coming('IsOnTheWay', { badge: 'driverAssigned', replies: 'driverAssigned' }),
  [RideStatus.IS_ON_THE_WAY]: coming('IsOnTheWay'),
  [RideStatus.CAB_IS_ARRIVING]: coming('CabIsArriving', { badge: 'driverAssigned' }),

  [RideStatus.DRIVER_SENT_AWAY]: {
    title: ['LookingForAnotherDriver'],
    animation: MEASURING,
    pill: 'PICKUP',
    modern: 'approaching',
  },

  [RideStatus.CAB_HAS_ARRIVED]: atPickup(['Driver', 'CabHasArrived'], 'arrived'),
  [RideStatus.CAB_IS_WAITING_FOR_YOU]: atPickup(['Driver', 'CabIsWaitingForYou'], 'waiting'),
  [RideStatus.CAB_IS_LEAVING_SOON]: atPickup(['Driver', 'CabIsLeavingSoon'], 'waiting'),
  [RideStatus.WAITING_CHARGES_APPLY_NOW]: atPickup([RATE, 'WaitingChargesApplyNow'], 'waiting'),

  [RideStatus.RIDE_STARTED]: driving(['BridgeToDestination'], {
    figure: undefined,
    animation: 'zv_ic_bridge_to_destination',
    badge: 'tripStarted',
  }),
  [RideStatus.BRIDGE_TO_DESTINATION]: driving(['BridgeToDestination'], { badge: 'tripStarted' }),
  [RideStatus.WAY_TO_STOP]: driving(['OnYourWayToStop', ORDINAL, 'Stop']),
  [RideStatus.INTER_CITY]: driving(['Intercity'], { modern: 'approaching' }),
  [RideStatus.ON_THE_WAY_HOME]: driving(['OnTheWayHome'], { modern: 'approaching' }),
  [RideStatus.RENTAL]: driving(['Rentals'], { modern: 'approaching' }),

  [RideStatus.STOP_ARRIVED]: atStop([ORDINAL, 'StopArrived'], 'arrived'),
  [RideStatus.WAITING_AT_STOP]: atStop(['WaitingAt', ORDINAL, 'Stop'], 'waiting'),
  [RideStatus.STOP_WAITING_CHARGE_APPLY_NOW]: atStop([RATE, 'StopWaitingChargesApplyNow'], 'waiting'),

  [RideStatus.OTP_RIDE_ASSIGNED]: {
    title: ['Getintothefirstcabinthepickupzone'],
    figure: 'codeTimeLeft',
    animation: ASSIGNED,
    pill: 'IN_RIDE',
    modern: 'approaching',
  },
  // Its header says what is known. The code, the driver and the way to cancel stay as they were.
  [RideStatus.END_UNHEARD]: { title: [], animation: ASSIGNED, modern: 'approaching' },
  [RideStatus.END_UNHEARD_ON_ROAD]: { title: [], animation: ASSIGNED, modern: 'enroute' },
  [RideStatus.NONE]: { title: [], animation: ASSIGNED, modern: 'approaching' },
};

export const isEndUnheardAt = (stage: RideStatus) =>
  stage === RideStatus.END_UNHEARD || stage === RideStatus.END_UNHEARD_ON_ROAD;

export const mapToModernRideStatus = (stage: RideStatus) => stageTable[stage].modern;
export const getDriverStageBucket = (stage: RideStatus) => stageTable[stage].replies;

/** The driver waits, and each minute costs the rider money. */
export const isWaitingCharged = (stage: RideStatus) => stageTable[stage].title.includes(RATE);

export const isStageInGroup = (stage: RideStatus, group: readonly RideStatus[]) => group.includes(stage);

const stagesWith = (isIn: (row: StageRow) => boolean) =>
  (Object.keys(stageTable).map(Number) as RideStatus[]).filter(stage => isIn(stageTable[stage]));

/** The rider is on board. */
export const RIDE_IN_PROGRESS_STAGES = stagesWith(
  ({ pill, figure }) => pill === 'IN_RIDE' && figure !== 'codeTimeLeft',
);
