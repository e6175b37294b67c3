/*
 * Shows the rider's passes or, when there are none, the passes on sale with a button to buy. Two
 * cached queries feed it: the purchased ones decide which view appears, the available ones fill
 * the offers. Buying, renewing and adding another pass all run through one shared choice, whose
 * current step opens the options sheet. The screen itself remembers just the picked pass and
 * whether the support sheet is open.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import { useFreshInView } from '@/app/http/connection/use-fresh-in-view';
import { navigate } from '@/app/routes/navigate';
import { Button } from '@/design/button/Button';
import { IconButton } from '@/design/button/IconButton';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { useTheme } from '@/design/theme/theme';
import { passTexts as texts } from '../passes/pass-texts';
import { useCachedAvailablePasses, useCachedPurchasedPasses } from '../passes/use-cached-passes';
import { BuyBussPassOptionsSheet } from './buying/BuyBussPassOptionsSheet';
import { PassAtBank } from './buying/PassAtBank';
import { BuyBusPassCard } from './buying/PassOptions';
import { usePassChoice } from './buying/use-pass-choice';
import { HelpAndSupportModal } from './HelpAndSupportModal';
import { PurchasedPassFlowWithScreenGuard } from './held/PurchasedPassFlow';

/** The passes tab: the rider's passes, or without one those on sale. */
export function PassesTab() {
  const theme = useTheme();
  const purchased = useCachedPurchasedPasses();
  const available = useCachedAvailablePasses();
  // Gets an empty list while the purchased passes are still loading.
  const choice = usePassChoice(purchased.data ?? []);
  const [isSupportOpen, setIsSupportOpen] = useState(false);
  // Both lists are asked for again, since either may be out of date when the rider comes back.
  useFreshInView(() => {
    void purchased.refetch();
    // The tab may stay open for days, while the prices or the rider's city change.
    void available.refetch();
  });

  // The categories are flattened into one list, which then replaces the query's own data for the
  // card and the sheet. It stays undefined until the offers have come.
  const passes = available.data?.flatMap(category => category.passes);
  const actions = (
    <View style={theme.style('flex-row gap-2')}>
      <IconButton
        icon="clock"
        labelKey={texts.PassHistoryTitle}
        id="pass-history"
        onPress={() => navigate('passHistory')}
      />
      <IconButton
        icon="phone"
        labelKey={texts.GetSupport}
        id="pass-support"
        onPress={() => setIsSupportOpen(true)}
      />
    </View>
  );
  // The id is kept rather than the pass, so that a refetch brings the new price of the same pass.
  const [pickedId, setPickedId] = useState<string>();
  // Before a pick, or once the picked pass is no longer on sale, the first one counts as selected.
  const selectedPass = passes?.find(({ id }) => id === pickedId) ?? passes?.[0];
  // The comparison with 0 fails while the purchased passes are unknown, so the button doesn't
  // flash up for a rider who already holds one. It also needs a pass to sell.
  const buyNow = purchased.data?.length === 0 && selectedPass && (
    <View style={theme.style('gap-3')}>
      <PassAtBank />
      <Button
        textKey={texts.PassBuyNow}
        testID="pass-buy-now"
        onPress={() => choice.chooseDay(selectedPass)}
      />
    </View>
  );

  // Renewing is a new purchase of the same kind of pass.
  function renew({ passEntity: { passDetails } }: PurchasedPassAPIEntity) {
    // Matched by code against what is on sale now. If it is found, the rider goes straight to
    // choosing the day; if it isn't, or the offers haven't loaded, they choose a pass first.
    const onSale = passes?.find(({ code }) => code === passDetails.code);
    if (onSale) choice.chooseDay(onSale);
    else choice.choosePass();
  }

  return (
    <Screen
      isTab
      titleKey={texts.MyPassesTitle}
      headerAction={actions}
      background="page"
      footer={buyNow}
      testID="passes-tab"
    >
      <LoadedContent query={purchased}>
        {held =>
          held.length > 0 ? (
            <PurchasedPassFlowWithScreenGuard
              purchased={purchased}
              onRenewPress={renew}
              onBuyAnother={choice.choosePass}
            />
          ) : (
            <BuyBusPassCard
              query={{ ...available, data: passes }}
              selectedPass={selectedPass}
              onSelectPass={({ id }) => setPickedId(id)}
            />
          )
        }
      </LoadedContent>
      {choice.step && <BuyBussPassOptionsSheet choice={choice} query={{ ...available, data: passes }} />}
      {isSupportOpen && <HelpAndSupportModal onClose={() => setIsSupportOpen(false)} />}
    </Screen>
  );
}
