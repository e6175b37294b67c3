/*
 * Shows the buses of one stop as cards, with the destination docked above the sheet and a ticket
 * button below. The body takes one of four forms, depending on the model and the number of routes.
 * Choices go out through the handlers in the props; the only state held here is whether the search
 * for another boarding stop is open.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { trackingTexts as texts } from '../../buses/tracking-texts';
import { BusCard } from './cards/BusCard';
import { StationSearchBottomSheet } from './pop-ups/StationSearchBottomSheet';
import { BusesPending, NoBuses, SearchDestination, StopLine } from './sheet-parts';
import type { StopSheetProps } from './sheet-props';
import { TrackingSheet } from './TrackingSheet';
import { useBusTrackingModel } from './tracking-context';

/**
 * The sheet opens at index 1, so at 52%, or at the last entry, 80%, while a screen reader is on.
 * It needs at least two entries.
 */
const SNAP_POINTS = ['30%', '52%', '80%'];

/** Where the rider is going, which narrows the list. */
function StopFloatingHeader({
  destinationStopName,
  onPress,
}: {
  /**
   * Empty when no destination is chosen: the button then shows a search icon and the text for
   * adding one.
   */
  destinationStopName: string;
  onPress(): void;
}) {
  const theme = useTheme();
  return (
    <ScalePressable
      testID="bus-destination"
      onPress={onPress}
      style={[theme.style('h-11 flex-row items-center gap-2 px-4 rounded-full bg-surface'), floatingShadow]}
    >
      <LineIcon name={destinationStopName ? 'arrow-right' : 'search'} size={18} />
      <Text
        textKey={destinationStopName ? undefined : texts.BusAddDestination}
        textWithoutTranslation={destinationStopName}
        type="subhead-3"
        numberOfLines={1}
        style={theme.style('flex-1')}
      />
    </ScalePressable>
  );
}

/** The sheet of a stop: each route through it, with its next bus. */
export function SearchBusStop({
  busRoutes,
  sourceStopName,
  destinationStopName,
  onSearchDestinationPress,
  ...props
}: StopSheetProps) {
  const theme = useTheme();
  const model = useBusTrackingModel(props.trackingModel);
  const [isSearching, setIsSearching] = useState(false);
  // Only a station search waits here for its first data; another search type goes straight on to
  // the later cases.
  const isPending = !model.hasReceivedInitialData && model.searchType === 'station';
  const bookKey = model.trackingMode === 'PostBooking' ? texts.ShowTicket : texts.BuyTicket;

  // The order of the checks matters: the list can be empty while the first data is awaited, and
  // testing that first would say too early that there are no buses. The fallback view asks for a
  // destination even if there are routes.
  function body() {
    if (isPending) return <BusesPending error={model.serviceabilityError} />;
    if (model.viewState === 'stop_fallback')
      return (
        <SearchDestination
          destinationName={destinationStopName}
          onSearchDestinationPress={onSearchDestinationPress}
        />
      );
    if (busRoutes.length === 0) return <NoBuses />;
    return (
      <View style={theme.style('gap-2')}>
        {busRoutes.map(option => (
          <BusCard
            key={option.routeCode}
            option={option}
            onPress={() => props.onBusRouteSelect(option.routeCode, option.vehicleId)}
          />
        ))}
      </View>
    );
  }

  // Without routes `footer` is false, so the sheet leaves out the bar and pads its end by the safe
  // area instead.
  return (
    <>
      <TrackingSheet
        testID="bus-stop-sheet"
        snapPoints={SNAP_POINTS}
        docked={
          <StopFloatingHeader destinationStopName={destinationStopName} onPress={onSearchDestinationPress} />
        }
        footer={
          busRoutes.length > 0 && (
            <Button testID="book-ticket-button" textKey={bookKey} onPress={props.onBookTicket} />
          )
        }
      >
        <StopLine
          testID="bus-boarding-stop"
          titleKey={texts.BusesFromStop}
          name={sourceStopName}
          onPress={() => setIsSearching(true)}
          onDirectionsPress={props.onDirectionsPress}
        />
        {body()}
      </TrackingSheet>
      {isSearching && (
        <StationSearchBottomSheet
          titleKey={texts.BusChooseBoardingStop}
          onClose={stop => {
            // The search closes with or without a choice; without one the boarding stop stays as
            // it was.
            setIsSearching(false);
            if (stop) props.onSourceStopSelect(stop.code, stop.name ?? '');
          }}
        />
      )}
    </>
  );
}
