/*
 * Draws the screen where a rider picks a boarding and an alighting stop on one bus route. State
 * and handlers arrive in `picker`, the result of `usePremiumStops`, and are mapped here to a
 * shimmer, a failure with a retry, a notice of an unknown route or the pair of stops. The same
 * route frame surrounds each of these. Its footer gets the confirm button once both stops are set
 * and no field is open.
 */
import { View } from 'react-native';
import { goBack } from '@/app/routes/navigate';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { LoadFailure } from '@/design/screen/LoadedContent';
import { StateView } from '@/design/screen/StateView';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { oneRouteTexts as texts } from '../one-route/one-route-texts';
import { RideSummary } from '../one-route/RideSummary';
import { RouteScreen, StopsPickerShimmer } from '../one-route/RouteScreen';
import { stopPickerTexts } from '../picker/picker-texts';
import { RouteDirection } from '../picker/RouteDirection';
import { StopPair } from '../picker/StopPair';
import type { usePremiumStops } from './use-premium-stops';

export function SourceDestPickerScreenUI({ picker }: { picker: ReturnType<typeof usePremiumStops> }) {
  const { route, stops, loading, source, destination } = picker;
  const theme = useTheme();
  const t = useTranslate();
  const { bottom } = useSafeAreaInsets();
  // Both are undefined for an empty list, which the check in `content` and the `last?.name` of the
  // frame allow for. With stops A, B and C they are A and C.
  const [first, last] = [stops.at(0), stops.at(-1)];

  const content = () => {
    // Loading and failure are ruled out first, since an empty list in either state would otherwise
    // be shown as an unknown route.
    if (loading.isLoading) return <StopsPickerShimmer />;
    if (loading.error) return <LoadFailure onRetry={loading.retry} />;
    // A ride needs two stops, so a list of one, where `first` and `last` are the same stop, counts
    // as unknown too.
    if (!first || !last || stops.length < 2)
      return (
        <StateView icon="bus" titleKey={texts.RouteIsUnknown} action={{ textKey: 'Back', onPress: goBack }} />
      );
    return (
      <StopPair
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
            start={first.name}
            end={last.name}
            isEnabled={picker.canTurn}
            isSwitchStop
            onToggle={picker.turnRound}
          />
        }
      >
        {source && route && (
          <RideSummary
            source={source}
            routeCode={route.code}
            serviceTier={route.serviceType}
            lastStop={last.name}
          />
        )}
      </StopPair>
    );
  };

  return (
    <RouteScreen
      testID="premium-stops"
      routeName={route?.shortName ?? ''}
      lastStop={last?.name}
      onBack={goBack}
      footer={
        source &&
        destination &&
        !picker.requestedField && (
          <View style={[theme.style('px-4 pt-3 border-t border-fill bg-surface'), { paddingBottom: bottom }]}>
            <Button textKey={texts.SeePremiumBuses} testID="premium-stops-confirm" onPress={picker.confirm} />
          </View>
        )
      }
    >
      {content()}
    </RouteScreen>
  );
}
