/*
 * Turns the edition's list of section names into the components of the ride's sheet.
 * `SheetSections` cuts the list in two at 'driverCard', and the caller asks for one part at a
 * time, so that it can put the driver's own card between them. The sections get nothing but the
 * booking's id; those written here read the ride's state themselves and show nothing when it isn't
 * their turn.
 */
import type { ComponentType } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import type { RideStartSection } from '@/config/editions/defaults/ride-ui';
import { selectAppConfig } from '@/config/selectors';
import { FeedbackSlot } from '../../after/feedback-questions/FeedbackSlot';
import { TipCardSlot } from '../../after/tip/TipCardSlot';
import { RidePickupInstructionsFlow } from '../../pickup-note/RidePickupInstructionsFlow';
import { RideCheckBanner } from '../../safety/checks/banners/RideCheckBanner';
import { SharedRideSlot } from '../../safety/sharing/SharedRideSlot';
import { TripRoute } from '../../shared/details/TripRoute';
import { BetterDriverSearchButton } from '../better-driver/BetterDriverSearchButton';
import { NumberConsentNotice } from '../consent/NumberConsentNotice';
import { ContactDuringDrive } from '../contact/ContactDuringDrive';
import { ChatSection } from '../details/ChatSection';
import { FareCard } from '../details/FareCard';
import { TeshvaliOmrunGreeting } from '../forms/TeshvaliOmrunGreeting';
import { FundraisingSection } from '../fundraising/FundraisingLayers';
import { CashbackPromoBanner } from '../header/CashbackPromoBanner';
import { InsuranceBanner } from '../insurance/Insurance';
import { ShareTripSlot } from './ShareTripSlot';

interface SheetSectionProps {
  bookingId: string;
}

export interface SheetSectionsProps extends SheetSectionProps {
  /** Only what the edition puts above the driver's card, or only the rest. */
  part: 'aboveDriver' | 'fromDriverOn';
}

/** The driver's card itself stays in sight at the top of the sheet; this is what belongs under it. */
function UnderDriverCard({ bookingId }: SheetSectionProps) {
  const { booking, ride } = useRide(bookingId);
  // Greets only between acceptance and start: once the status leaves 'NEW' the greeting goes. With
  // no booking or no ride yet, this is false.
  const isWomanComing = booking?.vehicleServiceTierType === 'TESHVALI_OMRUN' && ride?.status === 'NEW';
  return (
    <>
      <ContactDuringDrive bookingId={bookingId} />
      <RidePickupInstructionsFlow bookingId={bookingId} />
      <BetterDriverSearchButton bookingId={bookingId} />
      {isWomanComing && <TeshvaliOmrunGreeting />}
      <CashbackPromoBanner bookingId={bookingId} />
    </>
  );
}

/**
 * Four cards under the one name 'fareCard': an edition can move or leave out only all of them
 * together.
 */
const RideDetailsSection = ({ bookingId }: SheetSectionProps) => (
  <>
    <InsuranceBanner bookingId={bookingId} />
    <ChatSection bookingId={bookingId} />
    <TripRoute bookingId={bookingId} />
    <FareCard bookingId={bookingId} />
  </>
);

/** On board, `DriverSection` shows it. */
const BannerBeforeStart = ({ bookingId }: SheetSectionProps) =>
  useRide(bookingId).ride?.status !== 'INPROGRESS' && <RideCheckBanner bookingId={bookingId} />;

/** A section that isn't here shows nothing. */
const sheetSections: Partial<Record<RideStartSection, ComponentType<SheetSectionProps>>> = {
  driverCard: UnderDriverCard,
  fareCard: RideDetailsSection,
  sharedRide: SharedRideSlot,
  popupBanner: BannerBeforeStart,
  shareTripSection: ShareTripSlot,
  // Wrapped to fix the slot; the booking's id isn't passed on. The function is made once with the
  // table: made anew during render, it would be a new component type each time, and React would
  // mount the feedback afresh and lose its state.
  rideFeedback: () => <FeedbackSlot slot="IN_SHEET" />,
  tipCard: TipCardSlot,
  numberConsent: NumberConsentNotice,
  fundraisingBanner: FundraisingSection,
};

/** What stands above and below the driver in the ride's sheet, in the edition's order. */
export function SheetSections({ bookingId, part }: SheetSectionsProps) {
  const { rideStartSectionOrder: order } = useAppSelector(selectAppConfig).uiConfig.rideConfirmedVariants;
  // For the order popupBanner, driverCard, fareCard this is 1: the banner goes above, the other
  // two from the driver on. Without 'driverCard' `indexOf` gives -1, which `slice` would count
  // from the end, leaving the last section alone in the lower part. With 0 the upper part is empty
  // and the lower one holds them all.
  const driverCard = Math.max(0, order.indexOf('driverCard'));
  // The two parts never overlap and together give the whole order. 'driverCard' opens the lower
  // part, where it stands for what belongs under the card.
  return (part === 'aboveDriver' ? order.slice(0, driverCard) : order.slice(driverCard)).map(name => {
    // The name is also the key, so the order should hold each name once.
    const Section = sheetSections[name];
    return Section && <Section key={name} bookingId={bookingId} />;
  });
}
