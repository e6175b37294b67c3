import { type ReactNode, useEffect, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { useNetworkInfo } from '@/app/http/connection/use-network-aware';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import { useTranslate } from '@/i18n/translate';
import { useTheme } from '../theme/theme';
import { StateView, type StateViewProps } from './StateView';

/** The result of a query hook as it is, or the same few fields put together by a flow. */
export interface Loadable<Data> {
  data?: Data;
  /**
   * A query keeps it while it is asked again, and has none yet for another argument. Other calls have to give it,
   * too: if it tells of a lost answer, they are made again by themselves.
   */
  error?: unknown;
  isError: boolean;
  isFetching?: boolean;
  refetch: () => unknown;
}

interface LoadedContentProps<Data> {
  query: Loadable<Data>;
  /** What to say when there is nothing. Without it, the children are shown for empty data too. */
  empty?: StateViewProps;
  /** By default, a list without items is empty. */
  isEmpty?: (data: Data) => boolean;
  /** The outline of what is coming, in place of the spinner. */
  skeleton?: ReactNode;
  children: (data: Data) => ReactNode;
}

const SHOWN_AFTER_MS = 100;

const hasNoItems = (data: unknown) => Array.isArray(data) && data.length === 0;

/**
 * Shows what a call brought, or why not: loading, empty, failed or offline. Data that is there
 * stays when a later call fails.
 */
export function LoadedContent<Data>({
  query,
  empty,
  isEmpty = hasNoItems,
  skeleton,
  children,
}: LoadedContentProps<Data>) {
  const theme = useTheme();
  const t = useTranslate();
  const { data, error, isError, isFetching, refetch } = query;
  const hasFailed = isError && !isFetching;
  const [retriedBy, setRetriedBy] = useState<'rider' | 'app'>();
  const [shownError, setShownError] = useState<unknown>();
  useEffect(() => {
    if (!hasFailed) return;
    // A screen that is opened again finds its last error for a moment, until its query is asked.
    const timer = setTimeout(() => setShownError(error), SHOWN_AFTER_MS);
    return () => clearTimeout(timer);
  }, [hasFailed, error]);
  async function retry(by: typeof retriedBy) {
    setRetriedBy(by);
    try {
      await refetch();
    } finally {
      setRetriedBy(undefined);
    }
  }
  if (data !== undefined) {
    return empty && isEmpty(data) ? <StateView testID="state-empty" {...empty} /> : children(data);
  }
  // What the rider hasn't asked for changes nothing on screen until it has brought something.
  const isTriedAgain = retriedBy === 'app' || (error !== undefined && error === shownError);
  if ((hasFailed || isTriedAgain) && retriedBy !== 'rider') {
    return <LoadFailure error={error} onRetry={() => retry('rider')} onOwnRetry={() => retry('app')} />;
  }
  return (
    skeleton ?? (
      <View testID="state-loading" style={theme.style('grow items-center justify-center py-16')}>
        <ActivityIndicator size="large" color={theme.primary} aria-label={t('Loading')} />
      </View>
    )
  );
}

interface LoadFailureProps {
  /** Tells whether an answer was lacking, so that the call is made again by itself. */
  error?: unknown;
  onRetry: () => unknown;
  /** Tries again without the rider's doing: by default the same, and with "never" nothing. */
  onOwnRetry?: (() => unknown) | 'never';
}

/** A call failed. Without a connection it says so, and tries again by itself once there is one. */
export function LoadFailure({ error, onRetry, onOwnRetry = onRetry }: LoadFailureProps) {
  const isOffline = useNetworkInfo().isConnected === false;
  const waitsForPress = onOwnRetry === 'never';
  const isUnanswered = useRetryUnanswered(
    waitsForPress ? undefined : error,
    waitsForPress ? onRetry : onOwnRetry,
  );
  // A query without an error of its own here is asked again all the same.
  const comesByItself = !waitsForPress && (isUnanswered || error === undefined);

  const action = { textKey: 'Retry', onPress: () => void onRetry() } as const;
  return isOffline ? (
    <StateView
      testID="state-offline"
      icon="wifi"
      titleKey="NoInternetConnection"
      descriptionKey={comesByItself ? 'LoadsWhenBackOnline' : undefined}
      action={action}
    />
  ) : (
    <StateView
      testID="state-failed"
      icon="alert"
      isFailure
      titleKey="Somethingwentwrong"
      descriptionKey="CouldNotLoadThis"
      action={action}
    />
  );
}
