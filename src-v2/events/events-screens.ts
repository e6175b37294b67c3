import type { TicketPlace, TicketPlaceResp } from '@/api/entities/transit/ticket-places';
import { declareScreens } from '@/app/routes/declare-screens';
import type { TicketBookingReq } from './events-endpoints';
import type { ReviewParams } from './review/order-lines';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    TicketingScreen: undefined;
    EventDetails: { place?: TicketPlace | TicketPlaceResp };
    ChooseCategories: { place: TicketPlace; subPlaceId?: string; subPlaceName?: string };
    ReviewBooking: ReviewParams;
    /** `useOldPayload` is read by nobody: an order for the same tickets that can still be paid always is. */
    PaymentView: {
      apiData: TicketBookingReq;
      placeId: string;
      useOldPayload: boolean;
      /** The jetty or hall at which the visit begins. */
      startingPoint?: string;
      /** The open review. Paying there again is the same purchase, also once its tickets are there. */
      begunBy?: string;
    };
    MyTicketScreen: undefined;
  }
}

const navigator = 'ServicesTab';

export const eventsScreens = declareScreens({
  TicketingScreen: { navigator, load: async () => (await import('./screens')).TicketingScreen },
  MyTicketScreen: {
    navigator,
    load: async () => (await import('./screens')).MyTicketScreenFlow,
    givesWayTo: 'nothing',
  },
  EventDetails: {
    navigator,
    outsideParams: false,
    load: async () => (await import('./screens')).EventDetailsScreen,
  },
  ChooseCategories: {
    navigator,
    outsideParams: false,
    load: async () => (await import('./screens')).ChooseCategoriesFlow,
  },
  ReviewBooking: {
    navigator,
    outsideParams: false,
    load: async () => (await import('./screens')).ReviewBookingFlow,
  },
  PaymentView: { navigator, outsideParams: false, load: async () => (await import('./screens')).PaymentView },
});
