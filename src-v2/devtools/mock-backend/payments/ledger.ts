import { mockClock } from '../mock-clock';
import { storedRecord } from '../stored-record';

export interface Charge {
  /** An order's id, or "dues". */
  paidFor: string;
  amount: number;
  method: string;
  time: string;
}

const ledger = storedRecord('charges', { list: [] as Charge[] });

export const mockCharges = () => ledger.get().list;

/** Takes the money whenever it is asked to. Nothing here stops a second charge: the app has to. */
export const addCharge = (charge: Omit<Charge, 'time'>) =>
  ledger.set({ list: [...mockCharges(), { ...charge, time: mockClock.iso() }] });
