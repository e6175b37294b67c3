/*
 * Shows the configured ways of travelling as a sideways row of tiles and decides what a press on
 * each does. Most names go straight to the booking of that mode, while Premium and MetroPass open
 * a sheet over the home. Which sheet is open is a single state, and it also tells the network data
 * hook whether the premium routes are wanted.
 */
import { useIsFocused } from '@react-navigation/native';
import { type RefObject, useEffect, useRef, useState } from 'react';
import { ScrollView } from 'react-native';
import type { TransportRoute } from '@/api/entities/transit/public-transport-data';
import { setActiveFlowContext } from '@/app/analytics/flow-context-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { tailwind } from '@/design/styling/utility-classes';
import { useTranslate } from '@/i18n/translate';
import { useMouseScroll } from '@/platform/pointer/use-mouse-scroll';
import { PremiumBusRouteSelectionBottomSheet } from '@/transit/booking/premium/PremiumBusRouteSelectionBottomSheet';
import { navigateToPremiumBusSourceDest } from '@/transit/buses/open-bus-tracking';
import { isPremiumRoute } from '@/transit/buses/premium/premium-routes';
import { usePublicTransportData } from '@/transit/network/use-public-transport-data';
import { MetroPassComingSoonSheet } from '../../metro-pass/MetroPassComingSoonSheet';
import { goToSingleModeBooking, transitModes, transitModeTexts } from '../../modes/transit-modes';
import { transitHomeTexts as texts } from '../transit-home-texts';
import { ServiceTile } from './ServiceTile';

/** In their order on the screen, whatever the order in the configuration. */
const tiles = {
  Bus: transitModes.Bus,
  Metro: transitModes.Metro,
  Train: transitModes.Train,
  Auto: transitModes.Auto,
  Premium: { labelKey: transitModeTexts.Premium, picture: 'zv_ic_premium_bus_side' },
  DavoBus: transitModes.DavoBus,
  Pass: transitModes.Pass,
  MetroPass: { labelKey: transitModeTexts.MetroPass, picture: 'drusk_metro_pass_placeholder' },
} as const;

type TileName = keyof typeof tiles;
/**
 * Object.keys gives string keys in the order they were written, which is what fixes the order of
 * the tiles. It is typed as string[], hence the cast.
 */
const tileNames = Object.keys(tiles) as TileName[];

function openPremiumRoute({ code }: TransportRoute) {
  // Set before the navigation, so that the screen it opens already finds this flow in the store.
  dispatch(setActiveFlowContext('home_premium'));
  navigateToPremiumBusSourceDest(code);
}

/** Scrolls the row back to its beginning when the rider leaves the screen. */
function useServicesGridEffects(row: RefObject<ScrollView | null>) {
  const isFocused = useIsFocused();
  useEffect(() => {
    // Without animation, as the row is out of sight by then. Coming back into focus moves nothing.
    if (!isFocused) row.current?.scrollTo({ x: 0, animated: false });
  }, [isFocused, row]);
}

/** The ways of travelling in one row. */
export function ServicesGrid({ isDisabled }: { isDisabled: boolean }) {
  const t = useTranslate();
  // Serves only as a filter over tileNames: a name that has no tile is passed over and a repeated
  // one shows once. With Metro, Bus, Metro configured, the row is Bus, Metro.
  const shown = useAppSelector(state => selectAppConfig(state).uiConfig.druskHomeTransitOptions);
  // Shared by the mouse scrolling and the return to the beginning, so it must stay on the
  // ScrollView.
  const row = useRef<ScrollView>(null);
  // One value for both sheets, so they can't be open together; undefined means that neither is.
  const [openSheet, setOpenSheet] = useState<'premium' | 'metroPass'>();
  // True only while the premium sheet is open. Until the data is there, the sheet gets an empty
  // list of routes.
  const { data: network } = usePublicTransportData(openSheet === 'premium');
  useMouseScroll(row);
  useServicesGridEffects(row);

  // Once the two names with sheets are handled, the type of name is narrowed to the modes that
  // goToSingleModeBooking is called with. A new tile without a booking of its own needs its own
  // branch here.
  const press = (name: TileName) => {
    if (name === 'Premium') setOpenSheet('premium');
    else if (name === 'MetroPass') setOpenSheet('metroPass');
    else goToSingleModeBooking(name);
  };
  return (
    <>
      <ScrollView
        ref={row}
        horizontal
        scrollEnabled={!isDisabled}
        showsHorizontalScrollIndicator={false}
        accessibilityLabel={t(texts.Services)}
        contentContainerStyle={tailwind.style('px-4 gap-3')}
      >
        {tileNames
          .filter(name => shown.includes(name))
          .map(name => (
            <ServiceTile
              key={name}
              modeKey={name}
              labelKey={tiles[name].labelKey}
              picture={tiles[name].picture}
              hasSparkle={name === 'Premium'}
              isDisabled={isDisabled}
              onPress={() => press(name)}
            />
          ))}
      </ScrollView>
      {openSheet === 'premium' && (
        <PremiumBusRouteSelectionBottomSheet
          routes={network?.routes.filter(isPremiumRoute) ?? []}
          onChoose={openPremiumRoute}
          onClose={() => setOpenSheet(undefined)}
        />
      )}
      {openSheet === 'metroPass' && (
        <ShownSheet onClose={() => setOpenSheet(undefined)}>
          <MetroPassComingSoonSheet
            onClose={() => setOpenSheet(undefined)}
            iconBackgroundColor="#D6E9FF"
            iconAccentColor="#007BFF"
          />
        </ShownSheet>
      )}
    </>
  );
}
