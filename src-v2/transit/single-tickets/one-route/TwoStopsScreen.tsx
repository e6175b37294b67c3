import type { ComponentProps, ReactNode } from 'react';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { LoadFailure } from '@/design/screen/LoadedContent';
import { StopPair } from '../picker/StopPair';
import { RideSummary } from './RideSummary';
import { RouteScreen, StopsPickerShimmer } from './RouteScreen';

interface TwoStopsScreenProps
  extends Omit<ComponentProps<typeof RouteScreen>, 'lastStop' | 'children'>,
    Omit<ComponentProps<typeof StopPair>, 'children'> {
  loading: { isLoading: boolean; error?: unknown; retry(): unknown };
  /** All stops of the route, in the order of travel. */
  stops: readonly TransportStation[];
  /** In place of stops, where the route has none. */
  empty: ReactNode;
  /** What the rider has to know of that ride before they pay. */
  warning?: ReactNode;
  /** The bus that runs there, once it is known. */
  bus?: Omit<ComponentProps<typeof RideSummary>, 'source' | 'lastStop'>;
}

/** Two stops of one bus route, and what is sold between them. */
export function TwoStopsScreen({
  testID,
  routeName,
  action,
  onBack,
  footer,
  loading,
  stops,
  empty,
  warning,
  bus,
  ...pair
}: TwoStopsScreenProps) {
  const isReady = !loading.isLoading && !loading.error && stops.length > 1;
  const lastStop = stops.at(-1)?.name;
  const { source } = pair;
  return (
    <RouteScreen
      testID={testID}
      routeName={routeName}
      lastStop={lastStop}
      action={action}
      onBack={onBack}
      // The stops that are known while a route loads are those of the one before.
      footer={isReady && !pair.opened && footer}
    >
      {loading.isLoading && <StopsPickerShimmer />}
      {!loading.isLoading && !!loading.error && <LoadFailure error={loading.error} onRetry={loading.retry} />}
      {!loading.isLoading && !loading.error && !isReady && empty}
      {isReady && (
        <StopPair {...pair}>
          {warning}
          {source && bus && <RideSummary {...bus} source={source} lastStop={lastStop} />}
        </StopPair>
      )}
    </RouteScreen>
  );
}
