/*
 * Shows the cashback a ride has earned, either as a plain banner or as a milestone card. The
 * configured variant picks the component; the milestone one falls back to the banner when the
 * offer yields no milestones. Both read selectNeedsPayoutId from the store to decide whether the
 * rider is asked to add a UPI id or told that the transfer takes 48 hours.
 */
import { View } from 'react-native';
import type { OfferRespAPIEntity } from '@/api/entities/money/offers';
import { useAppSelector } from '@/app/store/hooks';
import { createVariantComponent } from '@/config/create-variant-component';
import { selectAppConfig } from '@/config/selectors';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { offerAmountText } from '@/i18n/formats/money';
import { selectCashbackPromoVariant } from '../milestones/cashback-variant';
import { type OfferMilestones, toOfferMilestones } from '../milestones/milestones';
import { selectNeedsPayoutId } from '../payout-id/needs-payout-id';
import { cashbackTexts as texts } from './cashback-texts';
import { MilestoneProgressCard } from './MilestoneProgressCard';

interface CashbackEarnedProps {
  selectedOffer?: OfferRespAPIEntity;
}

/**
 * Also serves as the fallback of the milestone variant, so it has to cope with a missing offer:
 * the amount then counts as 0 and the heading stands without a figure.
 */
function CashbackEarnedBanner({ selectedOffer }: CashbackEarnedProps) {
  const amount = selectedOffer?.amountSaved ?? 0;
  const theme = useTheme();
  const needsPayoutId = useAppSelector(selectNeedsPayoutId);
  // A configured image that is blank after trimming gives way to the bundled star coin.
  const { cashbackImageUrl } = useAppSelector(selectAppConfig).uiConfig;
  return (
    <View
      testID="cashback-earned"
      style={theme.style('flex-row items-center gap-3 rounded-2xl px-4 py-3 bg-warningSoft')}
    >
      <View style={theme.style('flex-1')}>
        <View style={theme.style('flex-row flex-wrap gap-x-2')}>
          <Text textKey={texts.CashbackEarned} type="subhead-800" />
          {amount > 0 && <Text textWithoutTranslation={offerAmountText(amount)} type="subhead-800" />}
        </View>
        <Text
          textKey={
            needsPayoutId
              ? texts.PleaseAddUpiIdInEarningsSectionToReceiveIt
              : texts.AmountWillBeTransferredIn48Hours
          }
          type="body-2"
          numberOfLines={2}
        />
      </View>
      <Image
        aria-hidden
        image={cashbackImageUrl.trim() || 'zv_ic_coin_star'}
        resizeMode="contain"
        style={{ width: needsPayoutId ? 60 : 50, height: 48 }}
      />
    </View>
  );
}

/**
 * Kept apart from CashbackEarnedMilestones so that the payout selector is subscribed to only when
 * there are milestones to draw; the banner does its own lookup.
 */
function MilestoneProgressPromo({ milestones, testID }: { milestones: OfferMilestones; testID: string }) {
  const needsPayoutId = useAppSelector(selectNeedsPayoutId);
  return (
    <MilestoneProgressCard
      {...milestones}
      hintTextKey={needsPayoutId ? texts.PleaseAddUpiIdInEarningsSection : texts.CashbackTransferIn48Hours}
      testID={testID}
    />
  );
}

function CashbackEarnedMilestones({ selectedOffer }: CashbackEarnedProps) {
  // The saved amount is passed whatever the offer's type, whereas toOfferCardItem passes it only
  // for CASHBACK; the caller is expected to hand in an offer that pays cashback.
  const milestones = toOfferMilestones(selectedOffer, selectedOffer?.amountSaved);
  if (!milestones) return <CashbackEarnedBanner selectedOffer={selectedOffer} />;
  return <MilestoneProgressPromo milestones={milestones} testID="cashback-earned-milestone-progress" />;
}

/** Tells after a ride that its offer has earned money, and how that reaches the rider. */
export const CashbackEarned = createVariantComponent<CashbackEarnedProps, 'classic' | 'milestone'>({
  name: 'offers.cashbackEarned',
  variants: { classic: CashbackEarnedBanner, milestone: CashbackEarnedMilestones },
  select: selectCashbackPromoVariant,
  fallback: 'classic',
});
