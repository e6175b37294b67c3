/*
 * Lays out the choice of two stops on a premium bus route with TwoStopsScreen. It keeps no state:
 * stops, loading and the chosen pair come from the picker, and presses go back to the picker's
 * functions, which lead to the next render. The confirm button appears once both a source and a
 * destination exist, so it needs no disabled state.
 */
import { View } from 'react-native';
import { goBack } from '@/app/routes/navigate';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { StateView } from '@/design/screen/StateView';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { oneRouteTexts as texts } from '../one-route/one-route-texts';
import { TwoStopsScreen } from '../one-route/TwoStopsScreen';
import { stopPickerTexts } from '../picker/picker-texts';
import { RouteDirection } from '../picker/RouteDirection';
import type { usePremiumStops } from './use-premium-stops';

/**
 * The prop takes its type from what usePremiumStops returns, so a change to the hook shows up here
 * when types are checked.
 */
export function SourceDestPickerScreenUI({ picker }: { picker: ReturnType<typeof usePremiumStops> }) {
  // The stops are the whole route, including the last one, which boardable leaves out. The
  // direction's two ends are read from them and are empty strings while there are none.
  const { route, stops, source, destination } = picker;
  const theme = useTheme();
  // The hint is given only when the route can be turned, so that a screen reader does not announce
  // a switch that is disabled.
  const t = useTranslate();
  const { bottom } = useSafeAreaInsets();
  return (
    <TwoStopsScreen
      testID="premium-stops"
      routeName={route?.shortName ?? ''}
      onBack={goBack}
      loading={picker.loading}
      stops={stops}
      empty={
        <StateView icon="bus" titleKey={texts.RouteIsUnknown} action={{ textKey: 'Back', onPress: goBack }} />
      }
      bus={route && { routeCode: route.code, serviceTier: route.serviceType }}
      source={source}
      destination={destination}
      sourceStops={picker.boardable}
      destinationSections={picker.destinationSections}
      opened={picker.requestedField}
      onOpen={picker.openField}
      onSelectSource={picker.chooseSource}
      onSelectDestination={picker.chooseDestination}
      direction={
        <RouteDirection
          testID="route-toggle-switch-stop-picker"
          accessibilityHint={picker.canTurn ? t(stopPickerTexts.SwitchStops) : undefined}
          start={stops.at(0)?.name ?? ''}
          end={stops.at(-1)?.name ?? ''}
          isEnabled={picker.canTurn}
          isSwitchStop
          onToggle={picker.turnRound}
        />
      }
      footer={
        source &&
        destination && (
          <View style={[theme.style('px-4 pt-3 border-t border-fill bg-surface'), { paddingBottom: bottom }]}>
            <Button textKey={texts.SeePremiumBuses} testID="premium-stops-confirm" onPress={picker.confirm} />
          </View>
        )
      }
    />
  );
}
