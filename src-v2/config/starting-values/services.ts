/*
 * Builds the two lists of services that the starting values switch on for bangalore. Both begin
 * with the built-in bangalore list of their version, so a change to those defaults reaches these
 * lists too, and further entries are added at the end.
 */
import {
  defaultEnabledServicesV2,
  defaultEnabledServicesV3,
  type ServiceEntry,
} from '../remote-defaults/screens/services';

const openScreen = (navigator: string, screen: string): ServiceEntry['onClick'] => ({
  actionName: 'navigateToScreen',
  actionData: { navigator, screen },
});

/**
 * Built-in entries come first and the added ones follow in this order. Without a built-in
 * bangalore list, only the added ones remain.
 */
const onHome: ServiceEntry[] = [
  ...(defaultEnabledServicesV3.bangalore?.services ?? []),
  {
    label: 'Events',
    imgSrc: 'zv_ic_service_ticketing',
    serviceTag: 'TICKETING',
    onClick: openScreen('root', 'TicketingScreen'),
  },
  // Only cities that name a boating place show it.
  {
    label: 'Boating',
    imgSrc: 'zv_ic_service_boating',
    serviceTag: 'BOATING',
    onClick: { actionName: 'openBoating' },
  },
  {
    label: 'Passes',
    imgSrc: 'zv_ic_service_metro',
    serviceTag: 'METRO',
    onClick: openScreen('mainTab', 'passesTab_homeScreen'),
  },
  {
    label: 'Ambulance',
    imgSrc: 'zv_ic_service_ambulance',
    serviceTag: 'AMBULANCE_SERVICE',
    tagConfig: { type: 'text', text: '24 h', bgColor: '#C62828' },
    onClick: { actionName: 'navigateToStage', actionData: 'Search' },
  },
];

/** For cities whose backend sells tickets for events and passes, and knows ambulances. */
export const allServices = { services: onHome };

/**
 * The two added entries use their tag as label too and carry no `onClick`, unlike those of
 * `onHome`.
 */
export const allTransitServices: ServiceEntry[] = [
  ...(defaultEnabledServicesV2.bangalore ?? []),
  ...['BOATING', 'AMBULANCE_SERVICE'].map(serviceTag => ({ label: serviceTag, imgSrc: '', serviceTag })),
];
