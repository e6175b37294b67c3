import type { ReactNode } from 'react';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { type FeedbackScope, FeedbackScopeContext } from './feedback-scope';

const FeedbackEffects = lazyHelper(
  'The ride asks nothing:',
  async () => (await import('./FeedbackEffects')).FeedbackEffects,
);

/** Hands a scope of questions to the slots inside it. */
export const FeedbackHost = ({ scope, children }: { scope: FeedbackScope; children: ReactNode }) => (
  <FeedbackScopeContext value={scope}>
    <FeedbackEffects />
    {children}
  </FeedbackScopeContext>
);

/** Each driver of a booking has questions of their own, and each stage of the ride may bring new ones. */
const rideFeedbackScope = (bookingId: string, rideId?: string, status?: string) => ({
  bookingId,
  scopeKey: rideId,
  refetchKey: status,
});

/** The host of the ride screen. Nothing is asked while another screen is in front. */
export function RideFeedbackHost({
  bookingId,
  hasSheet,
  children,
}: {
  bookingId: string;
  hasSheet: boolean;
  children: ReactNode;
}) {
  const { ride } = useRide(bookingId);
  const isEnabled = useAppSelector(state => selectNewFeatureFlags(state).enableDuringRideFeedback);
  const hasSection = useAppSelector(state =>
    selectAppConfig(state).uiConfig.rideConfirmedVariants.rideStartSectionOrder.includes('rideFeedback'),
  );
  const isAsking = useIsInFront() && isEnabled;
  const scope: FeedbackScope = {
    ...(isAsking && rideFeedbackScope(bookingId, ride?.id, ride?.status)),
    screen: 'rideConfirmedScreen',
    slots: hasSheet && hasSection ? ['IN_SHEET', 'POPUP'] : ['POPUP'],
  };
  return <FeedbackHost scope={scope}>{children}</FeedbackHost>;
}
