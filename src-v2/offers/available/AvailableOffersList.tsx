/*
 * Hands the query state to LoadedContent, which receives the empty-state texts and a function that
 * draws one card per offer.
 */
import { View } from 'react-native';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { useTheme } from '@/design/theme/theme';
import { OfferCard } from './OfferCard';
import { offerTexts as texts } from './offer-texts';
import type { useAvailableOffers } from './use-available-offers';

interface AvailableOffersListProps {
  /**
   * Derived from the hook, so a change to what useAvailableOffers returns reaches this prop
   * without a second edit.
   */
  available: ReturnType<typeof useAvailableOffers>;
  onCopyCode(code: string): void;
}

/** The offers open to the rider, or why there are none to see. */
export function AvailableOffersList({ available, onCopyCode }: AvailableOffersListProps) {
  const theme = useTheme();
  // LoadedContent is given the list under the name data, so offers is renamed while the loading,
  // error and refetch fields pass through untouched.
  const { offers: data, ...query } = available;
  return (
    <LoadedContent
      query={{ ...query, data }}
      empty={{ icon: 'tag', titleKey: texts.NoOffersAvailable, descriptionKey: texts.NoOffersAvailableHint }}
    >
      {offers => (
        <View style={theme.style('gap-3')}>
          {offers.map(({ id, ...offer }) => (
            <OfferCard key={id} {...offer} testID={`available-offer-${id}`} onCopyCode={onCopyCode} />
          ))}
        </View>
      )}
    </LoadedContent>
  );
}
