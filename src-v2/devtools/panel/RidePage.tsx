/*
 * Shows where the mock ride stands and lets the developer move it on or make it fail. All values
 * come from `state` and all changes go through `controls`; the page keeps nothing itself. The
 * switches, the network and the fault for each call are wrapped in `then`, which asks for a
 * refresh after the change. The story, the phase and the buttons call their controls directly. The
 * tables above the component give the labels, and their order is the order of the pills.
 */
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import type { Fault } from '../mock-backend/call-faults';
import type { MockPhase, ScenarioName } from '../mock-backend/scenarios';
import type { NetworkCondition } from '../mock-backend/switches';
import { Choices } from './Choices';
import { PanelButton } from './PanelButton';
import { Section } from './Section';
import { SwitchRow } from './SwitchRow';
import type { PanelPageProps } from './use-dev-controls';

/**
 * The `Record` type demands a label for each phase, so a phase added to `MockPhase` fails the type
 * check until it is named here.
 */
const phases: Record<MockPhase, string> = {
  IDLE: 'Signed out',
  AUTHENTICATED: 'Signed in',
  SEARCHING: 'Searching',
  ESTIMATES_READY: 'Fares',
  BOOKING_REQUESTED: 'Asking drivers',
  DRIVER_ASSIGNED: 'Driver found',
  DRIVER_EN_ROUTE: 'On the way',
  DRIVER_ARRIVED: 'Arrived',
  RIDE_IN_PROGRESS: 'Riding',
  RIDE_COMPLETED: 'At the drop',
  RATING_PENDING: 'Rating',
  DONE: 'Done',
  NO_DRIVERS_FOUND: 'No drivers',
  DRIVER_CANCELLED: 'Driver cancelled',
  RIDER_CANCELLED: 'Rider cancelled',
  PAYMENT_FAILED: 'Payment failed',
};

/**
 * The keys go to `setScenario` as they are; only the words on the right are free to change.
 */
const scenarioNames: Record<ScenarioName, string> = {
  happyPath: 'All goes well',
  noDrivers: 'No drivers',
  driverCancelled: 'Driver cancels',
  riderCancels: 'Rider cancels',
  surgePricing: 'Surge',
  paymentFailed: 'Payment fails',
  scheduledRide: 'Ride for later',
};

/**
 * "None" stands for a broken network, not for a missing choice.
 */
const networks: Record<NetworkCondition, string> = { okay: 'Good', slow: 'Slow', broken: 'None' };

/**
 * `none` isn't a fault but the pill for "no fault": choosing it calls `failEachOnce` with
 * undefined, and an undefined `eachCall` marks it again. `expired` is a fault without a pill here,
 * so while it is set no pill is marked at all.
 */
const eachCall: Record<Exclude<Fault, 'expired'> | 'none', string> = {
  none: 'Never',
  noNetwork: 'No network',
  timeOut: 'Time-out',
  serverError: 'Error 500',
  garbled: 'Garbled',
};

/** Where the ride stands, and what goes wrong with it. */
export function RidePage({ controls, state, refresh }: PanelPageProps) {
  // Wraps a setter into a handler that also refreshes: `then(controls.setCalm)` is a function that
  // takes the new value. The comma in `<T,>` keeps the type parameter from being read as a JSX
  // tag.
  const then =
    <T,>(change: (value: T) => void) =>
    (value: T) => {
      // The change has to come first, or the refresh would pick up the state from before it.
      change(value);
      refresh();
    };

  return (
    <>
      <Section title="Story">
        <Choices options={scenarioNames} chosen={state.scenario} onChoose={controls.setScenario} />
      </Section>
      <Section title="Where the ride stands">
        <Choices options={phases} chosen={state.phase} onChoose={controls.setPhase} />
        <View style={tailwind.style('flex-row gap-2 mt-1')}>
          <PanelButton isPrimary label="Next step" onPress={controls.advance} />
          <PanelButton label="Another driver" onPress={() => controls.replaceDriver()} />
        </View>
      </Section>
      <Section title="Drive">
        <SwitchRow
          label="Rides go on by themselves"
          isOn={state.isDriving}
          onChange={then(controls.setDriving)}
        />
        <SwitchRow
          label="Take it slowly"
          hint="A ride lasts minutes instead of seconds"
          isOn={state.isCalm}
          onChange={then(controls.setCalm)}
        />
      </Section>
      <Section title="What goes wrong">
        <SwitchRow
          label="No driver answers"
          isOn={state.nobodyAnswers}
          onChange={then(controls.setNobodyAnswers)}
        />
        <SwitchRow
          label="The next search fails"
          isOn={state.isNextSearchFailing}
          onChange={then(controls.failNextSearch)}
        />
        <SwitchRow
          label="The next fares have expired"
          isOn={state.isNextSelectExpired}
          onChange={then(controls.expireNextSelect)}
        />
      </Section>
      <Section title="Network">
        <Choices options={networks} chosen={state.network} onChoose={then(controls.setNetwork)} />
      </Section>
      <Section title="Each call fails once">
        <Choices
          options={eachCall}
          chosen={state.eachCall === 'expired' ? undefined : (state.eachCall ?? 'none')}
          onChoose={then(fault => controls.failEachOnce(fault === 'none' ? undefined : fault))}
        />
      </Section>
    </>
  );
}
