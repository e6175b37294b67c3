/*
 * Shows a spinner until the payment SDK's instance is ready, then the notice that the section
 * isn't available. On mounting, and again whenever `viewParam` changes, it shares values with
 * native code, marks the section as visited and starts the instance if need be. The wait ends
 * either with the readiness check or with the SDK's `initiate_result` event.
 */
import { useEffect, useState } from 'react';
import { selectUserId } from '@/app/rider/user-selectors';
import { initialHybridFlags, setWentToHybridSection } from '@/app/session/appinfo-slice';
import { dispatch, store } from '@/app/store/store';
import { selectAppReadableName } from '@/config/selectors';
import { Screen } from '@/design/screen/Screen';
import { hostEvents } from '@/platform/host/host-events';
import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { buildSetting } from '@/platform/settings/build-settings';
import { CONSUMER_SERVICE } from '../sdk/initiate-payment-sdk';
import { createSdkPayload } from '../sdk/sdk-envelope';
import { parseVantaEventData } from '../sdk/sdk-event';
import { useKeyboardControllerOff } from '../sdk/use-keyboard-controller-off';
import { SdkLoading, SdkUnavailable } from './SdkStates';
import { shareWithSdk } from './share-with-sdk';

function initiateFor(viewParam: string) {
  const state = store.getState();
  const envelope = createSdkPayload({
    environment: buildSetting('KALVAT_ENV') || 'production',
    purpose: 'process',
    appToken: '',
    viewParam,
    readableAppName: selectAppReadableName(state),
    service: CONSUMER_SERVICE,
    customerId: selectUserId(state) ?? '',
  });
  VantaFragmentView.createVantaServices('paymentPage');
  VantaFragmentView.initiate(JSON.stringify(envelope), 'paymentPage');
}

/**
 * A section of the payment SDK's own pages, named by `viewParam`. This app's SDK has none, so the rider is
 * told that and led back.
 */
export function VantaView({ viewParam = 'favourites' }: { viewParam?: string }) {
  useKeyboardControllerOff();
  const [isWaiting, setIsWaiting] = useState(true);
  useEffect(() => {
    void shareWithSdk();
    // `viewParam` is any string, so only names that the flags already hold are marked. The own-key
    // check also leaves out inherited names such as `toString`.
    if (Object.hasOwn(initialHybridFlags, viewParam)) dispatch(setWentToHybridSection(viewParam));
    // A ready instance isn't started again, so no event would come to end the wait. The callback
    // runs only after this effect has returned, so the listener below is in place before
    // `initiateFor` can cause an event.
    void VantaFragmentView.isInitialised('paymentPage').then(isReady =>
      isReady ? setIsWaiting(false) : initiateFor(viewParam),
    );
    return hostEvents.listen('VantaEvent', text => {
      if (parseVantaEventData(text).event === 'initiate_result') setIsWaiting(false);
    });
  }, [viewParam]);

  return <Screen>{isWaiting ? <SdkLoading /> : <SdkUnavailable />}</Screen>;
}
