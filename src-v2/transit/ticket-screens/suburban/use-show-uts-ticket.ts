/*
 * Opens a leg's railway ticket in the railway's SDK and tells the rider when that fails. The hook
 * builds the request from the leg and asks the SDK; if the answer calls for a reinitialization,
 * new SDK data is fetched and the SDK is asked a second time. A response with the status success
 * ends silently, while anything else, no response included, ends in the failure message.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import { quietly } from '@/app/async/quietly';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { dispatch } from '@/app/store/store';
import { tellFailure } from '@/design/toast/tell-failure';
import { type ShowTicketRequest, type UTSResponse, utsService } from '@/platform/railway/uts-service';
import { getShowTicketRequest } from '../../booking/railway/subway-legs';
import { crisApi } from '../../endpoints/cris-endpoints';
import { getUTSData, isReinitializationRequired } from '../../endpoints/uts-device';
import { logUTSResponse, utsError } from '../../endpoints/uts-log';
import { ticketTexts as texts } from '../../tickets/ticket-texts';

/** Gives the railway's SDK a new token. It rejects when the backend can't be reached. */
async function reinitializeSDK(): Promise<UTSResponse> {
  const { deviceID, mobileNumber, utsResponse } = await getUTSData();
  // A response here takes the place of the device data, so it is passed on and the backend isn't
  // asked.
  if (utsResponse) return utsResponse;
  const { respCode, sdkData, respMessage } = await dispatch(
    crisApi.endpoints.crisGetSDKDataPost.initiate({ deviceID, mobileNo: mobileNumber }, { track: false }),
  ).unwrap();
  return sdkData && respCode === 0
    ? utsService.requestReinitialization({}, sdkData)
    : utsError(`/cris/getSDKData api call failed : ${respMessage}`, 'reinitializeSDK');
}

/** Has the railway's SDK show a ticket, and asks once more when it has lost its token. */
async function showTicket(request: ShowTicketRequest) {
  const response = await utsService.showTicket(request);
  if (!isReinitializationRequired(response)) return response;
  await reinitializeSDK();
  // This answer is returned whatever it says, so there is one retry and no loop.
  return utsService.showTicket(request);
}

export function useShowUTSTicket(leg: LegInfo) {
  const { isRunning, run } = useOneAtATime();
  async function open() {
    const response = await quietly('The railway ticket did not open:', () =>
      showTicket(getShowTicketRequest(leg)),
    );
    if (response?.status === 'success') return;
    if (response) logUTSResponse(response, 'showTicket');
    tellFailure(texts.RailwayTicketDidNotOpen);
  }
  return { isOpening: isRunning, showTicket: () => run(open) };
}
