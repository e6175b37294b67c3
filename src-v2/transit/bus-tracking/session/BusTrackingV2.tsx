/*
 * Puts the flow and the sheets of one tracking screen side by side and joins them through the
 * store alone. The flow runs in a component that draws nothing and publishes snapshots under the
 * screen's instance id; the overlay selects them by the same id and picks a sheet from the model's
 * view state. Requests go the other way as intents, queued in the session. An action's intent also
 * carries a completion id, so that its sender can wait for it.
 */
import { useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { createVariantComponent } from '@/config/create-variant-component';
import type { BusTrackingParams } from '../../buses/tracking-params';
import type { BusTrackingIntent, TrackingAction } from '../flow/intents';
import { BusTrackingHeader } from '../sheets/BusTrackingHeader';
import { DestinationPrompt } from '../sheets/pop-ups/DestinationPrompt';
import { BusArrivalTimeSelectionBottomSheet } from '../sheets/premium/BusArrivalTimeSelectionBottomSheet';
import { SearchBusNumber } from '../sheets/route/SearchBusNumber';
import { SearchBusStop } from '../sheets/SearchBusStop';
import {
  headerProps,
  premiumSheetProps,
  routeSheetProps,
  type SheetBinding,
  sheetFor,
  stopSheetProps,
} from '../sheets/sheet-props';
import { awaitBusTrackingIntent, createBusTrackingInstanceId } from './session-ids';
import {
  busTrackingIntentRequested,
  busTrackingRouteViewChanged,
  selectBusTrackingModel,
  selectBusTrackingShowRouteView,
  selectBusTrackingUi,
} from './session-slice';
import { useBusTrackingV2Effects } from './use-bus-tracking-v2-effects';

interface OfInstance {
  instanceId: string;
}

/** What the sheets show, missing until the flow has published it, and how they send requests to the flow. */
function useTrackingSheetActions(instanceId: string) {
  const model = useAppSelector(state => selectBusTrackingModel(state, instanceId));
  const ui = useAppSelector(state => selectBusTrackingUi(state, instanceId));
  const request = (intent: BusTrackingIntent) =>
    void dispatch(busTrackingIntentRequested({ instanceId, intent }));
  const mpDispatch = (action: TrackingAction) => {
    // The resolver is registered before the intent is sent, so the flow can't complete an id that
    // nothing waits for yet.
    const { completionId, done } = awaitBusTrackingIntent();
    request({ type: 'action', action, completionId });
    return done;
  };
  // Both halves come from the same snapshot, so they appear together. Until then there is no
  // binding, but a caller can still use `request`.
  const binding: SheetBinding | undefined = model && ui && { model, ui, request, mpDispatch };
  return { binding, request };
}

function TrackingHeader({ instanceId, isInline }: OfInstance & { isInline: boolean }) {
  const { binding, request } = useTrackingSheetActions(instanceId);
  const showRouteView = useAppSelector(state => selectBusTrackingShowRouteView(state, instanceId));
  // The header is drawn before the first snapshot too, then with `request` alone.
  return <BusTrackingHeader {...headerProps(binding ?? { request }, isInline, showRouteView)} />;
}

function RouteSheet({ instanceId, binding }: OfInstance & { binding: SheetBinding }) {
  return (
    <SearchBusNumber
      {...routeSheetProps(binding, visible => dispatch(busTrackingRouteViewChanged({ instanceId, visible })))}
    />
  );
}
const StopSheet = ({ binding }: { binding: SheetBinding }) => <SearchBusStop {...stopSheetProps(binding)} />;
const PremiumSheet = ({ binding }: { binding: SheetBinding }) => (
  <BusArrivalTimeSelectionBottomSheet {...premiumSheetProps(binding)} />
);

/**
 * The keys are the results of `sheetFor`, and `none` draws no sheet. The variants are created
 * once, out here, since a component type made during a render would remount its sheet and lose its
 * state.
 */
const sheets = {
  route: createVariantComponent({ name: 'routeSheet', variants: { base: RouteSheet } }),
  stop: createVariantComponent({ name: 'stopSheet', variants: { base: StopSheet } }),
  premium: createVariantComponent({ name: 'premiumSheet', variants: { base: PremiumSheet } }),
  none: undefined,
};
const Header = createVariantComponent({ name: 'trackingHeader', variants: { base: TrackingHeader } });

function BusTrackingV2Base({ instanceId, isInline }: OfInstance & { isInline: boolean }) {
  const { binding } = useTrackingSheetActions(instanceId);
  const Sheet = sheets[sheetFor(binding?.model.viewState)];
  return (
    <>
      <Header instanceId={instanceId} isInline={isInline} />
      {binding && Sheet && <Sheet instanceId={instanceId} binding={binding} />}
      {binding && <DestinationPrompt {...binding} />}
    </>
  );
}
const Overlay = createVariantComponent({ name: 'busTrackingV2', variants: { base: BusTrackingV2Base } });

/**
 * A component of its own, so that a state change inside the flow renders this one and not the
 * overlay. It draws nothing and is there for its effects.
 */
function Machinery({ params, instanceId }: OfInstance & { params: BusTrackingParams }) {
  useBusTrackingV2Effects(params, instanceId);
  return null;
}

/** The screen's second design: its sheets know the store only, and never call the flow. */
export function BusTrackingV2({ params }: { params: BusTrackingParams }) {
  // The function is passed, not called, so React uses it for the initial state and later renders
  // keep the same id.
  const [instanceId] = useState(createBusTrackingInstanceId);
  return (
    <>
      <Machinery params={params} instanceId={instanceId} />
      <Overlay instanceId={instanceId} isInline={params.isInline === true} />
    </>
  );
}
