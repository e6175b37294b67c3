/*
 * Names the app's tabs and gives every city its built-in set of them: three large cities get the
 * full set, one goes without tickets, the others get the basic three. The type and its runtime
 * check both derive from one list of names.
 */
import { everyCity } from '../cities';

const tabNames = [
  'HomeTab',
  'ServicesTab',
  'LiveTab',
  'TicketsTab',
  'ProfileTab',
  'BusOTPTab',
  'PassesTab',
  'SafetyTab',
] as const;
export type TabName = (typeof tabNames)[number];
/**
 * The match is exact, so "hometab" is refused.
 */
export const isTabName = (name: string): name is TabName => tabNames.some(known => known === name);

export interface TabSet {
  tabs: TabName[];
}

const basic: TabSet = { tabs: ['HomeTab', 'LiveTab', 'ProfileTab'] };
const withoutTickets: TabSet = { tabs: ['HomeTab', 'ServicesTab', 'LiveTab', 'ProfileTab'] };
const full: TabSet = { tabs: ['HomeTab', 'ServicesTab', 'LiveTab', 'TicketsTab', 'ProfileTab'] };

export const defaultTabScreensConfig = everyCity(basic, {
  bangalore: full,
  chennai: full,
  kolkata: full,
  shillong: withoutTickets,
});

/** The transit edition has the same tabs in every city. */
export const druskTabsConfig: TabSet = {
  tabs: ['HomeTab', 'TicketsTab', 'BusOTPTab', 'PassesTab', 'ProfileTab'],
};
