import type { Sos, SosLocationRes } from '@/api/entities/rider/sos';
import { mockClock } from '../mock-clock';
import { mockRider } from '../mock-rider';
import { storedRecord } from '../stored-record';

/** An SOS or a plain sharing, with what the backend has received for it. */
export interface MockAlarm extends Sos {
  currentLocation?: SosLocationRes;
  positionCount: number;
  uploads: string[];
  /** The numbers that were told of it. */
  notified: string[];
  /** The numbers of the rider's contacts who weren't told of an SOS. */
  leftOut: string[];
  /** The rides that the rider had when they raised an SOS. It stays with its own when that ends. */
  ridesThen: string[];
}

const stored = storedRecord<{ list: MockAlarm[] }>('alarms', { list: [] });

const list = () => stored.get().list;

export const mockAlarms = {
  list,
  find: (id: unknown) => list().find(alarm => alarm.id === id),
  ofRide: (rideId: unknown) => (rideId ? list().findLast(alarm => alarm.rideId === rideId) : undefined),

  /** Every request makes a new one, so an app that asks twice shows. */
  add(fields: Partial<MockAlarm>): MockAlarm {
    const alarm: MockAlarm = {
      id: `mock-alarm-${mockClock.now().toString(36)}-${list().length + 1}`,
      createdAt: mockClock.iso(),
      updatedAt: mockClock.iso(),
      personId: String(mockRider.get().id),
      flow: { tag: 'SafetyFlow' },
      status: 'Pending',
      sosState: 'SosActive',
      positionCount: 0,
      uploads: [],
      notified: [],
      leftOut: [],
      ridesThen: [],
      ...fields,
    };
    stored.set({ list: [...list().filter(({ id }) => id !== alarm.id), alarm] });
    return alarm;
  },

  change(id: string, changes: Partial<MockAlarm>) {
    const changed = { ...changes, updatedAt: mockClock.iso() };
    stored.set({ list: list().map(alarm => (alarm.id === id ? { ...alarm, ...changed } : alarm)) });
  },
};
