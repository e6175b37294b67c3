import { setActiveFlowContext } from '@/app/analytics/flow-context-slice';
import { navigate } from '@/app/routes/navigate';
import { SearchInput } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { hapticEffect } from '@/design/press/haptics';
import { defineTexts } from '@/i18n/define-texts';
import type { AnyTextKey } from '@/i18n/translate';
import { startSearch } from '@/places/search/start/start-search';
import { modeTexts } from '@/transit/modes/mode-texts';
import { keepBoardingPlace } from '../overlay/open-bus-code';

export const transitModeTexts = defineTexts({
  Premium: 'Premium',
  DavoBus: 'Pink bus',
  PassTabLabel: 'Passes',
  MetroPass: 'Metro pass',
});

interface TransitMode {
  labelKey: AnyTextKey;
  picture: string;
  /** Marks the events of the flow that begins here. */
  flowContext?: string;
  open(): void;
}

function openBusCode(params?: { isZazaBusFlow: boolean }) {
  keepBoardingPlace();
  navigate('busOtpFlow', { state: 'Booking', displaySearchBar: true, ...params });
}

function searchRide() {
  hapticEffect('selection');
  startSearch({ source: 'mm_home_taxi', product: 'TAXI' });
  dispatch(sessionActions.setActiveInput(SearchInput.Destination));
}

const passes = {
  labelKey: transitModeTexts.PassTabLabel,
  picture: 'drusk_pass_placeholder',
  open: () => navigate('passesTab_homeScreen'),
};

/**
 * The ways of travelling that homes and the Services tab offer: how each is called
 * and drawn, and where it leads.
 */
export const transitModes = {
  Bus: { labelKey: modeTexts.Bus, picture: 'services_grid_bus', open: () => openBusCode() },
  /** Finds a bus by its number or stop, for riders who aren't at the bus yet. */
  BusTickets: {
    labelKey: modeTexts.Bus,
    picture: 'bus_transit',
    open: () => navigate('singleModeSearch', { bookingType: 'Bus', fallbackView: false }),
  },
  Metro: {
    labelKey: modeTexts.Metro,
    picture: 'services_grid_metro',
    flowContext: 'home_metro',
    open: () => navigate('metroSubwayBooking', { vehicleType: 'METRO' }),
  },
  Train: {
    labelKey: modeTexts.Train,
    picture: 'services_grid_suburban',
    flowContext: 'home_train',
    open: () => navigate('metroSubwayBooking', { vehicleType: 'SUBWAY' }),
  },
  Taxi: { labelKey: modeTexts.Taxi, picture: 'mm_home_taxi', open: searchRide },
  Auto: { labelKey: modeTexts.Auto, picture: 'transit_auto', open: searchRide },
  DavoBus: {
    labelKey: transitModeTexts.DavoBus,
    picture: 'zv_ic_pink_bus',
    open: () => openBusCode({ isZazaBusFlow: true }),
  },
  Pass: passes,
  /** The same as `Pass`, by the name in `homeScreenTransitModes`. */
  Passes: passes,
} as const satisfies Record<string, TransitMode>;

export type TransitModeName = keyof typeof transitModes;

export function goToSingleModeBooking(name: TransitModeName) {
  const { flowContext, open }: TransitMode = transitModes[name];
  if (flowContext) dispatch(setActiveFlowContext(flowContext));
  open();
}
