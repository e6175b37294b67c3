import { refused } from './mock-routes';
import { networkSwitch, passNetwork } from './network/network-switch';

/** The ways in which a call can go wrong. */
export type Fault =
  'noNetwork' | 'timeOut' | 'serverError' | 'garbled' | 'answerLost' | 'lineDrops' | 'expired';

const TIME_OUT_MS = 1000;
const LINE_BACK_MS = 30_000;

const nextFaults = new Map<string, Fault>();
const calls = new Map<string, number>();
let faultsOfEach: Fault[] = [];
let failedCalls = new Set<string>();
const lostAnswers = new Set<string>();

/** Makes calls fail on purpose. A call is named by its method and pattern: "POST /rideSearch". */
export const callFaults = {
  /** The calls that the app has made so far. */
  calls: () => [...calls.keys()],
  timesCalled: (call: string) => calls.get(call) ?? 0,
  callCounts: () => Object.fromEntries(calls),
  /** What will go wrong with the next call of this name. */
  next: (call: string) => nextFaults.get(call),
  failNext(call: string, fault: Fault | undefined) {
    if (fault) nextFaults.set(call, fault);
    else nextFaults.delete(call);
  },
  /** For a route to call: the answer that it is about to give doesn't reach the app. */
  loseAnswerTo: (call: string) => void lostAnswers.add(call),
  each: () => faultsOfEach[0],
  /** From now on every call fails the first time it is made, with these faults in turn. */
  failEachOnce(...faults: (Fault | undefined)[]) {
    faultsOfEach = faults.filter(fault => fault !== undefined);
    failedCalls = new Set();
  },
  reset() {
    nextFaults.clear();
    calls.clear();
    callFaults.failEachOnce();
  },
};

function takeFault(call: string): Fault | undefined {
  calls.set(call, (calls.get(call) ?? 0) + 1);
  const inTurn = faultsOfEach[failedCalls.size % faultsOfEach.length];
  const fault = nextFaults.get(call) ?? (failedCalls.has(call) ? undefined : inTurn);
  nextFaults.delete(call);
  if (fault) failedCalls.add(call);
  return fault;
}

const json = (data: unknown, status: number) =>
  new Response(JSON.stringify(data), { status, headers: { 'Content-Type': 'application/json' } });

/** Lets a call through, unless it is its turn to fail. */
export async function withFaults(call: string, request: Request, answer: () => Promise<Response>) {
  await passNetwork(request.signal);
  switch (takeFault(call)) {
    case 'noNetwork':
      throw new TypeError('Network request failed');
    case 'timeOut':
      await new Promise(resolve => setTimeout(resolve, TIME_OUT_MS));
      throw Object.assign(new Error('The call took too long'), { name: 'TimeoutError' });
    case 'serverError':
      return json(refused(500, 'INTERNAL_ERROR', '').data, 500);
    case 'expired':
      return json(refused(400, 'SEARCH_REQUEST_EXPIRED', 'Estimate expired').data, 400);
    // The call got out, and nothing gets through for a while.
    case 'lineDrops':
      callFaults.loseAnswerTo(call);
      networkSwitch.set('broken');
      setTimeout(() => networkSwitch.set('okay'), LINE_BACK_MS);
      break;
    case 'answerLost':
      callFaults.loseAnswerTo(call);
      break;
    // The backend did what it was asked to do, but nobody can read what it says.
    case 'garbled':
      return new Response((await (await answer()).text()).slice(0, -1), { status: 200 });
  }
  const response = await answer();
  if (lostAnswers.delete(call)) throw new TypeError('Network request failed');
  return response;
}
