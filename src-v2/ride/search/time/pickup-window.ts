import { timeInCity, timeOfDayInCity } from '@/app/time/city-clock';
import type { rideUi } from '@/config/editions/defaults/ride-ui';

/** The times that may be chosen, both ends included. */
export interface TimeWindow {
  earliest: Date;
  latest: Date;
}

type ScheduleConfig = typeof rideUi.scheduleRideConfig;

/** How far ahead a ride of this product can be booked. */
export function leadRuleOf({ intercity, rental, oneWay }: ScheduleConfig, fareProduct: string | null) {
  if (fareProduct === 'INTERCITY') return intercity;
  return fareProduct === 'RENTAL' ? rental : oneWay;
}

export interface LeadRule {
  minLeadMinutes: number;
  maxLeadDays: number;
}

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;

/** Minutes are exact; days are those of the calendar, so that the last one ends at the same time of day. */
export const pickupWindow = (now: number, { minLeadMinutes, maxLeadDays }: LeadRule): TimeWindow => ({
  earliest: new Date(now + minLeadMinutes * MINUTE_MS),
  latest: new Date(timeInCity(now, timeOfDayInCity(now) + maxLeadDays * 24 * HOUR_MS)),
});

const LATEST_RETURN_MS = 48 * HOUR_MS;

/** There and back with an hour between them, and within two days. */
export const returnWindow = (pickup: Date, drivingMs: number): TimeWindow => ({
  earliest: new Date(pickup.getTime() + 2 * drivingMs + HOUR_MS),
  latest: new Date(pickup.getTime() + LATEST_RETURN_MS),
});

/** Some trips are too long for a way back within two days. */
export const isOpen = ({ earliest, latest }: TimeWindow) => earliest <= latest;

export const isWithin = ({ earliest, latest }: TimeWindow, time: Date) => earliest <= time && time <= latest;

export const clampTo = ({ earliest, latest }: TimeWindow, time: Date) =>
  time < earliest ? earliest : time > latest ? latest : time;
