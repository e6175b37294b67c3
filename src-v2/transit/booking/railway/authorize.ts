/*
 * Gets a booking code from the railway's SDK for one ride, or shows the pop-up that fits the
 * refusal. The exported authorize hands over to askWithToken, which tries the token held in the
 * session and, if that is missing or its refusal is unexplained, searches the ride again for
 * another. Each try goes through getUTSResponse, and readRefusal sorts the errors that the SDK
 * returns. Results travel as a union, so a caller tells success by the presence of crisResponse.
 */
import { Platform } from 'react-native';
import { deadline } from '@/app/async/deadline';
import { metricsApi } from '@/app/endpoints/metrics';
import { logger } from '@/app/log/logger';
import { sessionActions } from '@/app/session/session-slice';
import { getStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { isLocationOff } from '@/places/location/location-permission';
import { hasRailwaySdk, utsService } from '@/platform/railway/uts-service';
import { ticketBookingApi } from '../../endpoints/booking-endpoints';
import type { CrisSdkResponse } from '../../endpoints/booking-records';
import { getUTSDeviceId } from '../../endpoints/uts-device';
import { logUTSError, logUTSRequest, logUTSResponse, utsFields } from '../../endpoints/uts-log';
import {
  dismissAllSubwayErrors,
  recognisedRefusal,
  type SubwayErrorPopUpType,
  showSubwayError,
} from './railway-refusals';
import type { SubwayBookingInput } from './subway-legs';

const SDK_LIMIT_MS = 20_000;

/**
 * isUnexplained marks a refusal that may come from a stale token. askWithToken tests whether the
 * key is present, not its value, so leave it out rather than set it to false.
 */
type UTSBookingResult =
  | { crisResponse: CrisSdkResponse }
  | { errorPopUpType: SubwayErrorPopUpType; errorMessage?: string; isUnexplained?: boolean };

/**
 * Carries no isUnexplained, so a held token that ends here isn't replaced.
 */
const UNKNOWN = { errorPopUpType: 'unknownError' } as const;

/** Counts a problem with the railway on the backend. */
export function countRailwayProblem(metricName: string, problem: string, journeyId?: string) {
  const message = `${problem}#userId:${getStringItem('USER_ID')}#JourneyId:${journeyId}`;
  return dispatch(
    metricsApi.endpoints.metricsIncrementPost.initiate({ body: { metricName, message } }, { track: false }),
  );
}

/**
 * Where the data can't be read as fields, the raw text itself becomes the message. A recognised
 * refusal returns early and unmarked, because a new token wouldn't change it.
 */
async function readRefusal(data: string): Promise<UTSBookingResult> {
  const fields = utsFields(data);
  const said = fields ? fields.respMessage : data;
  const errorMessage = typeof said === 'string' ? said : undefined;
  const known = fields && recognisedRefusal(fields.respCode, errorMessage);
  if (known) return { errorPopUpType: known, errorMessage };
  // Turning the location on wouldn't help where there is no SDK.
  const needsLocation = hasRailwaySdk() && (await isLocationOff().catch(() => false));
  const errorPopUpType = needsLocation ? 'locationDisabledError' : 'unknownError';
  return { errorPopUpType, errorMessage, isUnexplained: true };
}

async function getUTSResponse(
  input: SubwayBookingInput | undefined,
  accessToken: string | undefined,
  journeyId: string | undefined,
): Promise<UTSBookingResult> {
  if (!input) return UNKNOWN;
  const { sourceStationCode, destinationStationCode, providerRouteId: routeID, ticketTypeCode } = input;
  if (!sourceStationCode || !destinationStationCode || !accessToken) {
    const missing = Object.entries({ sourceStationCode, destinationStationCode, accessToken }).filter(
      ([, value]) => !value,
    );
    logger.logError(
      `Missing fields : ${missing.map(([name, value]) => `${name}: ${value}`).join(', ')}: JourneyId: ${journeyId}`,
      'UTS',
    );
    return UNKNOWN;
  }

  const request = {
    sourceCode: sourceStationCode,
    destinationCode: destinationStationCode,
    routeID,
    ticketTypeCode,
  };
  // Taken just before the call, so that the latency sent with the booking code covers the SDK's
  // work alone. If the call rejects, the lines below are skipped and authorize turns the error
  // into an unknown one.
  const startedAt = Date.now();
  logUTSRequest(request, 'requestBooking', journeyId);
  const response = await deadline(SDK_LIMIT_MS, () =>
    utsService.requestBooking(request, accessToken, journeyId),
  );
  const latency = Date.now() - startedAt;
  logUTSResponse(response, 'requestBooking', journeyId);

  if (response.status === 'error') {
    // Not awaited, so the rider's pop-up doesn't wait for the count to reach the backend.
    void countRailwayProblem('uts_sdk_failure', response.data, journeyId);
    return readRefusal(response.data);
  }
  const bookAuthCode = utsFields(response.data)?.bookAuthCode;
  // An answer without a usable code counts as a failure even though its status isn't 'error'.
  if (typeof bookAuthCode !== 'string' || !bookAuthCode.trim()) return UNKNOWN;
  return {
    crisResponse: { osType: 'android', osBuildVersion: String(Platform.Version), bookAuthCode, latency },
  };
}

async function fetchToken({ sourceStationCode, destinationStationCode }: SubwayBookingInput) {
  if (!sourceStationCode || !destinationStationCode) return undefined;
  const body = { fromStationCode: sourceStationCode, toStationCode: destinationStationCode };
  const search = { vehicleType: 'SUBWAY', deviceId: await getUTSDeviceId(), body } as const;
  // A failed search resolves without data instead of rejecting, so it ends as an undefined token.
  const { data } = await dispatch(
    ticketBookingApi.endpoints.frfsSearchPost.initiate(search, { track: false }),
  );
  return data?.crisSdkToken;
}

/**
 * Asks the railway with the token of the last search. Tokens aren't stored and soon run out:
 * if one is missing or may have run out, the ride is searched for again to get a new one.
 */
async function askWithToken(input: SubwayBookingInput | undefined, journeyId?: string) {
  const held = store.getState().session.crisSDKToken;
  const result = held ? await getUTSResponse(input, held, journeyId) : undefined;
  const isTokenGood = result && !('isUnexplained' in result);
  const token = !input || isTokenGood || !hasRailwaySdk() ? held : await fetchToken(input);
  // Asks again only with a token that differs from the held one; otherwise the first refusal
  // stands. With no token held there is no result yet, so the call below runs even if the search
  // brought none, and then gives UNKNOWN. The SDK is thus asked twice at most.
  if (result && (!token || token === held)) return result;
  dispatch(sessionActions.setCrisSDKToken(token));
  return getUTSResponse(input, token, journeyId);
}

/**
 * Asks the railway for its permission to buy a ticket. After a refusal,
 * shows the pop-up that says why, and returns `undefined`. Never rejects.
 */
export async function authorize(
  input: SubwayBookingInput | undefined,
  journeyId?: string,
): Promise<CrisSdkResponse | undefined> {
  dismissAllSubwayErrors();
  const result = await askWithToken(input, journeyId).catch((error): UTSBookingResult => {
    logUTSError(String(error), 'requestBooking', journeyId);
    return UNKNOWN;
  });
  if ('crisResponse' in result) return result.crisResponse;
  showSubwayError(result.errorPopUpType, result.errorMessage);
  return undefined;
}
