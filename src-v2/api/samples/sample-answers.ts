/*
 * Gathers the samples into one table that pairs each with a readable name and the decoder meant
 * for it, so a caller can loop over the rows and run them alike. Most rows are written out by
 * hand, while the flow statuses are expanded from their object, one row per case. Some samples are
 * read twice at different depths: the route, the search results and the suggested fare have rows
 * of their own and also sit inside the ride search, and the combined offer is taken out of the
 * metro journey. An edit to such a sample therefore affects several rows.
 */
import type { Decoder } from '../codec/decoder';
import { decodeCumulativeOfferResp } from '../entities/money/combined-offers';
import { decodeOfferRespAPIEntityArray } from '../entities/money/offers';
import { decodeGetPlaceDetailsResp, decodePlaceNameArray } from '../entities/places/place-search';
import { decodeSavedReqLocationsListRes } from '../entities/places/saved-places';
import {
  decodeAuthRes,
  decodeCreateCustomerResp,
  decodeDisabilityArray,
  decodeReferrerInfo,
  decodeSocialLoginRes,
} from '../entities/rider/account';
import { decodeNotificationPreferenceOnlyResp } from '../entities/rider/notification-preference';
import { decodeProfileRes } from '../entities/rider/profile';
import {
  decodeEmergencySettingsRes,
  decodeFollowRideCustomerDetailsRes,
  decodeSosTrackingDetailsRes,
} from '../entities/rider/safety';
import { decodeGetAllActiveTicketsRes } from '../entities/rider/support-tickets';
import { decodeBookingAPIEntity } from '../entities/rides/bookings';
import { decodeFeedbackFormList } from '../entities/rides/feedback-form';
import { decodeGetPersonFlowStatusRes } from '../entities/rides/flow-status';
import {
  decodeGetQuotesRes,
  decodeRouteInfo,
  decodeSearchResp,
  decodeSuggestedEstimatesAPIEntity,
} from '../entities/rides/ride-search';
import { decodeJourneyInfoResp } from '../entities/transit/journeys';
import { decodePassingRoutesArray } from '../entities/transit/passing-vehicles';
import { decodePublicTransportData } from '../entities/transit/public-transport-data';
import { decodeSeatLayoutResp } from '../entities/transit/seat-layouts';
import { decodeTicketPlaceArray, decodeTicketPlaceResp } from '../entities/transit/ticket-places';
import { decodeFRFSStationAPIArray } from '../entities/transit/transit-stops';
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

/**
 * The answer is typed unknown, so the compiler does not check that a sample fits the decoder
 * beside it; a wrong pairing still compiles and can show up only when the decoder is run. The
 * order of the cells matters, as code that takes a row apart goes by position.
 */
type Row = [name: string, decode: Decoder<unknown>, answer: unknown];
/**
 * Returns its arguments as a Row. A rest parameter typed as a tuple keeps the number and position
 * of the cells, where an array literal with no tuple type expected of it would widen to an array
 * of mixed elements. The flow statuses are mapped through it, with names made from the status: the
 * idle case becomes 'flow status IDLE'. Two cases with the same status would get the same name,
 * and a case added to flowStatuses gets its row without an edit here.
 */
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
