/*
 * Lays out the bus search from the state and callbacks in `search`, and keeps no state of its own.
 * One list serves all cases: matches while there is a query, otherwise nearby stops when the
 * boarding stop is edited, or recent searches when the destination is. A stop found through the
 * map opens a sheet above the screen, which stays until `located` is cleared.
 */
import { View } from 'react-native';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { codeTexts } from '../../bus-boarding/code/code-texts';
import type { SearchKind } from '../../network/search/fuzzy-search';
import { ListHeading } from '../../search/list/ResultRow';
import { SearchSectionAlternate } from '../../search/list/SearchSectionAlternate';
import { PlanRideFields } from '../../search/plan-ride/PlanRideFields';
import { searchTexts } from '../../search/search-texts';
import { LocateOnMapButton } from './LocateOnMapButton';
import { LocateOnMapDirectBusBooking } from './LocateOnMapDirectBusBooking';
import { RepeatBookings } from './RepeatBookings';
import { SegmentedControl } from './SegmentedControl';
import { busSearchTexts as texts } from './search-texts';
import type { useBusSearch } from './use-bus-search';

/**
 * The ids are values of `SearchKind`, and `as const` keeps them literal so that they fit the type
 * argument of the control.
 */
const segments = [
  { id: 'both', textKey: texts.SegmentAll },
  { id: 'routes', textKey: texts.SegmentRoutes },
  { id: 'stops', textKey: texts.SegmentStops },
] as const;

const { TransitStopsNearby: near, TransitRecentSearches: recent } = searchTexts;

/** Chooses what a search looks for. */
const ToggleOptions = ({ kind, onChange }: { kind: SearchKind; onChange(kind: SearchKind): void }) => (
  <SegmentedControl<SearchKind>
    segments={segments}
    defaultIndex={segments.findIndex(({ id }) => id === kind)}
    onChange={onChange}
  />
);

interface SingleModeSearchUIProps {
  /**
   * Typed as whatever the hook returns, so a change there shows up here as a type error.
   */
  search: ReturnType<typeof useBusSearch>;
  /** The code that led to the wrong bus, for a rider who now looks for the right one. */
  otherCode?: string;
}

/**
 * The title changes as soon as `otherCode` is defined, while the line that quotes the code also
 * needs it to be non-empty.
 */
export function SingleModeSearchUI({ search, otherCode }: SingleModeSearchUIProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { query, isSource, results, bookings, located } = search;
  // Past bookings are offered only while the destination is edited and still blank. They also
  // decide what an empty list shows once loading is over: with two bookings and no recent searches
  // the list stays blank below them, and with no bookings the prompt to type a bus or stop takes
  // its place.
  const hasShortcuts = !query && !isSource && bookings.length > 0;
  // The toggle leaves the tree while the boarding stop is edited. It comes back with the right
  // segment because its start index is derived from `search.kind`, which outlives it. `question`
  // joins query, kind and field, as in "12,both,false", so a change to one of them gives the list
  // a different string.
  return (
    <>
      <Screen
        testID="bus-search"
        titleKey={otherCode === undefined ? texts.BusTickets : codeTexts.ChooseYourBus}
        scrolls={false}
        isPadded={false}
      >
        {!!otherCode && (
          <Text
            textKey={texts.NotBusOfThatCode}
            args={[otherCode]}
            type="body-4"
            tone="muted"
            style={theme.style('px-4 pb-3')}
          />
        )}
        <PlanRideFields {...search.fields} />
        <View style={theme.style('gap-4 px-4 pt-3')}>
          {!isSource && <ToggleOptions kind={search.kind} onChange={search.setKind} />}
          {hasShortcuts && (
            <RepeatBookings
              vehicleType="BUS"
              bookingsList={bookings}
              scrollDirection="horizontal"
              enableContentScroll
              onRoutePress={search.openRepeatedRoute}
              onBookingPress={search.repeat}
            />
          )}
        </View>
        <View style={theme.style('flex-1')}>
          <SearchSectionAlternate
            searchResults={results}
            question={[query, search.kind, isSource].join()}
            onPress={search.pressResult}
            header={query ? undefined : <ListHeading text={t(isSource ? near : recent)} />}
            empty={
              search.isLoading ? (
                <ActivityIndicator color={theme.text} style={theme.style('py-16')} />
              ) : query || !hasShortcuts ? (
                <StateView
                  icon={query ? 'search' : 'bus'}
                  titleKey={query ? texts.NoBusFound : texts.SearchBusStart}
                  descriptionKey={query ? texts.NoBusFoundAdvice : texts.SearchBusStartAdvice}
                  args={[query]}
                />
              ) : undefined
            }
          />
        </View>
        {isSource && <LocateOnMapButton onPress={search.locateOnMap} />}
      </Screen>
      {located && (
        <ShownSheet onClose={search.closeLocated}>
          <LocateOnMapDirectBusBooking
            stopName={located.name}
            address={located.address}
            onClose={search.closeLocated}
            onConfirm={search.confirmLocated}
          />
        </ShownSheet>
      )}
    </>
  );
}
