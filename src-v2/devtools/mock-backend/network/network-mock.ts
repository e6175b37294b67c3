/*
 * Offers the developer a bad network on demand, through two panel controls and a set of console
 * functions. Both ways act on the same `networkSwitch` and `callFaults`, so a fault set in one
 * place shows in the other.
 */
import { getBaseUrl, joinUrl } from '@/app/http/base-url';
import { exchange } from '@/app/http/exchange';
import { callFaults } from '../call-faults';
import type { MockFeature } from '../mock-feature';
import { createRoute } from '../mock-routes';
import { choiceFor } from '../panel-controls';
import { networkSwitch } from './network-switch';

const eachCallFails = choiceFor({
  name: 'eachCallFails',
  label: 'Each call fails once',
  options: {
    never: 'Never',
    noNetwork: 'No network',
    timeOut: 'Time-out',
    serverError: 'Error 500',
    garbled: 'Garbled',
    answerLost: 'Answer lost',
    lineDrops: 'Line drops after it',
    expired: 'Expired',
  },
  // `callFaults` knows no fault called `never`: a missing one is shown as that option, and picking
  // it hands back undefined.
  get: () => callFaults.each() ?? 'never',
  set: fault => callFaults.failEachOnce(fault === 'never' ? undefined : fault),
});

/**
 * The functions of `callFaults` are passed on detached from their object, so none of them may rely
 * on `this`.
 */
export const networkMock: MockFeature = {
  routes: [createRoute('GET', '/generate_204', {})],
  panel: { subject: 'Network', sections: { 'What goes wrong': [networkSwitch, eachCallFails] } },
  controls: {
    setNetwork: networkSwitch.set,
    /** Asks the mock backend by hand, as `fetch` would a real one. */
    ask: (path: string, init?: RequestInit) => exchange(joinUrl(getBaseUrl(), path), init),
    calls: callFaults.calls,
    timesCalled: callFaults.timesCalled,
    callCounts: callFaults.callCounts,
    failNext: callFaults.failNext,
    failEachOnce: callFaults.failEachOnce,
  },
};
