import { clearAllUserData } from '@/app/session/clear-all-user-data';
import { createKeyedSlice, type Id, type Records, storing } from '@/app/store/keyed-slice';
import { type AppState, addSlice } from '@/app/store/store';
import { selectJourneysUnderWay } from '../../../journey/journey-selectors';
import { journeyActions } from '../../../journey/journey-slice';
import type { LegOrder } from '../../../legs/leg-order';
import type { AwaitedVehicle, LiveJourneyLeg } from '../legs/live-leg';

const SAVED_JOURNEYS = 3;

export interface LegProgress
  extends Partial<Pick<LiveJourneyLeg, 'userState' | 'vehicleState' | 'skippedVehicles' | 'wasAtOrigin'>> {
  awaitedVehicle?: AwaitedVehicle;
}

export type JourneyProgress = Partial<Record<LegOrder, LegProgress>>;

interface LiveJourneyRecord {
  /** Set once the rider has opened the journey. It isn't tracked before, as it may be for later. */
  isFollowed: boolean;
  isMuted: boolean;
  /** The journey that the rider has last chosen in this one's place. It takes that place once it is bought. */
  wayOutId?: string;
  /**
   * The rider isn't on it any more, though the backend says so: they have bought that way out, and may still cancel their
   * tickets for this one, or it is of days ago and couldn't be ended.
   */
  wasLeft?: boolean;
  /** How far each leg has come. Without a connection it is ahead of what the backend knows. */
  progress: JourneyProgress;
}

const blank = (): LiveJourneyRecord => ({ isFollowed: false, isMuted: false, progress: {} });
const store = storing<LiveJourneyRecord>();

const liveJourneySlice = createKeyedSlice({
  name: 'liveJourney',
  blank,
  changes: {
    setIsFollowed: store('isFollowed'),
    setIsMuted: store('isMuted'),
    setWayOutId: store('wayOutId'),
    setWasLeft: store('wasLeft'),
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

/** The journey under way that is followed when there is no other, or instead of one that is over. */
export const selectNextLiveJourneyId = (state: AppState, overId?: string) =>
  selectJourneysUnderWay(state).find(
    ({ journeyId }) => journeyId !== overId && !selectLiveJourney(state, journeyId).wasLeft,
  )?.journeyId ?? null;
