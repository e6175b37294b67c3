/*
 * Lays out the scrolling content of the home sheet, from the rider's own items at the top to the
 * footer at the bottom. The city's configuration gives the sections and their order; the first is
 * drawn directly under the rider's places and the others follow later. Two gates hold content
 * back: the suggestions and everything the city offers wait until the rider's places are known,
 * and what stands below the first section also waits for the code of the service tiles. The dues,
 * the gate directions and the footer stand outside both gates. Each time the screen gains focus,
 * the list returns to its top.
 */
import { BottomSheetScrollView, type BottomSheetScrollViewMethods } from '@gorhom/bottom-sheet';
import { useIsFocused } from '@react-navigation/native';
import { type PropsWithChildren, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { afterFirstContentFrame } from '@/app/launch/first-frame';
import { lazyHelper, lazyPart } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectCityConfig } from '@/config/selectors';
import { getCityComponentConfig, useConfigContext } from '@/config/ui-config/ConfigProvider';
import { tailwind } from '@/design/styling/utility-classes';
import { DuesBannerSlot, HomeUpiBannerSlot } from '@/payments/payment-slots';
import { recentSearchesVariantOf } from '@/places/suggestions/recent-searches-variant';
import { Favourites } from '../favourites/Favourites';
import { RidersOwn } from '../held/RidersOwn';
import { useHomeWithoutFinger } from '../sheet/use-home-without-finger';
import { HomeSuggestions } from '../suggestions/HomeSuggestions';
import { SuggestionsOfHome } from '../suggestions/home-suggestions';
import { FooterView } from './FooterView';
import { modulesOf, section } from './home-modules';
import { HidingBoundary, SectionSlot } from './section/SectionSlot';
import { SlotWithRoom } from './section/SlotWithRoom';
import { useArePlacesKnown } from './use-places-known';

/**
 * Milliseconds between the screen gaining focus and the jump to the top.
 */
const FOCUS_MS = 50;

/**
 * These go through the same loader as the configured sections, so their code is requested only
 * after home's first content frame.
 */
const QuickRide = section(async () => (await import('../quick-ride/QuickRide')).QuickRide);
const HomePromise = section(async () => (await import('./HomePromise')).HomePromise);
const HomeOffersBanner = section(async () => (await import('../offers/HomeOffersBanner')).HomeOffersBanner);

const ZoneDirectionsRow = lazyHelper(
  'The directions to the gates were not loaded:',
  async () => (await import('@/ride/pickup-gates/ZoneDirectionsRow')).ZoneDirectionsRow,
);

/** What stands below the tiles waits for their code: coming late, they would push it down under the finger. */
const WithTiles = lazyPart<PropsWithChildren>(async () => {
  await afterFirstContentFrame();
  // The catch makes this gate open even when the tiles fail to load; without it, everything inside
  // WithTiles would fail along with them. The import uses the same module as the VELKA_SERVICES
  // section, so the code is not fetched twice.
  await import('../services/ServiceOptionList').catch(() => {});
  return ({ children }) => children;
});

/**
 * The id serves as React key and as the name in the failure log, so an id should appear once in a
 * city's list.
 */
const slotFor = ({ id, Module }: ReturnType<typeof modulesOf>[number]) => (
  <SectionSlot key={id} name={id}>
    <Module />
  </SectionSlot>
);

/** What the rider is likely to want next, then what the city offers. */
export function HomeContentList() {
  const list = useRef<BottomSheetScrollViewMethods>(null);
  const withoutFinger = useHomeWithoutFinger();
  const isFocused = useIsFocused();
  // Reduced to a boolean, so that moving within a zone does not render the whole list again.
  const isInZone = useAppSelector(({ session }) => !!session.currentLocation?.specialLocation);
  const isFerrox = useAppSelector(
    state => recentSearchesVariantOf(selectAppConfig(state).uiConfig.homeScreenVariants) === 'ferrox',
  );
  const { showBanner, velkaPromise } = getCityComponentConfig(useConfigContext());
  // BANNERS is taken out before the first section is picked. With ['BANNERS', 'EXPLORE'] and
  // showBanner false, EXPLORE becomes firstModule and otherModules is empty. The filter runs
  // outside the selector, because a new array from inside it would count as a change on every
  // store update.
  const moduleIds = useAppSelector(state => selectCityConfig(state, 'homescreen_modules')).filter(
    id => showBanner || id !== 'BANNERS',
  );
  const arePlacesKnown = useArePlacesKnown();
  // What comes late stands below the tiles, which riders press most.
  const [firstModule, ...otherModules] = modulesOf(moduleIds);

  // Runs on mount and whenever focus changes. Losing focus or unmounting clears the timer, so a
  // short visit does not scroll a list that is no longer in view.
  useEffect(() => {
    if (!isFocused) return undefined;
    const timer = setTimeout(() => list.current?.scrollTo({ y: 0, animated: false }), FOCUS_MS);
    return () => clearTimeout(timer);
  }, [isFocused]);

  // The content container grows to at least the height of the sheet, and the empty growing View
  // before the footer takes up what is left. Short content therefore still has its footer at the
  // bottom.
  return (
    <BottomSheetScrollView
      {...withoutFinger}
      ref={list}
      testID="home_content"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={tailwind.style('grow pt-1')}
    >
      <RidersOwn />
      <SlotWithRoom name="dues" Section={DuesBannerSlot} />
      <SectionSlot name="GATES">{isInZone && <ZoneDirectionsRow />}</SectionSlot>
      {arePlacesKnown && (
        <SuggestionsOfHome>
          <HomeSuggestions />
          <View style={tailwind.style('pt-4')}>
            <Favourites />
          </View>
          {isFerrox && <QuickRide />}
          {/* Nothing below has to move for it, so it needn't slide open. */}
          {firstModule && (
            <HidingBoundary name={firstModule.id}>
              <firstModule.Module />
            </HidingBoundary>
          )}
          <WithTiles>
            <SectionSlot name="OFFERS">
              <HomeOffersBanner />
            </SectionSlot>
            <HomeUpiBannerSlot />
            {otherModules.map(slotFor)}
            {velkaPromise && (
              <SectionSlot name="PROMISE">
                <HomePromise />
              </SectionSlot>
            )}
          </WithTiles>
        </SuggestionsOfHome>
      )}
      <View style={tailwind.style('grow')} />
      <FooterView />
    </BottomSheetScrollView>
  );
}
