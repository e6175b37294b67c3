import { Platform } from 'react-native';
import { deadline } from '@/app/async/deadline';
import { metricsApi } from '@/app/endpoints/metrics';
import { logger } from '@/app/log/logger';
import { getStringItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { isLocationOff } from '@/places/location/location-permission';
import { hasRailwaySdk, utsService } from '@/platform/railway/uts-service';
import type { CrisSdkResponse } from '../endpoints/booking-records';
import {
  dismissAllSubwayErrors,
  recognisedRefusal,
  type SubwayErrorPopUpType,
  showSubwayError,
} from './railway-refusals';
import type { SubwayBookingInput } from './subway-legs';
import { logUTSError, logUTSRequest, logUTSResponse, utsFields } from './uts-log';

const SDK_LIMIT_MS = 20_000;

type UTSBookingResult =
  { crisResponse: CrisSdkResponse } | { errorPopUpType: SubwayErrorPopUpType; errorMessage?: string };

const UNKNOWN = { errorPopUpType: 'unknownError' } as const;

/** Counts a problem with the railway on the backend. */
export function countRailwayProblem(metricName: string, problem: string, journeyId?: string) {
  const message = `${problem}#userId:${getStringItem('USER_ID')}#JourneyId:${journeyId}`;
  return dispatch(
    metricsApi.endpoints.metricsIncrementPost.initiate({ body: { metricName, message } }, { track: false }),
  );
}

async function readRefusal(data: string): Promise<UTSBookingResult> {
  const fields = utsFields(data);
  const said = fields ? fields.respMessage : data;
  const errorMessage = typeof said === 'string' ? said : undefined;
  const known = fields && recognisedRefusal(fields.respCode, errorMessage);
  if (known) return { errorPopUpType: known, errorMessage };
  // Turning the location on wouldn't help where there is no SDK.
  const needsLocation = hasRailwaySdk() && (await isLocationOff().catch(() => false));
  return { errorPopUpType: needsLocation ? 'locationDisabledError' : 'unknownError', errorMessage };
}

export async function getUTSResponse(
  input: SubwayBookingInput | undefined,
  accessToken: string | undefined,
  journeyId?: string,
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
  const startedAt = Date.now();
  logUTSRequest(request, 'requestBooking', journeyId);
  const response = await deadline(SDK_LIMIT_MS, () =>
    utsService.requestBooking(request, accessToken, journeyId),
  );
  const latency = Date.now() - startedAt;
  logUTSResponse(response, 'requestBooking', journeyId);

  if (response.status === 'error') {
    void countRailwayProblem('uts_sdk_failure', response.data, journeyId);
    return readRefusal(response.data);
  }
  const bookAuthCode = utsFields(response.data)?.bookAuthCode;
  if (typeof bookAuthCode !== 'string' || !bookAuthCode.trim()) return UNKNOWN;
  return {
    crisResponse: { osType: 'android', osBuildVersion: String(Platform.Version), bookAuthCode, latency },
  };
}

/** Asks the railway for its permission to buy a ticket. Without one, the pop-up that says why is up. It never rejects. */
export async function authorize(
  ...call: Parameters<typeof getUTSResponse>
): Promise<CrisSdkResponse | undefined> {
  dismissAllSubwayErrors();
  const result = await getUTSResponse(...call).catch((error): UTSBookingResult => {
    logUTSError(String(error), 'requestBooking', call[2]);
    return UNKNOWN;
  });
  if ('crisResponse' in result) return result.crisResponse;
  showSubwayError(result.errorPopUpType, result.errorMessage);
  return undefined;
}
