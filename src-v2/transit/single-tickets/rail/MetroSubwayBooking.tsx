/*
 * Shows the screen on which a rider picks two stations of the metro or the suburban trains.
 * Stations, choices and loading state come from useMetroSubwayBooking, and most actions go back to
 * it as events through mpDispatch; opening a field uses setOpened instead. The body shows one of
 * four states: loading, failure, no stations, or the pair of fields with its lists. Whether
 * tickets can be bought here changes the title and the button, but not the way stations are
 * chosen.
 */
import { View } from 'react-native';
import type { ScreenProps } from '@/app/routes/screen-params';
import { IconButton } from '@/design/button/IconButton';
import { LoadFailure } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { useSoldAtStation } from '../../booking/railway/use-sold-at-station';
import { MODES } from '../../modes/modes';
import { searchTexts } from '../../search/search-texts';
import { useMetroSubwayServiceability } from '../../timetable/use-metro-subway-serviceability';
import { StopsPickerShimmer } from '../one-route/RouteScreen';
import { StopPair } from '../picker/StopPair';
import { sectionKey } from '../picker/station-list';
import { RepeatBookings } from '../search/RepeatBookings';
import { BookTicketButton } from './BookTicketButton';
import { railTexts as texts } from './rail-texts';
import { useMetroSubwayBooking } from './use-metro-subway-booking';

/**
 * Kept outside the component, so the object stays the same from render to render. The spoken texts
 * join label and value: "From" and "Airport" are read as "From Airport, double tap to change the
 * source station".
 */
const stationNames = {
  SOURCE: {
    testID: 'source-card',
    labelKey: texts.Sourcestation,
    placeholderKey: texts.Entersourcestation,
    spoken: (label: string, shown: string) => `${label} ${shown}, double tap to change the source station`,
  },
  DESTINATION: {
    testID: 'destination-card',
    labelKey: texts.Destinationstation,
    placeholderKey: texts.Enterdestinationstation,
    spoken: (label: string, shown: string) =>
      `${label} ${shown}, double tap to change the destination station`,
  },
};

/** Finds two stations of the metro or the suburban trains, for a ticket between them. */
export function MetroSubwayBooking(params: ScreenProps<'metroSubwayBooking'>) {
  const ride = useMetroSubwayBooking(params);
  const { vehicleType, source, destination, loading, mpDispatch } = ride;
  const theme = useTheme();
  const t = useTranslate();
  const { isServiceable } = useMetroSubwayServiceability(vehicleType);
  // Any vehicle type other than SUBWAY is treated as the metro, for the mode as well as the title.
  const isTrain = vehicleType === 'SUBWAY';
  const mode = isTrain ? MODES.train : MODES.metro;
  const hasTickets = !useSoldAtStation()(mode.vehicleType);
  // Buying needs both a serviceable system and tickets that are not sold at the station. Otherwise
  // the button offers to review the journey, though it sends the same CONFIRM_SELECTION event. The
  // title depends on hasTickets alone.
  const isSold = isServiceable && hasTickets;
  // An empty list means a city without stations only once loading has ended without an error;
  // before that it means nothing yet.
  const hasNoStations = !loading.isLoading && !loading.error && ride.stations.length === 0;
  // Shared by the search button in the header and the message for a city without stations, so both
  // leave by the same event.
  const searchForPlace = () => mpDispatch({ type: 'GO_BACK_TO_SEARCH' });

  // Called as a plain function further down. Rendered as a component, it would be a new type in
  // each render, and React would mount the fields and lists afresh and lose their state. Loading
  // and errors are checked first, as the list of stations may be empty in both cases.
  const content = () => {
    if (loading.isLoading) return <StopsPickerShimmer />;
    if (loading.error) return <LoadFailure error={loading.error} onRetry={loading.retry} />;
    if (hasNoStations)
      return (
        <StateView
          icon="train"
          titleKey={texts.NoStationsInCity}
          action={{ textKey: searchTexts.TransitSearchForPlace, onPress: searchForPlace }}
        />
      );
    // A destination is sent with the key of its section, because one station can stand under
    // several directions and the code alone would not tell which line was pressed. The comparison
    // with 0 makes the shortcuts false when there are no recent trips, rather than a bare 0, which
    // React Native cannot render outside a text.
    return (
      <StopPair
        names={stationNames}
        source={source}
        destination={destination}
        sourceStops={ride.stations}
        destinationSections={ride.sections}
        selectedSectionKey={ride.selectedSectionKey}
        opened={ride.opened}
        onOpen={ride.setOpened}
        onSwap={() => mpDispatch({ type: 'SWAP_STATIONS' })}
        listDirection={{ isEnabled: true, onToggle: () => mpDispatch({ type: 'TOGGLE_ROUTE' }) }}
        shortcuts={
          ride.recents.length > 0 && (
            <RepeatBookings
              vehicleType={vehicleType}
              bookingsList={ride.recents}
              source={source}
              scrollDirection="horizontal"
              enableContentScroll
              onBookingPress={(_, sourceStopCode, destStopCode) =>
                mpDispatch({
                  type: 'SINGLE_MODE_REPEAT_TICKET',
                  payload: { sourceStopCode, destStopCode },
                })
              }
            />
          )
        }
        onSelectSource={station => mpDispatch({ type: 'UPDATE_SOURCE', payload: { station } })}
        onSelectDestination={(station, section) =>
          mpDispatch({
            type: 'UPDATE_DESTINATION',
            payload: { station, sectionKey: sectionKey(section) },
          })
        }
      >
        <View style={theme.style('flex-1')} />
      </StopPair>
    );
  };

  // The footer is left out while a list is open and when there are no stations, as there is
  // nothing to confirm then. Otherwise the button shows, disabled until both stations are chosen.
  return (
    <Screen
      testID="metro-subway-booking"
      titleKey={hasTickets ? (isTrain ? texts.TrainTickets : texts.MetroTickets) : mode.label}
      scrolls={false}
      isPadded={false}
      onBack={() => mpDispatch({ type: 'GO_BACK' })}
      headerAction={
        <IconButton
          icon="search"
          labelKey={searchTexts.TransitSearchForPlace}
          id="metro-subway-to-search"
          onPress={searchForPlace}
        />
      }
      footer={
        ride.opened || hasNoStations ? undefined : (
          <BookTicketButton
            disabled={!source || !destination}
            buttonTextKey={isSold ? texts.BookTicket : texts.ReviewJourney}
            buttonTextArgs={isSold ? [t(mode.label)] : undefined}
            onPress={() => mpDispatch({ type: 'CONFIRM_SELECTION' })}
          />
        )
      }
    >
      {content()}
    </Screen>
  );
}
