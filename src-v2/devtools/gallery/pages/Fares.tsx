/*
 * Shows transit icons, trip cards, an offer and two booking buttons with made-up values, so none
 * of them needs a search or a fare from the backend. Both cards spread the same `trip`: the first
 * adds a fare of 60 and a time of 48, the second has neither and is marked as still fetching.
 */
import { View } from 'react-native';
import type { CumulativeOfferResp } from '@/api/entities/money/combined-offers';
import { useTheme } from '@/design/theme/theme';
import { showToast } from '@/design/toast/show-toast';
import { OfferStrip } from '@/offers/strip/OfferStrip';
import { TeravinFlipLoaderButton } from '@/transit/booking/footer/FlipLoader';
import { SourceDestinationCard } from '@/transit/planning/view/SourceDestinationCard';
import { LocateOnMapButton } from '@/transit/single-tickets/search/LocateOnMapButton';
import { getIconFromSearch, TransitIconWrapper } from '@/transit/timetable/step-icons';

const trip = {
  source: 'MG Road',
  destination: 'Electronic City',
  showFare: true,
  // Presses are answered with a toast, so that they can be seen to arrive. `LocateOnMapButton`
  // borrows this handler too.
  onPress: () => showToast({ text: 'Pressed' }),
};

/**
 * The cast keeps the compiler from asking for fields that are left out, so a field that
 * `OfferStrip` comes to depend on must be added here by hand.
 */
const offer = {
  offerTitle: '₹10 back on this ticket',
  offerDescription: 'When you pay by UPI',
  offerListResp: [{}],
} as CumulativeOfferResp;

export function Fares() {
  const theme = useTheme();
  return (
    <>
      <View style={theme.style('flex-row gap-2')}>
        {['Bus', 'Metro', 'Subway', 'Taxi', 'Walk'].map(mode => (
          <TransitIconWrapper key={mode} journeyType={mode} />
        ))}
        <View style={theme.style('w-10 items-center justify-center rounded-xl bg-inverse')}>
          {getIconFromSearch()}
        </View>
      </View>
      <View style={theme.style('flex-row')}>
        <SourceDestinationCard {...trip} fare={60} time={48} />
      </View>
      <View style={theme.style('flex-row')}>
        <SourceDestinationCard {...trip} fetchingLegsFare isMultiModal journeyTypes={['Bus', 'Metro']} />
      </View>
      <OfferStrip offer={offer} />
      <TeravinFlipLoaderButton testID="gallery-flip-loader" text="Buy ticket" isLoading />
      <View style={theme.style('h-24')}>
        <LocateOnMapButton onPress={trip.onPress} />
      </View>
    </>
  );
}
