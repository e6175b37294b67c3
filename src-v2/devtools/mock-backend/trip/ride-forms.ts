/*
 * Turns the running ride into one of several forms, such as a rental or a ride with two stops. One
 * table feeds both the panel's choice and the stories, and both apply a form through `giveForm`.
 * That resets the fields that forms can set, apart from a drop that is already there, and then
 * lays the form's own fields on top. The panel changes a ride under way and tells the app by push,
 * while a story starts its ride first.
 */
import { dispatch } from '@/app/store/store';
import { forgetBooking } from '@/booking/store/booking-slice';
import { CUBBON_PARK, KORAMANGALA, MAJESTIC, WHITEFIELD } from '../city/mock-places';
import type { Story } from '../mock-feature';
import { choiceFor } from '../panel-controls';
import { sendPush } from '../pushes/send-push';
import { type MockTrip, mockTrip, tripPlace } from '../ride/mock-trip';
import { startMockRide } from '../ride/ride-stories';
import { scenarioEngine } from '../scenario-engine';
import type { MockPhase } from '../scenarios';
import { storedRecord } from '../stored-record';

interface RideForm {
  label: string;
  /** Where its story begins. */
  phase: MockPhase;
  /** Its places lie in the city that the rider is in by then. */
  trip: Partial<MockTrip>;
}

const forms = {
  plain: { label: 'Plain', phase: 'DRIVER_ASSIGNED', trip: {} },
  'two-stops': {
    label: 'Two stops',
    phase: 'RIDE_IN_PROGRESS',
    // A getter makes the places when the form is applied. A plain value would fix them when the
    // module loads, before the story has changed the city.
    get trip(): Partial<MockTrip> {
      return { stops: [tripPlace('mock-stop-1', CUBBON_PARK), tripPlace('mock-stop-2', MAJESTIC)] };
    },
  },
  rental: { label: 'Rental', phase: 'RIDE_IN_PROGRESS', trip: { kind: 'RENTAL', drop: undefined } },
  'round-trip': {
    label: 'Round trip',
    phase: 'RIDE_IN_PROGRESS',
    get trip(): Partial<MockTrip> {
      return { kind: 'INTER_CITY', isRoundTrip: true, drop: tripPlace('mock-far-drop', WHITEFIELD) };
    },
  },
  zone: { label: 'Pickup zone, no driver', phase: 'DRIVER_ASSIGNED', trip: { form: 'zone' } },
  'woman-driver': {
    label: 'Woman driver',
    phase: 'DRIVER_ASSIGNED',
    trip: { tierTypes: ['TESHVALI_OMRUN'] },
  },
  waiting: { label: 'Waiting costs money', phase: 'DRIVER_ARRIVED', trip: { form: 'chargesWaiting' } },
  upgraded: { label: 'Upgraded', phase: 'DRIVER_ASSIGNED', trip: { form: 'upgraded' } },
  insured: { label: 'Insured', phase: 'RIDE_IN_PROGRESS', trip: { form: 'insured' } },
  'fleet-engine': { label: 'Fed by Fleet Engine', phase: 'RIDE_IN_PROGRESS', trip: { form: 'fleetEngine' } },
} satisfies Record<string, RideForm>;
type FormName = keyof typeof forms;

const named = Object.entries(forms) as [FormName, RideForm][];
const chosen = storedRecord<{ name: FormName }>('rideForm', { name: 'plain' });

function giveForm(name: FormName) {
  // A drop that is there is kept. The default steps in when there is none: a rental removes it, so
  // the next form gets Koramangala.
  const { drop = tripPlace('mock-to-loc-001', KORAMANGALA) } = mockTrip.get();
  // Each field that some form sets needs its plain value here, or it would linger when another
  // form is chosen.
  const plain: Partial<MockTrip> = {
    kind: 'ONE_WAY',
    stops: [],
    drop,
    tierTypes: ['SEDAN'],
    isRoundTrip: false,
    form: undefined,
    turn: undefined,
  };
  chosen.set({ name });
  // Later keys win, even when their value is undefined: that is how a rental loses the drop kept
  // just above.
  mockTrip.update({ ...plain, ...forms[name].trip });
}

export const rideForm = choiceFor<FormName>({
  name: 'rideForm',
  label: '',
  options: Object.fromEntries(named.map(([name, { label }]) => [name, label])) as Record<FormName, string>,
  get: () => chosen.get().name,
  set(name) {
    giveForm(name);
    const { bookingId } = scenarioEngine.getState();
    // No real booking loses its driver this way, so the app has to be made to forget them.
    if (name === 'zone') dispatch(forgetBooking({ id: bookingId }));
    // Goes out for every form, once the trip has changed, so that the app asks for the booking
    // again and finds the new form.
    sendPush({ type: 'TRIP_UPDATED', entityIds: bookingId });
  },
});

/**
 * Leaves out the first entry of the table, so `plain` has to stay first. The others become stories
 * in the table's order.
 */
export const formStories: Story[] = named.slice(1).map(([name, { label, phase }]) => ({
  id: `ride-${name}`,
  title: `A running ride: ${label}`,
  prepare() {
    // The ride starts first, so that the form is laid over the trip it begins with.
    startMockRide(phase);
    giveForm(name);
  },
}));
