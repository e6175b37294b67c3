import { decodeJourneyInfoResp, type JourneyInfoResp, type LegInfo } from '@/api/entities/transit/journeys';
import { deadline } from '@/app/async/deadline';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { isNetworkError, isUnauthorized } from '@/app/http/api-error';
import { dispatch } from '@/app/store/store';
import { isPrebookedBusTier } from '../buses/premium/premium-routes';
import { reloadJourney } from '../journey/changes/leg-changes';
import { journeyActions } from '../journey/journey-slice';
import { busExtrasOf } from '../legs/leg-extras';
import { isBookingStatusCompleted } from '../legs/leg-status';
import { spreadJourney } from '../tickets/spread-journey';

interface BoardedVehicle {
  journeyId: string;
  legOrder: number;
  body: { vehicleNumber: string };
}

/**
 * A ride by bus has one line. Whether the backend counts it as the first or as none
 * isn't settled, so both are tried.
 */
const BUS_LINES = [1, 0] as const;

const boardingApi = api.injectEndpoints({
  endpoints: build => ({
    multimodalJourneyIdOrderLegOrderSublegSubLegOrderSetOnboardedVehicleDetailsPost: build.mutation<
      JourneyInfoResp,
      BoardedVehicle & { subLegOrder: number }
    >({
      query: ({ journeyId, legOrder, subLegOrder, body }) => ({
        url: url`/multimodal/${journeyId}/order/${legOrder}/subleg/${subLegOrder}/setOnboardedVehicleDetails?`,
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeJourneyInfoResp),
    }),
  }),
});

const RELOAD_LIMIT_MS = 8000;

/** Whether the ticket is in use on this vehicle. A seat names its bus early, so only its status counts. */
function isOnBoard(leg: LegInfo | undefined, vehicleNumber: string) {
  const bus = busExtrasOf(leg);
  if (!leg || !bus) return false;
  const { tag, contents } = leg.bookingStatus;
  const isInUse =
    isBookingStatusCompleted(leg.bookingStatus) || (tag === 'FRFSTicket' && contents === 'INPROGRESS');
  return (
    isInUse ||
    (!isPrebookedBusTier(bus.selectedServiceTier?.serviceTierType) && bus.fleetNo === vehicleNumber)
  );
}

async function reportBoarding(boarded: BoardedVehicle): Promise<JourneyInfoResp> {
  const call =
    boardingApi.endpoints.multimodalJourneyIdOrderLegOrderSublegSubLegOrderSetOnboardedVehicleDetailsPost;
  const reportAs = (subLegOrder: number) =>
    dispatch(call.initiate({ ...boarded, subLegOrder }, { track: false })).unwrap();
  const [usual, other] = BUS_LINES;
  return reportAs(usual).catch(refusal => {
    if (isNetworkError(refusal) || isUnauthorized(refusal)) throw refusal;
    return reportAs(other).catch(() => {
      throw refusal;
    });
  });
}

/** The journey after boarding. After a failed call, it is reloaded: only the answer may have been lost. */
async function board(boarded: BoardedVehicle): Promise<JourneyInfoResp> {
  try {
    return await reportBoarding(boarded);
  } catch (error) {
    const { journeyId, legOrder, body } = boarded;
    const journey = await deadline(RELOAD_LIMIT_MS, () => reloadJourney(journeyId)).catch(() => undefined);
    const leg = journey?.legs.find(({ order }) => order === legOrder);
    if (journey && isOnBoard(leg, body.vehicleNumber)) return journey;
    throw error;
  }
}

/** Reports the boarded vehicle and updates all that shows the ticket. Throws if the backend refuses. */
export async function boardVehicle(boarded: BoardedVehicle): Promise<JourneyInfoResp> {
  const journey = await board(boarded);
  spreadJourney(journey);
  const { journeyId: id, legOrder, body } = boarded;
  const leg = journey.legs.find(({ order }) => order === legOrder);
  const fleetNumber = busExtrasOf(leg)?.fleetNo ?? body.vehicleNumber;
  dispatch(journeyActions.setBusFleetNumber({ id, payload: { legOrder, fleetNumber } }));
  return journey;
}
