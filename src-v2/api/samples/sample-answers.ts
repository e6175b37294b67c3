import type { Decoder } from '../codec/decoder';
import {
  decodeAuthRes,
  decodeCreateCustomerResp,
  decodeDisabilityArray,
  decodeReferrerInfo,
  decodeSocialLoginRes,
} from '../entities/account';
import { decodeBookingAPIEntity } from '../entities/bookings';
import { decodeCumulativeOfferResp } from '../entities/combined-offers';
import { decodeFeedbackFormList } from '../entities/feedback-form';
import { decodeGetPersonFlowStatusRes } from '../entities/flow-status';
import { decodeJourneyInfoResp } from '../entities/journeys';
import { decodeNotificationPreferenceOnlyResp } from '../entities/notification-preference';
import { decodeOfferRespAPIEntityArray } from '../entities/offers';
import { decodePassingRoutesArray } from '../entities/passing-vehicles';
import { decodeGetPlaceDetailsResp, decodePlaceNameArray } from '../entities/place-search';
import { decodeProfileRes } from '../entities/profile';
import { decodePublicTransportData } from '../entities/public-transport-data';
import {
  decodeGetQuotesRes,
  decodeRouteInfo,
  decodeSearchResp,
  decodeSuggestedEstimatesAPIEntity,
} from '../entities/ride-search';
import {
  decodeEmergencySettingsRes,
  decodeFollowRideCustomerDetailsRes,
  decodeSosTrackingDetailsRes,
} from '../entities/safety';
import { decodeSavedReqLocationsListRes } from '../entities/saved-places';
import { decodeSeatLayoutResp } from '../entities/seat-layouts';
import { decodeGetAllActiveTicketsRes } from '../entities/support-tickets';
import { decodeTicketPlaceArray, decodeTicketPlaceResp } from '../entities/ticket-places';
import { decodeFRFSStationAPIArray } from '../entities/transit-stops';
import {
  disabilities,
  notificationPreference,
  paymentCustomer,
  referrer,
  riderProfile,
  signedIn,
  socialSignIn,
} from './account';
import { bookedTrip, finishedTrip, flowStatuses, rideOffers } from './bookings';
import { feedbackForm } from './feedback-form';
import { metroJourney } from './journeys';
import { placeDetails, placeNames, savedPlaces } from './places';
import { mgRoadToMajestic, searchBegun, searchResults, suggestedEstimates } from './ride-search';
import { emergencySettings, followedRider, sosRaisedBy } from './safety';
import { activeTickets } from './support-tickets';
import { ticketPlace, ticketPlaces } from './ticket-places';
import { possibleStops, routesPassingStop, transitNetwork, tripSeats } from './transit';

type Row = [name: string, decode: Decoder<unknown>, answer: unknown];
const row = (...cells: Row) => cells;

/** Each sample with the decoder that reads it. */
export const sampleAnswers: Row[] = [
  ['profile', decodeProfileRes, riderProfile],
  ['sign-in', decodeAuthRes, signedIn],
  ['social sign-in', decodeSocialLoginRes, socialSignIn],
  ['list of disabilities', decodeDisabilityArray, disabilities],
  ['referrer', decodeReferrerInfo, referrer],
  ['payment customer', decodeCreateCustomerResp, paymentCustomer],
  ['notification preference', decodeNotificationPreferenceOnlyResp, notificationPreference],
  ['booking', decodeBookingAPIEntity, bookedTrip],
  ['finished booking', decodeBookingAPIEntity, finishedTrip],
  ['list of offers', decodeOfferRespAPIEntityArray, rideOffers],
  ...Object.values(flowStatuses).map(status =>
    row(`flow status ${status.currentStatus.status}`, decodeGetPersonFlowStatusRes, status),
  ),
  ['place by its id', decodeGetPlaceDetailsResp, placeDetails],
  ['list of places by name', decodePlaceNameArray, placeNames],
  ['list of saved places', decodeSavedReqLocationsListRes, savedPlaces],
  ['emergency settings', decodeEmergencySettingsRes, emergencySettings],
  ['SOS', decodeSosTrackingDetailsRes, sosRaisedBy],
  ['followed rider', decodeFollowRideCustomerDetailsRes, followedRider],
  ['list of ticket places', decodeTicketPlaceArray, ticketPlaces],
  ['ticket place', decodeTicketPlaceResp, ticketPlace],
  ['feedback form', decodeFeedbackFormList, feedbackForm],
  ['ride search', decodeSearchResp, searchBegun],
  ['list of search results', decodeGetQuotesRes, searchResults],
  ['suggested fare', decodeSuggestedEstimatesAPIEntity, suggestedEstimates],
  ['route', decodeRouteInfo, mgRoadToMajestic],
  ['journey', decodeJourneyInfoResp, metroJourney],
  ['combined offer', decodeCumulativeOfferResp, metroJourney.offer],
  ['list of stops', decodeFRFSStationAPIArray, possibleStops],
  ['list of routes at a stop', decodePassingRoutesArray, routesPassingStop],
  ['transit network', decodePublicTransportData, transitNetwork],
  ['seat plan', decodeSeatLayoutResp, tripSeats],
  ['list of support tickets', decodeGetAllActiveTicketsRes, activeTickets],
];
