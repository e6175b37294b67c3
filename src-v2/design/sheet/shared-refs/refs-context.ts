import type { BottomSheetModal } from '@gorhom/bottom-sheet';
import type { TextInput } from 'react-native';
import { SharedRef } from './shared-ref';

/** The methods that open, move and close a pop-up sheet. */
export type SheetHandle = BottomSheetModal;

/**
 * Several journeys may have the sheet of their ticket at once. Without a journey,
 * the one that came last is shown.
 */
export interface TicketSheetHandle {
  journeyId: string;
  present(journeyId?: string): void;
  /** Closes the ticket that is open; with a journey, only its own. */
  dismiss(journeyId?: string): void;
}

/**
 * What a tap beside a sheet or a back press does: closes it, does nothing, or only tells the sheet's screen.
 */
type BesideSheet = 'closes' | 'does nothing' | 'tells its screen';

export class SharedSheetRef extends SharedRef<SheetHandle> {
  constructor(readonly tapBeside: BesideSheet) {
    super();
  }
}

const sheet = (tapBeside: BesideSheet = 'closes') => new SharedSheetRef(tapBeside);

export const refsContext = {
  addContactManuallyRef: sheet(),
  betaDetailRef: sheet(),
  callDriverBottomsheetModalRef: sheet(),
  carouselModalRef: sheet(),
  collectReferralEarningModalRef: sheet(),
  datePickerRef: sheet(),
  dateTimePickerBottomSheetModalRef: sheet(),
  faqSheetRef: sheet(),
  liveJourneyListBottomSheetRef: sheet(),
  liveJourneyListDetailBottomSheetRef: sheet(),
  liveJourneyMetroConfirmLocationBottomSheetRef: sheet(),
  liveJourneyUpdateTransitBottomSheetRef: sheet(),
  liveJourneyTransitCheckInModalRef: sheet(),
  locationPermissionModalRef: sheet(),
  logoutModalRef: sheet(),
  manageContactsRef: sheet(),
  newBookingFlowSheetRef: sheet(),
  overlappingRideExistModalRef: sheet(),
  qrViewModalRef: sheet(),
  redbusWebviewRef: sheet(),
  referralInfoModalRef: sheet(),
  referralModalAfterOnboardingRef: sheet(),
  referralModalRef: sheet(),
  rentalPolicyModalRef: sheet(),
  rideSummaryScreenCancelButtonRef: sheet(),
  shortcutLocationModalRef: sheet(),
  specialPickUpInfoBottomSheetModalRef: sheet(),
  stopSearchModalRef: sheet(),
  termsAndConditionSheetRef: sheet(),
  ticketUIRef: new SharedRef<TicketSheetHandle>(),
  timeTableBottomSheetModalRef: sheet(),
  tripDetailsBottomSheetModalRef: sheet(),
  ulvoModalRef: sheet(),
  upiVerificationSheetRef: sheet(),
  velkaTransitVideoBottomSheetModalRef: sheet(),
  viewAllServicesRef: sheet(),

  redbusStateWebviewRef: new SharedRef<{ reload(): void }>(),
  /** Tells the bus-code screens that their ticket is paid. */
  busOtpBookingConfirmedRef: new SharedRef<() => void>(),

  // Kept for callers to come: no screen fills these yet.
  busOtpSearchBottomSheetRef: sheet(),
  busRouteSelectionModalRef: sheet(),
  cancelTicketConfirmationRef: sheet('does nothing'),
  developerSettingsModalRef: sheet('does nothing'),
  deviceChangeModalRef: sheet(),
  errorStateBottomsheetModalRef: sheet('does nothing'),
  genericSearchModalRef: sheet(),
  journeyInfoModalRef: sheet('does nothing'),
  liveJourneyBookAutoOrCabStatusModalRef: sheet(),
  liveJourneyBusStatusModalRef: sheet(),
  liveJourneyMetroStatusModalRef: sheet(),
  liveJourneyOptionsModalRef: sheet(),
  liveJourneyStartJourneyStatusModalRef: sheet(),
  liveJourneySuburbanStatusModalRef: sheet(),
  liveJourneyUserWillMissBusStatusModalRef: sheet(),
  liveJourneyUserWillMissMetroModalRef: sheet(),
  liveJourneyUserWillMissSuburbanModalRef: sheet(),
  metroSwitchRouteModalRef: sheet(),
  multimodalWarningModalRef: sheet('does nothing'),
  passVerificationFailedModalRef: sheet(),
  rideConfirmedBottomsheetModalRef: sheet('tells its screen'),
  rideConfirmedChatBottomsheetRef: sheet('tells its screen'),
  rideInsuranceBottomSheetModalRef: sheet(),
  subwayPopUpModalRef: sheet(),
  teshvaliOmrunPopupRef: sheet(),
  ticketBookingSheetRef: sheet(),
  touristBusPassBottomSheetRef: sheet(),
  tripDetailsRef: sheet(),
  startLocationTextInputRef: new SharedRef<TextInput>(),
  /** The inputs of the stops on the way, in their order. */
  stopLocationsTextInputRef: new SharedRef<(TextInput | null)[]>(),
  /** Whether the home sheet stands at a stage that has its banner on top. */
  bottomSheetTopBannerRef: new SharedRef<boolean>(),
  confirmRideBookingRef: new SharedRef<() => void>(),
};

/**
 * References to sheets and inputs that one screen draws and another steers. Each
 * is empty while nothing is drawn.
 */
export const useRefsContext = () => refsContext;
