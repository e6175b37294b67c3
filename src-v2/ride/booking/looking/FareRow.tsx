/*
 * Shows the chosen vehicles with one picture, their names and the fare that the search was made
 * at. The hook gathers items, tip and fare from the store, and the row lays them out, leaving out
 * the price while there is none.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { useGlimraTranslation } from '@/i18n/translate';
import { getBookAnyImage, pictureOf } from '../../search/options/card-pictures';
import { selectCustomerTip, selectSelectedPricingItems } from '../../search/record/search-selectors';
import { useRideFareCalculation } from './search-fare';

function useFareRow() {
  const items = useAppSelector(state => selectSelectedPricingItems(state));
  const tip = useAppSelector(state => selectCustomerTip(state));
  return { items, tip, fareDisplay: useRideFareCalculation(items, tip).fareDisplay };
}

/** What drivers are asked for: the vehicle and its fare. */
export function FareRow() {
  const theme = useTheme();
  const { items, tip, fareDisplay: fare } = useFareRow();
  const [first] = items;
  // Made even without a tip or an item, because hooks must run in the same order on every render.
  // The 0 is never seen: the text shows only for a tip above it.
  const tipText = useGlimraTranslation('IncludesTip', [
    formatCurrencyWithSymbol(tip ?? 0, first?.estimatedFareWithCurrency.currency),
  ]);
  const fareLabel = useGlimraTranslation('RideFare');
  // Stays below the hooks, for the same reason. With nothing selected there is no row.
  if (!first) return null;
  // An empty tier name also falls back to the short description, which `??` wouldn't do.
  const names = items.map(
    ({ serviceTierName, serviceTierShortDesc }) => serviceTierName || serviceTierShortDesc,
  );
  return (
    <View style={theme.style('flex-row items-center gap-3 px-3 py-3 rounded-2xl bg-page')}>
      <View style={{ width: 64, height: 40 }}>
        <DrawnPicture name={items.length > 1 ? getBookAnyImage(items) : pictureOf(first, [])} />
      </View>
      <Text
        textWithoutTranslation={names.join(', ')}
        type="callout"
        numberOfLines={2}
        style={theme.style('flex-1')}
      />
      {!!fare && (
        <View
          testID="searched-fare"
          accessible
          accessibilityLabel={`${fareLabel} ${fare}`}
          style={theme.style('items-end')}
        >
          <Text textWithoutTranslation={fare} type="subhead-800" />
          {!!tip && <Text textWithoutTranslation={tipText} type="body-6" tone="muted" />}
        </View>
      )}
    </View>
  );
}
