import type { Selections } from '../../legs/passengers/selections';
import type { VehicleType } from '../../modes/modes';

type Stop = { name?: string; code?: string } | undefined;

/** A ride as the rider chose it. */
export interface ChosenRide {
  mode: VehicleType | undefined;
  from: Stop;
  to: Stop;
  /** Of a bus whose seats are booked ahead. */
  tripId?: string;
  /** Which of the ways between the stops, and in which class. */
  way?: string;
  passengers?: Selections;
  seatIds?: readonly string[];
}

/** All that a purchase is for, as a text: two purchases of the same are equal. */
export type Subject = string;

const BETWEEN_RIDES = '|';
const BETWEEN_PARTS = '\n';

/** Prefers the name: the code may be the station's in a quote, and the platform's in a journey. */
const keyOfStop = (stop: Stop) => (stop?.name || stop?.code)?.trim().toLowerCase();

/** The same whether the ride is sold on its own or within a journey. */
const keyOfRide = ({ mode, from, to, tripId }: ChosenRide) =>
  [mode, keyOfStop(from), keyOfStop(to), tripId].join();

/** The same in whatever order the passengers and seats were chosen. */
const choiceOf = ({ way, passengers = {}, seatIds = [] }: ChosenRide) => [
  way,
  Object.entries(passengers).sort(),
  [...seatIds].sort(),
];

export const subjectOf = (rides: readonly ChosenRide[], amount?: number): Subject =>
  [rides.map(keyOfRide).join(BETWEEN_RIDES), JSON.stringify(rides.map(choiceOf)), amount].join(BETWEEN_PARTS);

const partsOf = (subject: Subject) => subject.split(BETWEEN_PARTS);
const ridesOf = (subject: Subject) => partsOf(subject)[0]?.split(BETWEEN_RIDES).filter(Boolean) ?? [];

/** Whether two purchases have a ride in common, whoever travels, in which seats and by which way. */
export function sharesRide(subject: Subject, another: Subject) {
  const rides = ridesOf(another);
  return ridesOf(subject).some(ride => rides.includes(ride));
}

export const costsTheSame = (subject: Subject, another: Subject) =>
  partsOf(subject)[2] === partsOf(another)[2];
