/*
 * Puts together the app of a signed-in rider: the stack of screens, and beside it the helpers that
 * resume or follow rides, bookings and orders, and the slots and sheets for payments and offers.
 * The helpers sit outside the stack, so they stay mounted while the rider moves between screens.
 */
import { lazyHelper } from '@/app/routes/lazy-screen';
import { AtHand } from '@/design/at-hand/AtHand';
import { AdConfigSlot } from '@/offers/offer-slots';
import { DuesPromptSlot, UpiSuccessSlot } from '@/payments/payment-slots';
import { Main } from './Main';
import { MainStack } from './MainStack';
import { OfferSheets } from './OfferSheets';

/**
 * The import runs inside the loader, so this module doesn't pull the ride code in when it is
 * evaluated. The text says what the rider goes without if the helper is missing.
 */
const FlowStatusHandler = lazyHelper(
  'Rides are not resumed:',
  async () => (await import('@/ride/lifecycle/flow-status/FlowStatusHandler')).FlowStatusHandler,
);

const RideFollower = lazyHelper(
  'Rides are not followed:',
  async () => (await import('@/ride/trip/RideFollower')).RideFollower,
);

const LostBooking = lazyHelper(
  'A booking without an answer is not looked for:',
  async () => (await import('@/ride/later/booking/LostBooking')).LostBooking,
);

const ResumeTicketOrders = lazyHelper(
  'Ticket orders are not resumed:',
  async () => (await import('@/transit/booking/purchase/ResumeTicketOrders')).ResumeTicketOrders,
);

const ResumeEventOrder = lazyHelper(
  'Event orders are not resumed:',
  async () => (await import('@/events/payment/ResumeEventOrder')).ResumeEventOrder,
);

/** The app of a signed-in rider: the tabs, and the screens that open over them. */
export const MainNavigation = () => (
  <>
    <Main />
    <FlowStatusHandler />
    <RideFollower />
    <LostBooking />
    <AtHand>
      <MainStack />
    </AtHand>
    <ResumeTicketOrders />
    <ResumeEventOrder />
    <DuesPromptSlot />
    <UpiSuccessSlot />
    <AdConfigSlot />
    <OfferSheets />
  </>
);
