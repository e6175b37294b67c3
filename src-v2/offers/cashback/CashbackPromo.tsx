/*
 * Shows what cashback a ride will bring, as a classic card or as a milestone card, depending on
 * the configured variant. The milestone variant first derives progress from the offer and returns
 * to the classic card when there is none. Both offer a button for adding a UPI id while
 * selectNeedsPayoutId holds, and both open the same sheet through a shared ref. Their entry points
 * differ, so the logged clicks can be told apart.
 */
import { View } from 'react-native';
import type { OfferRespAPIEntity } from '@/api/entities/money/offers';
import { logEvent } from '@/app/analytics/log-event';
import { selectPayoutVpa } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { createVariantComponent } from '@/config/create-variant-component';
import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { selectAppConfig } from '@/config/selectors';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { shortAmount } from '@/i18n/formats/money';
import { selectCashbackPromoVariant } from '../milestones/cashback-variant';
import { type OfferMilestoneProgress, toOfferMilestoneProgress } from '../milestones/milestones';
import { selectNeedsPayoutId } from '../payout-id/needs-payout-id';
import { CashbackMilestoneCard } from './CashbackMilestoneCard';
import { cashbackTexts as texts } from './cashback-texts';

interface CashbackPromoProps {
  /** What this ride earns; 0 when no offer is applied yet. */
  selectedOfferAmount: number;
  /**
   * Raw text of the terms, passed on unsplit to the terms screen, which shows the standard terms
   * if it is missing or blank.
   */
  offerTnc?: string;
  /**
   * Only the milestone variant reads it, for the progress and the heading; the classic card works
   * from the amount and the terms alone.
   */
  selectedOffer?: OfferRespAPIEntity;
}

/** Asks where the money should go. The sheet is shared by all that offer this. */
function useAddUpiId(entryPoint: 'ride_cashback_card' | 'ride_milestone_card') {
  // The sheet is reached through a ref from context rather than rendered here, so it has to be
  // mounted elsewhere.
  const { upiVerificationSheetRef } = useRefsContext();
  // The click is logged before the sheet is asked to open, so it is recorded even when the ref is
  // still empty and nothing opens.
  return () => {
    logEvent('VR_OFFER_CLAIM_CASHBACK_CLICKED', { entryPoint });
    upiVerificationSheetRef.current?.present();
  };
}

/**
 * An amount of exactly 0 selects the generic sentence with no arguments; other amounts select the
 * sentence with two slots, filled by the currency symbol and the amount. Text key and arguments
 * test the same condition and must change together.
 */
function CashbackPromoCard({ selectedOfferAmount, offerTnc }: CashbackPromoProps) {
  const theme = useTheme();
  const addUpiId = useAddUpiId('ride_cashback_card');
  // Trimmed so that an id made only of spaces becomes empty and the line naming the credited
  // account is left out.
  const upiId = useAppSelector(selectPayoutVpa)?.trim();
  // Governs only the button for adding an id; the link to the terms is shown either way.
  const needsPayoutId = useAppSelector(selectNeedsPayoutId);
  const { cashbackImageUrl } = useAppSelector(selectAppConfig).uiConfig;
  return (
    <View
      testID="cashback-promo"
      style={theme.style('flex-row items-center gap-3 rounded-2xl bg-warningSoft px-4 pt-3')}
    >
      <View style={theme.style('flex-1')}>
        <Text
          textKey={
            selectedOfferAmount === 0
              ? texts.CompleteYourRideToEarnCashbackGeneric
              : texts.CompleteYourRideToEarnCashback
          }
          args={selectedOfferAmount === 0 ? [] : [CURRENCY_SYMBOL.value, shortAmount(selectedOfferAmount)]}
          type="subhead-800"
          numberOfLines={2}
        />
        {upiId && <Text textKey={texts.CashbacksCreditedTo} args={[upiId]} type="body-2" numberOfLines={2} />}
        <View style={theme.style('flex-row items-center gap-5')}>
          {needsPayoutId && (
            <Pressable
              testID="cashback-promo-primary-cta"
              eventName="cashback-promo-primary-cta"
              accessibilityRole="button"
              onPress={addUpiId}
              style={theme.style('h-11 justify-center')}
            >
              <Text textKey={texts.AddUpiId} type="callout" />
            </Pressable>
          )}
          <Pressable
            testID="learn-more-cta"
            eventName="learn-more-cta"
            accessibilityRole="button"
            onPress={() => navigate('couponTermsConditionsScreen', { offerTnc })}
            style={theme.style('h-11 justify-center')}
          >
            <Text textKey={texts.LearnMore} type="body-2" style={{ textDecorationLine: 'underline' }} />
          </Pressable>
        </View>
      </View>
      <Image
        aria-hidden
        image={cashbackImageUrl.trim() || 'zv_ic_gift_box'}
        resizeMode="contain"
        style={{ width: 64, height: 64 }}
      />
    </View>
  );
}

/**
 * Progress is required here, since CashbackPromoOfMilestones renders this component only once it
 * has some.
 */
interface CashbackMilestonePromoProps {
  title?: string;
  /**
   * The saving of the current ride, taken as the amount for every ride in the series.
   */
  perRideAmount: number;
  progress: OfferMilestoneProgress;
}

/**
 * The maximum is the ride's amount times the number of rides: 20 a ride with a total of 5 gives
 * 100. With an amount of 0 the maximum is 0 too, and the card uses its generic sentence unless the
 * offer has a description. Leaving cta undefined removes the button once no payout id is needed.
 */
function CashbackMilestonePromo({ title, perRideAmount, progress }: CashbackMilestonePromoProps) {
  const addUpiId = useAddUpiId('ride_milestone_card');
  const needsPayoutId = useAppSelector(selectNeedsPayoutId);
  return (
    <CashbackMilestoneCard
      title={title}
      cashbackPerRide={perRideAmount}
      maxCashback={perRideAmount * progress.total}
      totalRides={progress.total}
      completedRides={progress.completed}
      illustration="zv_ic_cash_in_hand"
      cta={needsPayoutId ? { textKey: texts.AddUpiId, onPress: addUpiId } : undefined}
      testID="cashback-milestone-promo"
    />
  );
}

/**
 * Receives the same props as the classic card so that it can hand them all over unchanged when the
 * offer has no milestone progress. The offer's description becomes the heading, and the card
 * replaces a blank one with its own promise.
 */
function CashbackPromoOfMilestones(props: CashbackPromoProps) {
  const { selectedOffer, selectedOfferAmount } = props;
  const progress = toOfferMilestoneProgress(selectedOffer);
  if (!progress) return <CashbackPromoCard {...props} />;
  return (
    <CashbackMilestonePromo
      title={selectedOffer?.offerDescription}
      perRideAmount={selectedOfferAmount}
      progress={progress}
    />
  );
}

/** Promises the cashback that the ride will earn. */
export const CashbackPromo = createVariantComponent<CashbackPromoProps, 'classic' | 'milestone'>({
  name: 'offers.cashbackPromo',
  variants: { classic: CashbackPromoCard, milestone: CashbackPromoOfMilestones },
  select: selectCashbackPromoVariant,
  fallback: 'classic',
});
