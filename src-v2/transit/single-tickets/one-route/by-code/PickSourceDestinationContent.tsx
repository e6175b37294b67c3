/*
 * Turns the result of usePickStops into props for TwoStopsScreen, and presses on that screen back
 * into actions for mpDispatch. Which stop field is open is the only state kept here; the route,
 * the stops and the choice belong to the hook. The footer comes ready from the caller and is
 * passed through.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { IconButton } from '@/design/button/IconButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { StateView } from '@/design/screen/StateView';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { readable } from '../../../live/engine/legs/leg-descriptions';
import { stopPickerTexts } from '../../picker/picker-texts';
import { RouteDirection } from '../../picker/RouteDirection';
import type { StopField } from '../../picker/StopPair';
import { oneRouteTexts as texts } from '../one-route-texts';
import { TwoStopsScreen } from '../TwoStopsScreen';
import { RouteSelectionModal } from './RouteSelectionModal';
import type { usePickStops } from './use-pick-stops';

interface ContentProps {
  /**
   * Passed on whole to RouteSelectionModal, which needs the routes, the current index and the same
   * dispatcher.
   */
  pick: ReturnType<typeof usePickStops>;
  footer: ReactNode;
}

/**
 * Props for loading, failure, the empty state and the picker are built on each render, and
 * TwoStopsScreen chooses among them. It wants more than one stop: a route with a single stop shows
 * the `empty` element. The warning needs a destination as well as `wrongBusTowards`, because its
 * text names both.
 */
export function PickSourceDestinationContent({ pick, footer }: ContentProps) {
  // The route can be undefined, for example before it has loaded. Then `bus` is undefined too, and
  // TwoStopsScreen leaves out the ride summary.
  const {
    detectedRoute: route,
    sortedStations,
    sourceStation,
    destinationStation,
    loading,
    mpDispatch,
  } = pick;
  const theme = useTheme();
  const t = useTranslate();
  // While a field is open, TwoStopsScreen hides the footer, so nothing can be paid for in the
  // middle of a choice.
  const [opened, setOpened] = useState<StopField>();
  // The two ends in the order of travel, for the direction row and its label. Stops A, B, C give A
  // and C, and a single stop gives the same name twice. The fallbacks keep both values strings
  // while there are no stops.
  const [first, last] = [sortedStations.at(0)?.name ?? '', sortedStations.at(-1)?.name ?? ''];
  return (
    <TwoStopsScreen
      testID="pick-stops"
      routeName={route?.shortName ?? ''}
      onBack={() => mpDispatch({ type: 'UNSET_SOURCE_DESTINATION' })}
      action={
        <View style={theme.style('flex-row items-center gap-2')}>
          <RouteSelectionModal pick={pick} />
          <IconButton
            icon="edit"
            labelKey={texts.ChangeBus}
            id="edit-bus"
            onPress={() => mpDispatch({ type: 'EDIT_BUS' })}
          />
        </View>
      }
      footer={footer}
      loading={{ ...loading, retry: loading.refetch }}
      stops={sortedStations}
      empty={
        <StateView
          icon="bus"
          titleKey={texts.RouteHasNoStops}
          descriptionKey={texts.RouteHasNoStopsDetail}
          action={{ textKey: texts.ChangeBus, onPress: () => mpDispatch({ type: 'EDIT_BUS' }) }}
        />
      }
      warning={
        !!pick.wrongBusTowards &&
        destinationStation && (
          <View
            testID="wrong-direction"
            accessibilityRole="alert"
            aria-live="assertive"
            style={theme.style('flex-row gap-2 p-3 rounded-2xl bg-warningSoft')}
          >
            <LineIcon name="alert" size={18} color={theme.warning} />
            <Text
              textKey={texts.BusGoesTheOtherWay}
              args={[
                readable(pick.wrongBusTowards) ?? '',
                readable(destinationStation.name) ?? '',
                route?.shortName ?? '',
              ]}
              type="body-4"
              style={theme.style('flex-1')}
            />
          </View>
        )
      }
      bus={route && { isByBusCode: true, routeCode: route.code, serviceTier: route.serviceType }}
      source={sourceStation}
      destination={destinationStation}
      sourceStops={pick.sourceStopsList}
      destinationSections={pick.sections}
      selectedSectionKey={pick.selectedSectionKey}
      opened={opened}
      onOpen={setOpened}
      onSelectSource={station => mpDispatch({ type: 'SELECT_SOURCE', station })}
      onSelectDestination={(station, section) => mpDispatch({ type: 'SELECT_DESTINATION', station, section })}
      direction={
        <RouteDirection
          testID="route-toggle-generic-picker"
          accessibilityLabel={t(
            pick.canSwitch ? stopPickerTexts.SwitchStopsOfRoute : stopPickerTexts.RouteFromTo,
            [first, last],
          )}
          start={first}
          end={last}
          isEnabled={pick.canSwitch}
          onToggle={() => pick.canSwitch && mpDispatch({ type: 'SWITCH_ROUTE' })}
        />
      }
    />
  );
}
