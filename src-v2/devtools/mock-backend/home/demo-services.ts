/*
 * Lists the services that the demo offers on its home cards and in the Services tab. The cards
 * extend the app's own default list, and each entry carries its picture and what a tap does. The
 * tab's lists hold little more than tags, with a shorter list where a city has none of its own.
 */
import { everyCity } from '@/config/remote-defaults/cities';
import { defaultEnabledServicesV3, type ServiceEntry } from '@/config/remote-defaults/screens/services';

/**
 * Builds the tap action for a named screen. `params` may be left out, and is then `undefined` in
 * the action.
 */
const openScreen = (navigator: string, screen: string, params?: object): ServiceEntry['onClick'] => ({
  actionName: 'navigateToScreen',
  actionData: { navigator, screen, params },
});

/**
 * Has a name of its own because it is exported as well as listed below.
 */
export const ticketing: ServiceEntry = {
  label: 'Events',
  imgSrc: 'zv_ic_service_ticketing',
  serviceTag: 'TICKETING',
  onClick: openScreen('root', 'TicketingScreen'),
};

/** The services of the demo's cities, in the order of their cards. A new service is a line here. */
const services: ServiceEntry[] = [
  ...defaultEnabledServicesV3.default.services,
  ticketing,
  {
    label: 'Rental',
    imgSrc: 'zv_ic_service_rental',
    serviceTag: 'RENTAL',
    onClick: { actionName: 'navigateTo', actionData: 'extendedBookingNavigator' },
  },
  {
    label: 'Boating',
    imgSrc: 'zv_ic_service_boating',
    serviceTag: 'BOATING',
    onClick: { actionName: 'openBoating' },
  },
  {
    label: 'Ambulance',
    imgSrc: 'zv_ic_service_ambulance',
    serviceTag: 'AMBULANCE_SERVICE',
    tagConfig: { type: 'text', text: '24 h', bgColor: '#C62828' },
    onClick: { actionName: 'navigateToStage', actionData: 'Search' },
  },
  {
    label: 'Bus times',
    imgSrc: 'zv_ic_service_bus',
    serviceTag: 'BUS',
    onClick: openScreen('root', 'busStopRouteTracking'),
  },
  {
    label: 'Passes',
    imgSrc: 'zv_ic_service_metro',
    serviceTag: 'METRO',
    onClick: openScreen('mainTab', 'passesTab_homeScreen'),
  },
];

/**
 * No city is singled out, so each one gets the same cards.
 */
export const demoServices = everyCity({ services });

/**
 * The tag stands in as the label too, and the order of the arguments is the order of the list.
 */
const tagged = (...tags: string[]) => tags.map(serviceTag => ({ label: serviceTag, imgSrc: '', serviceTag }));

/** What the Services tab lists. It has a name and a picture for each. */
export const demoTransitServices = everyCity(tagged('AMBULANCE_SERVICE'), {
  bangalore: tagged('BUS_V2', 'METRO_V2', 'SUBWAY', 'BOATING', 'AMBULANCE_SERVICE'),
  shillong: tagged('BUS_V2', 'AMBULANCE_SERVICE'),
  kolkata: tagged('BUS_V2', 'METRO_V2', 'DURGA_PUJO', 'AMBULANCE_SERVICE'),
});
