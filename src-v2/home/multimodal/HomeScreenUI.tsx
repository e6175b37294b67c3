/*
 * Lays out the whole multimodal home from top to bottom and turns presses on its search, mode,
 * trip and premium bus parts into typed actions. Those actions all go up through `onAction`, so
 * this component neither navigates nor touches the map itself. The modes come from the app's
 * config, while quick trips and recent journeys come from hooks and are handed down as props. The
 * remaining sections get no data from here.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { tailwind } from '@/design/styling/utility-classes';
import { HomeUpiBannerSlot } from '@/payments/payment-slots';
import { PremiumBusSelectionCard } from '@/transit/booking/premium/PremiumBusSelectionCard';
import { HomeScreenCarousel } from '../banners/HomeScreenCarousel';
import { SectionSlot } from '../content/section/SectionSlot';
import { Favourites } from '../favourites/Favourites';
import { RidersOwn } from '../held/RidersOwn';
import { type TransitModeName, transitModes } from '../modes/transit-modes';
import { NearbyBuses } from '../nearby-bus/NearbyBuses';
import { useQuickTrip } from '../quick-trips/use-quick-trip';
import { FamousSpots } from '../spots/FamousSpots';
import { BookBusButton } from './BookBusButton';
import { HomeUniversalSearchButton } from './HomeUniversalSearchButton';
import type { MultimodalHomeAction } from './home-actions';
import { MultiTransitCard } from './MultiTransitCard';
import { OtherServices } from './OtherServices';
import { RecentTransitListInline } from './RecentTransitListInline';
import { useRecentJourneys } from './recent-journeys';
import { UpcomingTrips } from './UpcomingTrips';
import { WhereAreYouGoingButton } from './WhereAreYouGoingButton';

/**
 * The config may name a mode that has no entry in `transitModes`, and looking up its label would
 * then fail. `Object.hasOwn` also turns down inherited names: `toString` would pass an `in` check,
 * but isn't a mode.
 */
const isTransitMode = (name: string): name is TransitModeName => Object.hasOwn(transitModes, name);

/**
 * One search for everything, then the ways of travelling, what the rider usually does, and what is around.
 */
export function HomeScreenUI({ onAction }: { onAction(action: MultimodalHomeAction): void }) {
  // Decides both which modes are shown and their order, as the filter below only leaves out
  // unknown names. With `Metro`, an unknown name and `Bus`, the card shows `Metro` and then `Bus`.
  const modes = useAppSelector(state => selectAppConfig(state).uiConfig.homeScreenTransitModes);
  // Passed to `UpcomingTrips`, which hands the pressed suggestion back, so the action carries the
  // suggestion itself and not its place in the list.
  const suggestions = useQuickTrip();
  // The list goes down even when it is empty; `RecentTransitListInline` then draws nothing, its
  // heading included.
  const recentJourneys = useRecentJourneys();
  return (
    <View style={tailwind.style('pb-8')}>
      <View style={tailwind.style('px-5 gap-2')}>
        <HomeUniversalSearchButton onPress={() => onAction({ type: 'GO_TO_UNIVERSAL_SEARCH' })} />
        <View style={tailwind.style('flex-row gap-2')}>
          <WhereAreYouGoingButton onPress={() => onAction({ type: 'PLAN_JOURNEY' })} />
          <BookBusButton onPress={() => onAction({ type: 'GO_TO_OTP_BUS' })} />
        </View>
        <MultiTransitCard
          transitModes={modes.filter(isTransitMode)}
          onPressModes={bookingType =>
            onAction({ type: 'GO_TO_SINGLE_MODE_BOOKING', payload: { bookingType } })
          }
        />
      </View>
      <View style={tailwind.style('pt-4 -mb-4')}>
        <RidersOwn />
      </View>
      <UpcomingTrips
        suggestions={suggestions}
        onPress={suggestion => onAction({ type: 'QUICK_TRIP_PRESS', payload: { suggestion } })}
      />
      <View style={tailwind.style('pt-4')}>
        <SectionSlot name="NEARBY_BUSES">
          <NearbyBuses />
        </SectionSlot>
      </View>
      <RecentTransitListInline journeyIncludes={recentJourneys} />
      <View style={tailwind.style('px-5 pt-6')}>
        <PremiumBusSelectionCard
          onChooseRoute={busData => onAction({ type: 'GO_TO_PREMIUM_BUS_SOURCE_DEST', payload: { busData } })}
        />
      </View>
      <SectionSlot name="SERVICES">
        <OtherServices />
      </SectionSlot>
      <View style={tailwind.style('pt-6')}>
        <Favourites isMultimodal />
      </View>
      <HomeUpiBannerSlot />
      <SectionSlot name="BANNERS">
        <HomeScreenCarousel />
      </SectionSlot>
      <SectionSlot name="EXPLORE">
        <FamousSpots />
      </SectionSlot>
    </View>
  );
}
