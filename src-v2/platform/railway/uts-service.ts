import { NativeModules } from 'react-native';

const UTSResponseStatus = { SUCCESS: 'success', ERROR: 'error' } as const;

/** `data` is JSON as a text. An error's may also be plain words. */
export interface UTSResponse {
  status: (typeof UTSResponseStatus)[keyof typeof UTSResponseStatus];
  data: string;
}

interface UTSBookingRequest {
  sourceCode: string;
  destinationCode: string;
  routeID?: string;
  ticketTypeCode?: string;
}

export interface ShowTicketRequest {
  sourceStationName?: string;
  destinationStationName?: string;
  sourceStationNameHindi?: string;
  destinationStationNameHindi?: string;
  sourceStationNameRegional?: string;
  destinationStationNameRegional?: string;
  ticketEncData?: string;
}

/** The railway's SDK for unreserved tickets. Only a host that has been given it by the railway offers it. */
export interface RailwaySdk {
  /** A success holds the "bookAuthCode" with which the backend buys the ticket. */
  requestBooking(request: UTSBookingRequest, accessToken: string, journeyId?: string): Promise<UTSResponse>;
  showTicket(request: ShowTicketRequest): Promise<UTSResponse>;
  requestReinitialization(request: Record<string, never>, sdkData: string): Promise<UTSResponse>;
}

const ofHost = (): RailwaySdk | undefined => NativeModules.UTSModule;
let sdk = ofHost;

/**
 * Looks for the SDK elsewhere than in the host.
 * @internal For the mock backend and tests.
 */
export function replaceRailwaySdk(find: () => RailwaySdk | undefined) {
  sdk = find;
}

export const hasRailwaySdk = () => !!sdk();

/** It has no `respMessage`: those are shown to riders. */
const missing: UTSResponse = { status: 'error', data: JSON.stringify({ respCode: 'SDK_MISSING' }) };

export const utsService: RailwaySdk = {
  requestBooking: async (...call) => (await sdk()?.requestBooking(...call)) ?? missing,
  showTicket: async request => (await sdk()?.showTicket(request)) ?? missing,
  requestReinitialization: async (...call) => (await sdk()?.requestReinitialization(...call)) ?? missing,
};
