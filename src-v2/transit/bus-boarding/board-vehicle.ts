import { decodeJourneyInfoResp, type JourneyInfoResp } from '@/api/entities/transit/journeys';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { journeyActions } from '../journey/journey-slice';

interface BoardedVehicle {
  journeyId: string;
  legOrder: number;
  subLegOrder: number;
  body: { vehicleNumber: string };
}

const boardingApi = api.injectEndpoints({
  endpoints: build => ({
    multimodalJourneyIdOrderLegOrderSublegSubLegOrderSetOnboardedVehicleDetailsPost: build.mutation<
      JourneyInfoResp,
      BoardedVehicle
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

/** Tells the backend which vehicle the rider boarded for a booked leg, and notes it in the journey. Throws the refusal. */
export async function boardVehicle(boarded: BoardedVehicle): Promise<JourneyInfoResp> {
  const call =
    boardingApi.endpoints.multimodalJourneyIdOrderLegOrderSublegSubLegOrderSetOnboardedVehicleDetailsPost;
  const journey = await dispatch(call.initiate(boarded, { track: false })).unwrap();
  const { journeyId: id, legOrder, body } = boarded;
  const leg = journey.legs.find(({ order }) => order === legOrder);
  const bus = leg?.legExtraInfo.tag === 'Bus' ? leg.legExtraInfo.contents : undefined;
  const fleetNumber = bus?.fleetNo ?? body.vehicleNumber;
  dispatch(journeyActions.setBusFleetNumber({ id, payload: { legOrder, fleetNumber } }));
  if (bus && leg?.bookingStatus)
    dispatch(
      journeyActions.setLegBookingStatus({ id, payload: { legOrder, bookingStatus: leg.bookingStatus } }),
    );
  dispatch(sessionActions.setRefetchJourneys(true));
  return journey;
}
