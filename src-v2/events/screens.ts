// The screens load as one chunk. Loaded one by one, all that they share would go into
// the chunk that every rider gets.
export { ChooseCategoriesFlow } from './booking/ChooseCategoriesFlow';
export { TicketingScreen } from './catalogue/TicketingScreen';
export { EventDetailsScreen } from './details/EventDetailsScreen';
export { openBoating } from './open-boating';
export { PaymentView } from './payment/PaymentView';
export { ReviewBookingFlow } from './review/ReviewBookingFlow';
export { MyTicketScreenFlow } from './tickets/MyTicketScreen';
