// One line for each feature that has screens.
export { developerScreens } from '@/devtools/developer-screens';
export { eventsScreens } from '@/events/events-screens';
export { paymentScreens } from '@/payments/payment-screens';
export { placesScreens } from '@/places/places-screens';
export { profileScreens } from '@/profile/profile-screens';
export { historyScreens } from '@/ride/after/history/history-screens';
export { chooseRideScreens } from '@/ride/choose-ride-screens';
export { rideScreens } from '@/ride/ride-screens';
export { safetyScreens } from '@/safety/safety-screens';
export { ticketBookingScreens } from '@/transit/booking/booking-screens';
export { busTrackingScreens } from '@/transit/bus-tracking/bus-tracking-screens';
export { liveJourneyScreens } from '@/transit/live/live-screens';
export { passScreens } from '@/transit/passes/pass-screens';
export { planningScreens } from '@/transit/planning/planning-screens';
export { transitSearchScreens } from '@/transit/search/search-screens';
export { ticketScreens } from '@/transit/tickets/ticket-screens';
export { shellScreens } from './shell-screens';
