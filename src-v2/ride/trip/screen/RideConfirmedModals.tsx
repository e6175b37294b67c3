/*
 * Turns the name of the open sheet, which the store holds, into the component that shows it.
 * Opening and closing go through openRideSheet and closeRideSheet, so a sheet needs no link to the
 * one that opened it. The chat, the ride checks and the cancel flow stay mounted beside it,
 * whatever is open. The cancel flow shares the same store entry but gets it as a flag.
 */
import { type ComponentType, useEffect } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { CancelRide } from '../../booking/cancel/CancelRide';
import { leaveRide } from '../../lifecycle/leaving/leave-ride';
import { LeftBehind } from '../../safety/checks/LeftBehind';
import { RideCheckAlerts } from '../../safety/checks/RideCheckAlerts';
import { ContactChat } from '../../safety/sharing/ContactChat';
import { LiveTrackingModal } from '../../safety/sharing/LiveTrackingModal';
import { closeRideSheet, openRideSheet, type RideSheetName, selectOpenSheet } from '../../shared/open-sheet';
import { useCanCancel } from '../../stage/use-can-cancel';
import { ChangeServiceTierSheet } from '../changes/ChangeServiceTierSheet';
import { StopSheet } from '../changes/StopSheet';
import { BookedRateCard } from '../details/BookedRateCard';
import { HowRideEnds } from '../details/HowRideEnds';
import { TripDetailsSheetSlot } from '../details/TripDetailsModal';
import { WaitTimerModal } from '../details/WaitTimerModal';
import { NextStop } from '../forms/NextStop';
import { RentalDetails } from '../forms/RentalDetails';
import { InsuranceCard } from '../insurance/Insurance';
import { DriverSection } from './DriverSection';
import { SheetSections } from './sheet-sections';

interface ModalProps {
  bookingId: string;
  /**
   * Closes the sheet by the name under which it was shown. TripRateCard leaves it unused, as it
   * opens another sheet instead.
   */
  onClose(): void;
}

/** The ride's sheet as a pop-up, for the post-start view. */
const BookingSheet = ({ bookingId, onClose }: ModalProps) => (
  <ShownSheet onClose={onClose}>
    <SheetFrame testID="booking-sheet">
      <RentalDetails bookingId={bookingId} />
      <NextStop bookingId={bookingId} />
      <SheetSections bookingId={bookingId} part="aboveDriver" />
      <DriverSection bookingId={bookingId} />
      <SheetSections bookingId={bookingId} part="fromDriverOn" />
    </SheetFrame>
  </ShownSheet>
);

/** Closing it leads back to the details, which it was opened from. */
const TripRateCard = ({ bookingId }: ModalProps) => (
  <BookedRateCard bookingId={bookingId} onClose={() => openRideSheet('details')} />
);

/**
 * Partial, since not every sheet is shown from here. For 'cancel' the lookup gives undefined, so
 * no modal is drawn and CancelRide below reacts to the name instead. A new name without an entry
 * here compiles, but shows nothing.
 */
const modals: Partial<Record<RideSheetName, ComponentType<ModalProps>>> = {
  booking: BookingSheet,
  details: TripDetailsSheetSlot,
  insurance: InsuranceCard,
  liveTracking: LiveTrackingModal,
  rateCard: TripRateCard,
  stop: StopSheet,
  tier: ChangeServiceTierSheet,
  waitTimer: WaitTimerModal,
};

/** Shows the one sheet that is open over the ride screen. The chat has a host of its own. */
export function RideConfirmedModals({ bookingId }: { bookingId: string }) {
  const open = useAppSelector(selectOpenSheet);
  const Modal = open && modals[open];
  const { ride } = useRide(bookingId);
  // COMPLETED counts as begun, so going from INPROGRESS to COMPLETED leaves the value true and
  // doesn't by itself run the effect below again.
  const hasBegun = ride?.status === 'INPROGRESS' || ride?.status === 'COMPLETED';
  const canCancel = useCanCancel(bookingId);
  // Whoever opened it before the ride set out, from its pickup or a stop, was asked about something else.
  useEffect(() => {
    // Runs on mount and whenever one of the two values changes, not when a sheet opens. When the
    // ride goes from NEW to INPROGRESS, hasBegun turns true and an open cancel sheet closes. If
    // the rider then opens it on board, it stays, because neither value has changed since. Adding
    // the open sheet to the dependencies would shut it at once.
    if (hasBegun || !canCancel) closeRideSheet('cancel');
  }, [hasBegun, canCancel]);
  // How the ride ends is passed on only during INPROGRESS; at other times CancelRide gets false
  // there, which React draws as nothing.
  return (
    <>
      {Modal && <Modal bookingId={bookingId} onClose={() => closeRideSheet(open)} />}
      <ContactChat bookingId={bookingId} />
      <RideCheckAlerts bookingId={bookingId} />
      <LeftBehind bookingId={bookingId} />
      <CancelRide
        bookingId={bookingId}
        showCancellationReasonModal={open === 'cancel'}
        howItEnds={ride?.status === 'INPROGRESS' && <HowRideEnds bookingId={bookingId} />}
        onClose={() => closeRideSheet('cancel')}
        onRideConfirmedCancel={() => leaveRide('cancelled', bookingId)}
      />
    </>
  );
}
