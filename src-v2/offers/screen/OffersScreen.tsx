/*
 * Puts the available and used offers under one tab and the earnings under another. The queries and
 * the chosen tab live here, above both tabs, so switching tabs doesn't discard them. Each tab gets
 * its data and handlers as props, and both offer lists share one copy handler. Adding and changing
 * the UPI id take the same way, through a sheet that is reached by a shared ref.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { selectPayoutVpa } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { Screen } from '@/design/screen/Screen';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { AvailableOffersList } from '../available/AvailableOffersList';
import { OfferCard } from '../available/OfferCard';
import { useAvailableOffers } from '../available/use-available-offers';
import { useCopyOfferCode } from '../available/use-copy-offer-code';
import { useReferralPayoutHistoryGetQuery } from '../earnings/earnings-endpoints';
import { EarningsTab } from './EarningsTab';
import { type OffersTab, OffersTabBar } from './OffersTabBar';
import { offersScreenTexts as texts } from './offers-screen-texts';
import { useOfferHistory } from './use-offer-history';

/** The rider's offers, and the money that offers and invitations have earned. */
export function OffersScreen() {
  const theme = useTheme();
  const [activeTab, setActiveTab] = useState<OffersTab>('offers');
  const { upiVerificationSheetRef } = useRefsContext();
  // A missing id becomes an empty string, which the earnings tab reads as no linked account.
  const upiId = useAppSelector(selectPayoutVpa) ?? '';
  // Asked for here and not in the tab, so the payouts can load while the offers are still showing.
  const payouts = useReferralPayoutHistoryGetQuery({});
  const available = useAvailableOffers();
  // The history falls back to an empty list, so its section is left out until there is something
  // to show.
  const { history, refetch: refetchHistory } = useOfferHistory();
  const copyCode = useCopyOfferCode('offersScreen');

  // One retry covers both lists. The history's refetch returns nothing, so the result handed back
  // is that of the available offers.
  const onRetryOffers = () => {
    refetchHistory();
    return available.refetch();
  };
  const onOpenUpiVerification = () => {
    logEvent('VR_OFFER_CLAIM_CASHBACK_CLICKED', { entryPoint: 'offers_screen' });
    // Without a mounted sheet the ref is empty, and the press is logged but opens nothing.
    upiVerificationSheetRef.current?.present();
  };
  return (
    <Screen titleKey={texts.OffersAndEarnings} background="page">
      <View style={theme.style('grow gap-5')}>
        <OffersTabBar activeTab={activeTab} onTabChange={setActiveTab} />
        {activeTab === 'earnings' ? (
          <EarningsTab upiId={upiId} payouts={payouts} onOpenUpiVerification={onOpenUpiVerification} />
        ) : (
          <>
            <AvailableOffersList available={{ ...available, refetch: onRetryOffers }} onCopyCode={copyCode} />
            {history.length > 0 && (
              <View style={theme.style('gap-3')}>
                <Text textKey={texts.UsedOffers} type="subhead-700" accessibilityRole="header" />
                {history.map(({ id, ...offer }) => (
                  <OfferCard key={id} {...offer} testID={`used-offer-${id}`} onCopyCode={copyCode} />
                ))}
              </View>
            )}
          </>
        )}
      </View>
    </Screen>
  );
}
