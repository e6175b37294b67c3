import { everyCity } from '../cities';

export type TabName =
  | 'HomeTab'
  | 'ServicesTab'
  | 'LiveTab'
  | 'TicketsTab'
  | 'ProfileTab'
  | 'BusOTPTab'
  | 'PassesTab'
  | 'SafetyTab';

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
