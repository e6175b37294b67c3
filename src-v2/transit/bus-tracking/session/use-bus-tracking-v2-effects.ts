/*
 * Connects the tracking flow to its session in the store, in both directions. A new model or new
 * choices are published as a snapshot, and queued intents are handed to the flow, then removed
 * from the queue. The session must exist first, as the reducers ignore an unknown instance id.
 */
import { useEffect, useEffectEvent } from 'react';
import { quietly } from '@/app/async/quietly';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import type { BusTrackingParams } from '../../buses/tracking-params';
import { useBusTrackingFlow } from '../flow/use-bus-tracking-flow';
import { completeBusTrackingIntent } from './session-ids';
import {
  BusTrackingSnapshotRef,
  busTrackingIntentsConsumed,
  busTrackingSessionEnded,
  busTrackingSessionStarted,
  busTrackingSnapshotPublished,
  selectBusTrackingIntents,
} from './session-slice';

/** Runs the flow, publishes what it has to show, and carries out what the sheets have asked for. */
function useBusTrackingMachinery(params: BusTrackingParams, instanceId: string) {
  const { model, ui, handleIntent } = useBusTrackingFlow(params);
  useEffect(() => {
    dispatch(busTrackingSnapshotPublished({ instanceId, snapshot: new BusTrackingSnapshotRef(model, ui) }));
  }, [instanceId, model, ui]);

  const queued = useAppSelector(state => selectBusTrackingIntents(state, instanceId));
  const drain = useEffectEvent(() => {
    // Read from the store and not from `queued`, which is as old as the last render: an intent
    // sent since then is handled now.
    const intents = selectBusTrackingIntents(store.getState(), instanceId);
    for (const intent of intents) {
      const completionId = intent.type === 'action' ? intent.completionId : undefined;
      // Not awaited, so a slow intent holds up neither the later ones nor their removal from the
      // queue.
      void quietly('[BusTracking] An intent failed:', () => handleIntent(intent)).then(() =>
        completeBusTrackingIntent(completionId),
      );
    }
    // If two were read and a third arrived during the loop, two are removed and the third sets off
    // the effect again.
    dispatch(busTrackingIntentsConsumed({ instanceId, count: intents.length }));
  });
  useEffect(() => {
    if (queued.length > 0) drain();
  }, [queued]);
}

/** The session starts first, so that the flow's first snapshot finds it. */
export function useBusTrackingV2Effects(params: BusTrackingParams, instanceId: string) {
  useEffect(() => {
    dispatch(busTrackingSessionStarted({ instanceId }));
    return () => void dispatch(busTrackingSessionEnded({ instanceId }));
  }, [instanceId]);
  useBusTrackingMachinery(params, instanceId);
}
