/*
 * Wires the offers query and the copy handler into the list inside a titled screen; the handler is
 * bound to 'availableOffersScreen', so copies made here are logged under that screen.
 */
import { Screen } from '@/design/screen/Screen';
import { AvailableOffersList } from './AvailableOffersList';
import { offerTexts as texts } from './offer-texts';
import { useAvailableOffers } from './use-available-offers';
import { useCopyOfferCode } from './use-copy-offer-code';

export function AvailableOffersFlow() {
  const available = useAvailableOffers();
  const copyCode = useCopyOfferCode('availableOffersScreen');
  return (
    <Screen titleKey={texts.AvailableOffers} background="page">
      <AvailableOffersList available={available} onCopyCode={copyCode} />
    </Screen>
  );
}
