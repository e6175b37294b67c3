/*
 * Shows a developer screen that walks down from transport mode to line to stop, and puts the phone
 * at the stop that is pressed. The choices live in the Redux slice, not in the component, so they
 * decide which of the three lists is drawn. Only the loaded routes are local state. Pressing a
 * stop both updates the slice, which marks the progress along the line, and writes the simulated
 * position.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { goBack } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { Header } from '@/design/header/Header';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { ModeTile } from '@/transit/modes/ModeIcon';
import { travel } from '../mock-backend/transit/live/travel';
import {
  type MockLocation,
  type MockRoute,
  resetJourneyState,
  selectCurrentStationName,
  selectSelectedMode,
  selectSelectedRoute,
  setSelectedMode,
  setSelectedRoute,
  setSelectedStation,
  type TransportMode,
} from './journey-simulation-slice';
import { getModeColors, type ModeColors, mockRoutes, transportModeConfigs } from './mock-routes';
import { placeOnJourney } from './simulated-position';

const texts = defineTexts({
  RoutesAvailableCount: '{0} routes',
  RouteEstimatedTimeStops: '{0} min · {1} stops',
});

/**
 * Each entry is a sign and its colour; `as const` keeps it a fixed pair, so that taking it apart
 * gives two strings.
 */
const MARKS = { COMPLETED: ['✓', '#047857'], CURRENT: ['●', '#1d4ed8'], UPCOMING: ['○', '#64748b'] } as const;

interface RowProps {
  /**
   * Serves as both the test id and the event name. It names the kind of row, so all rows of one
   * list share it and a test has to pick by position or title.
   */
  id: string;
  picture: ReactNode;
  title: string;
  subtitle: string;
  /**
   * Laid over the theme's own surface colours; a row without them keeps the plain look.
   */
  colors?: ModeColors;
  onPress(): void;
}

function Row({ id, picture, title, subtitle, colors, onPress }: RowProps) {
  const theme = useTheme();
  return (
    <Pressable
      testID={id}
      eventName={id}
      accessibilityRole="button"
      onPress={onPress}
      style={[
        theme.style('flex-row items-center gap-3 p-3 rounded-2xl border-2 border-surface bg-surface'),
        colors && { backgroundColor: colors.background, borderColor: colors.accent },
      ]}
    >
      {picture}
      <View style={theme.style('flex-1')}>
        <Text textWithoutTranslation={title} type="callout-1" />
        <Text textWithoutTranslation={subtitle} type="body-4" tone="muted" />
      </View>
      <LineIcon name="chevron-right" size={18} color={theme.faint} />
    </Pressable>
  );
}

/**
 * Travel is stopped first, then the slice learns the stop and its place on the line, and last the
 * phone's position is set to the stop's coordinates.
 */
function chooseStation(station: MockLocation, stationIndex: number) {
  travel.stop();
  dispatch(setSelectedStation({ station, stationIndex }));
  placeOnJourney(station);
}

/** Puts the phone at one stop of a line after another. */
export function JourneySimulation() {
  const theme = useTheme();
  const t = useTranslate();
  const selectedMode = useAppSelector(selectSelectedMode);
  const selectedRoute = useAppSelector(selectSelectedRoute);
  const stationName = useAppSelector(selectCurrentStationName);
  // Empty until the network has loaded, so the modes first count 0 routes and a mode chosen early
  // shows no lines until then.
  const [routes, setRoutes] = useState<MockRoute[]>([]);
  // Runs once for each mount. `void` keeps the promise from being returned, since React takes an
  // effect's return value for its cleanup function.
  useEffect(() => void mockRoutes().then(setRoutes), []);
  // Every route has a mode, so null, which means that none is chosen yet, gives an empty list.
  const routesOf = (mode: TransportMode | null) => routes.filter(route => route.mode === mode);
  const tileOf = (mode: TransportMode) => <ModeTile type={transportModeConfigs[mode].icon} />;

  const modes = (Object.keys(transportModeConfigs) as TransportMode[]).map(mode => (
    <Row
      key={mode}
      id="journey-simulation-mode-selection"
      picture={tileOf(mode)}
      title={transportModeConfigs[mode].name}
      subtitle={t(texts.RoutesAvailableCount, [routesOf(mode).length])}
      colors={getModeColors(mode)}
      onPress={() => dispatch(setSelectedMode(mode))}
    />
  ));
  // Built on every render, even while another list is shown; without a mode it is simply empty.
  const lines = routesOf(selectedMode).map(route => {
    const title = `${route.name}: ${route.source.name} → ${route.destination.name}`;
    return (
      <Row
        key={title}
        id="journey-simulation-route-selection"
        picture={tileOf(route.mode)}
        title={title}
        subtitle={t(texts.RouteEstimatedTimeStops, [route.estimatedTime, route.locations.length])}
        onPress={() => dispatch(setSelectedRoute(route))}
      />
    );
  });
  // Stays null until a line is chosen, which is what lets the screen fall back to the lines with
  // `??`. A line without stops would give an empty array, and that doesn't fall back.
  const stops =
    selectedRoute &&
    [...selectedRoute.locations.entries()].map(([place, station]) => {
      // The slice fills in a status for every stop of a chosen route; the default is there because
      // the type leaves it optional.
      const { status = 'UPCOMING', type, name } = station;
      const [mark, color] = MARKS[status];
      return (
        <Row
          key={place}
          id="journey-simulation-stop-selection"
          picture={
            <Text aria-hidden textWithoutTranslation={mark} type="title-3" style={{ color, width: 24 }} />
          }
          title={name}
          subtitle={`${type} • ${status}`.toLowerCase()}
          colors={status === 'CURRENT' ? getModeColors('METRO') : undefined}
          onPress={() => chooseStation(station, place)}
        />
      );
    });

  // Without a mode the modes are shown, with a mode its lines, and with a line its stops. The way
  // back up is the first row, which appears once a mode is chosen and clears all the choices at
  // once.
  return (
    <View style={theme.style('flex-1 bg-page')}>
      <Header title="Journey simulation" onBackPress={goBack} />
      <ScrollView contentContainerStyle={theme.style('gap-2 p-4')}>
        {selectedMode && (
          <Row
            id="journey-simulation-reset"
            picture={<LineIcon name="refresh" />}
            title="Start over"
            subtitle={
              stationName ? `The phone is at ${stationName} until you do` : 'The phone is at its own position'
            }
            onPress={() => dispatch(resetJourneyState())}
          />
        )}
        {selectedMode ? (stops ?? lines) : modes}
      </ScrollView>
    </View>
  );
}
