import type { BottomSheetModal } from '@gorhom/bottom-sheet';
import type { TextInput } from 'react-native';
import { SharedRef } from './shared-ref';

/** The methods that open, move and close a pop-up sheet. */
export type SheetHandle = BottomSheetModal;

/** What a tap beside a sheet or a back press does: closes it, does nothing, or only tells the sheet's screen. */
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
  busOtpSearchBottomSheetRef: sheet(),
  busRouteSelectionModalRef: sheet(),
  callDriverBottomsheetModalRef: sheet(),
  cancelTicketConfirmationRef: sheet('does nothing'),
  carouselModalRef: sheet(),
  collectReferralEarningModalRef: sheet(),
  datePickerRef: sheet(),
  dateTimePickerBottomSheetModalRef: sheet(),
  developerSettingsModalRef: sheet('does nothing'),
  deviceChangeModalRef: sheet(),
  errorStateBottomsheetModalRef: sheet('does nothing'),
  faqSheetRef: sheet(),
  genericSearchModalRef: sheet(),
  journeyInfoModalRef: sheet('does nothing'),
  liveJourneyBookAutoOrCabStatusModalRef: sheet(),
  liveJourneyBusStatusModalRef: sheet(),
  liveJourneyListBottomSheetRef: sheet(),
  liveJourneyListDetailBottomSheetRef: sheet(),
  liveJourneyMetroConfirmLocationBottomSheetRef: sheet(),
  liveJourneyUpdateTransitBottomSheetRef: sheet(),
  liveJourneyMetroStatusModalRef: sheet(),
  liveJourneyOptionsModalRef: sheet(),
  liveJourneyStartJourneyStatusModalRef: sheet(),
  liveJourneySuburbanStatusModalRef: sheet(),
  liveJourneyTransitCheckInModalRef: sheet(),
  liveJourneyUserWillMissBusStatusModalRef: sheet(),
  liveJourneyUserWillMissMetroModalRef: sheet(),
  liveJourneyUserWillMissSuburbanModalRef: sheet(),
  locationPermissionModalRef: sheet(),
  logoutModalRef: sheet(),
  manageContactsRef: sheet(),
  metroSwitchRouteModalRef: sheet(),
  multimodalWarningModalRef: sheet('does nothing'),
  newBookingFlowSheetRef: sheet(),
  overlappingRideExistModalRef: sheet(),
  passVerificationFailedModalRef: sheet(),
  qrViewModalRef: sheet(),
  redbusWebviewRef: sheet(),
  referralInfoModalRef: sheet(),
  referralModalAfterOnboardingRef: sheet(),
  referralModalRef: sheet(),
  rentalPolicyModalRef: sheet(),
  rideConfirmedBottomsheetModalRef: sheet('tells its screen'),
  rideConfirmedChatBottomsheetRef: sheet('tells its screen'),
  rideInsuranceBottomSheetModalRef: sheet(),
  rideSummaryScreenCancelButtonRef: sheet(),
  shortcutLocationModalRef: sheet(),
  specialPickUpInfoBottomSheetModalRef: sheet(),
  stopSearchModalRef: sheet(),
  subwayPopUpModalRef: sheet(),
  termsAndConditionSheetRef: sheet(),
  teshvaliOmrunPopupRef: sheet(),
  ticketBookingSheetRef: sheet(),
  ticketUIRef: sheet(),
  timeTableBottomSheetModalRef: sheet(),
  touristBusPassBottomSheetRef: sheet(),
  tripDetailsBottomSheetModalRef: sheet(),
  tripDetailsRef: sheet(),
  ulvoModalRef: sheet(),
  upiVerificationSheetRef: sheet(),
  velkaTransitVideoBottomSheetModalRef: sheet(),
  viewAllServicesRef: sheet(),

  startLocationTextInputRef: new SharedRef<TextInput>(),
  /** The inputs of the stops on the way, in their order. */
  stopLocationsTextInputRef: new SharedRef<(TextInput | null)[]>(),
  redbusStateWebviewRef: new SharedRef<{ reload(): void }>(),
  /** Whether the home sheet stands at a stage that has its banner on top. */
  bottomSheetTopBannerRef: new SharedRef<boolean>(),
  confirmRideBookingRef: new SharedRef<() => void>(),
  /** Tells the bus-code screens that their ticket is paid. */
  busOtpBookingConfirmedRef: new SharedRef<() => void>(),
};

/** References to sheets and inputs that one screen draws and another steers. Each is empty while nothing is drawn. */
export const useRefsContext = () => refsContext;
