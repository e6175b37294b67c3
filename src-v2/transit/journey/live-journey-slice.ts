import { clearAllUserData } from '@/app/session/clear-all-user-data';
import { createKeyedSlice, type Id, type Records, storing } from '@/app/store/keyed-slice';
import { type AppState, addSlice } from '@/app/store/store';
import type { LegOrder } from '../legs/leg-order';
import { journeyActions } from './journey-slice';
import type { AwaitedVehicle, LiveJourneyLeg } from './live-leg';

const SAVED_JOURNEYS = 3;

export interface LegProgress
  extends Partial<Pick<LiveJourneyLeg, 'userState' | 'vehicleState' | 'skippedVehicles' | 'wasAtOrigin'>> {
  awaitedVehicle?: AwaitedVehicle;
  /** When the rider was first seen to go by it, also days after they had bought the journey. */
  boardedAt?: number;
  /** When the ride had reached its last stop, or the walk its end. */
  endedAt?: number;
}

export type JourneyProgress = Partial<Record<LegOrder, LegProgress>>;

type JourneyStep =
  | 'bought'
  /** The rider wants to follow it, also long before it begins. */
  | 'opened'
  /** Its steps were on screen. From then on it is tracked. */
  | 'begun'
  /**
   * The rider isn't on it any more, though the backend says so: they go another way, and may still cancel
   * their tickets for this one, or it has run out and couldn't be ended.
   */
  | 'left';

interface LiveJourneyRecord {
  /** Only `followed-journey.ts` changes it. */
  stage: JourneyStep;
  /** When it was paid, if it was followed from its purchase on. */
  boughtAt?: number;
  begunAt?: number;
  isMuted: boolean;
  /**
   * The journey that the rider was last about to buy in this one's place. It
   * takes that place once it is paid.
   */
  wayOutId?: string;
  /** How far each leg has come. Without a connection it is ahead of what the backend knows. */
  progress: JourneyProgress;
}

const blank = (): LiveJourneyRecord => ({ stage: 'bought', isMuted: false, progress: {} });
const store = storing<LiveJourneyRecord>();

const liveJourneySlice = createKeyedSlice({
  name: 'liveJourney',
  blank,
  changes: {
    setStage: store('stage'),
    setBoughtAt: store('boughtAt'),
    setBegunAt: store('begunAt'),
    setIsMuted: store('isMuted'),
    setWayOutId: store('wayOutId'),
    legMoved(
      { progress }: LiveJourneyRecord,
      { legOrder, ...changes }: LegProgress & { legOrder: LegOrder },
    ) {
      progress[legOrder] = { ...progress[legOrder], ...changes };
    },
    /** Forgets the progress of a leg that goes by another mode or has been booked anew. */
    legReplaced({ progress }: LiveJourneyRecord, legOrder: LegOrder) {
      delete progress[legOrder];
    },
  },
  extraReducers: builder =>
    builder
      .addCase(journeyActions.clearJourneyData, (journeys, { payload: { id } }) => {
        delete journeys[id ?? ''];
      })
      .addCase(clearAllUserData, () => ({})),
});

declare module '@/app/store/store' {
  interface AppState {
    liveJourney: Records<LiveJourneyRecord>;
  }
}
addSlice(liveJourneySlice, { saved: { version: 1, newest: SAVED_JOURNEYS }, vital: 'all' });

export const liveJourneyActions = liveJourneySlice.actions;

const unknownJourney = blank();
export const selectLiveJourney = (state: AppState, id: Id) => state.liveJourney[id ?? ''] ?? unknownJourney;
