/*
 * Mounts the sheets about invitations and payouts once, above the screens, so that distant screens
 * can open them. Most are opened through references in a shared context; the one for a referral
 * code gets its reference from the link handling, and the pending offer appears when the store
 * holds one. The frames are there from the start, while their contents are loaded lazily.
 */
import { type ReactElement, type ReactNode, useEffect, useRef } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { lazyPart } from '@/app/routes/lazy-screen';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { deleteItem, getBoolItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { selectReferralYouGet } from '@/config/selectors';
import { ClosePopupBtn } from '@/design/sheet/ClosePopupBtn';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { type SharedSheetRef, useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { useTheme } from '@/design/theme/theme';
import { showToast } from '@/design/toast/show-toast';
import type { OfferModalContent } from '@/offers/modal/offer-modal-content';
import { selectPendingOfferModal } from '@/payments/upi/upi-link-slice';
import { useDeepLinking } from '../incoming-links/use-deep-linking';

// The first load holds none of the sheets' contents. Each is loaded when its sheet opens.
const waiting = (
  <View style={{ height: 320, alignItems: 'center', justifyContent: 'center' }}>
    <ActivityIndicator aria-hidden color="#14171F" />
  </View>
);
/**
 * Parts made with `lazyPart` can be given `whileLoading`. The sheets below pass the spinner in its
 * box 320 high, so a sheet has a height to open to before its contents have arrived.
 */
const ReferralModalFlow = lazyPart(
  async () => (await import('@/offers/referral/code/ReferralModal')).ReferralModalFlow,
);
const ReferralInfoModalFlow = lazyPart(
  async () => (await import('@/offers/referral/code/ReferralInfoModal')).ReferralInfoModalFlow,
);
const ReferralModalAfterOnboarding = lazyPart(
  async () =>
    (await import('@/offers/referral/code/ReferralModalAfterOnboarding')).ReferralModalAfterOnboarding,
);
const QRViewModalFlow = lazyPart(
  async () => (await import('@/offers/referral/invite/QRViewModal')).QRViewModalFlow,
);
const CollectEarnings = lazyPart(async () => (await import('./CollectEarnings')).CollectEarnings);
const OfferUpiVerificationSheet = lazyPart(
  async () => (await import('@/offers/payout-id/OfferUpiVerificationSheet')).OfferUpiVerificationSheet,
);

/**
 * Has no frame from `OfferSheet` and no reference: it is mounted when an offer is in the store and
 * removed when the offer is gone.
 */
const PendingOfferModal = lazyPart(
  async () => (await import('@/offers/modal/PendingOfferModal')).PendingOfferModal,
);

/**
 * What differs from sheet to sheet. The background isn't among it, since `OfferSheet` sets that
 * for all of them.
 */
interface OfferSheetProps {
  sheetRef: SharedSheetRef;
  handleComponent?: ReactElement;
  onDismissed?(): void;
  children: ReactNode;
}

/**
 * The frame that the sheets here share. It takes its surface colour from the theme, so it has to
 * be a component and not a constant.
 */
function OfferSheet(props: OfferSheetProps) {
  const backgroundStyle = { backgroundColor: useTheme().surface, borderRadius: 24 };
  return <PopUpModal isScrollable showHandle backgroundStyle={backgroundStyle} {...props} />;
}

/** Shows once what a referral code brings to a rider who signed up with one. */
function useReferralBenefit(sheet: SharedSheetRef) {
  // Runs after the sheets have been mounted, since their effects and references come before those
  // of the component around them. The mark is deleted before the amount is looked at: with an
  // amount of 0 nothing opens, and the sheet won't come at a later start either. The amount is
  // read straight from the store, so a later change to it opens nothing.
  useEffect(() => {
    if (!getBoolItem('REFERRAL_BENEFIT_UNTOLD')) return;
    deleteItem('REFERRAL_BENEFIT_UNTOLD');
    if (selectReferralYouGet(store.getState()) > 0) sheet.current?.present();
  }, [sheet]);
}

/**
 * Asks the navigation at the moment of the call. The sheet doesn't render again when the route
 * changes, so a value taken while rendering could be out of date when it closes.
 */
const isOnReview = () => navigationRef.getCurrentRoute()?.name === 'reviewAndFeedback';

/**
 * The sheet about earned money. It can open over the review of the first ride. Closed there without
 * collecting, it leads home, because the review has nothing more to offer.
 */
function CollectEarningsSheet() {
  const { collectReferralEarningModalRef } = useRefsContext();
  // Links two callbacks of the same opening: `onCollect` sets it, and `close` reads it. It is a
  // ref because nothing on the screen depends on it.
  const hasCollected = useRef(false);
  // Closed over the review without collecting, the sheet leads home. After collecting, or over any
  // other screen, the rider stays where they are. The mark is reset each time, or one collection
  // would also count for the next opening.
  const close = () => {
    if (isOnReview() && !hasCollected.current) navigate('homeTab_homeScreen');
    hasCollected.current = false;
  };
  return (
    <OfferSheet sheetRef={collectReferralEarningModalRef} onDismissed={close}>
      <CollectEarnings whileLoading={waiting} onCollect={() => (hasCollected.current = true)} />
    </OfferSheet>
  );
}

/**
 * The sheets about invitations and payouts. Home, ride, rating and profile open them
 * through their shared references.
 */
export function OfferSheets() {
  // The reference and the code come from the same hook, so a link can open the sheet and give its
  // contents the code.
  const { referralModalRef, utmReferralCode } = useDeepLinking();
  const refs = useRefsContext();
  const offer = useAppSelector(selectPendingOfferModal) as OfferModalContent | null;
  useReferralBenefit(refs.referralModalAfterOnboardingRef);
  return (
    <>
      <OfferSheet sheetRef={referralModalRef}>
        <ReferralModalFlow
          whileLoading={waiting}
          utmReferralCode={utmReferralCode}
          setReferralApplied={() => showToast('ReferralCodeApplied', { tone: 'success' })}
        />
      </OfferSheet>
      <OfferSheet sheetRef={refs.referralInfoModalRef}>
        <ReferralInfoModalFlow whileLoading={waiting} />
      </OfferSheet>
      <OfferSheet sheetRef={refs.referralModalAfterOnboardingRef}>
        <ReferralModalAfterOnboarding whileLoading={waiting} />
      </OfferSheet>
      <OfferSheet sheetRef={refs.qrViewModalRef}>
        <QRViewModalFlow whileLoading={waiting} />
      </OfferSheet>
      <CollectEarningsSheet />
      {offer && <PendingOfferModal offer={offer} />}
      <OfferSheet
        sheetRef={refs.upiVerificationSheetRef}
        handleComponent={
          <ClosePopupBtn
            testID="upi-sheet-close-btn"
            eventName="upi-sheet-close-btn"
            onPress={() => refs.upiVerificationSheetRef.current?.dismiss()}
          />
        }
      >
        <OfferUpiVerificationSheet whileLoading={waiting} sheetRef={refs.upiVerificationSheetRef} />
      </OfferSheet>
    </>
  );
}
