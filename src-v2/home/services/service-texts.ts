/*
 * Defines the texts about services and maps the label that a configuration gives a service to the
 * key of its translation. The map is partial, so an unknown label finds undefined and the caller
 * has to allow for that. Passes uses the key PassesTab, which isn't among the texts defined here.
 */
import { defineTexts } from '@/i18n/define-texts';
import type { TextKey } from '@/i18n/english';

export const serviceTexts = defineTexts({
  New: 'New',
  OurServices: 'Our services',
  AllServices: 'All services',
  ViewAll: 'View all',
  MoreServicesCount: '{0} services',
  ServiceTagImage: 'service tag image',
  Ride: 'Ride',
  ServiceTransit: 'Transit',
  Events: 'Events',
  ServiceRental: 'Rental',
  Boating: 'Boating',
  ServiceShuttle: 'Shuttle',
  ServiceBusTimes: 'Bus times',
  Ambulance: 'Ambulance',
});

/** The services that every city may have, by the name that the configuration gives them. */
export const serviceNames: Partial<Record<string, TextKey>> = {
  Ride: serviceTexts.Ride,
  Transit: serviceTexts.ServiceTransit,
  Events: serviceTexts.Events,
  Rental: serviceTexts.ServiceRental,
  Boating: serviceTexts.Boating,
  Shuttle: serviceTexts.ServiceShuttle,
  'Bus times': serviceTexts.ServiceBusTimes,
  Ambulance: serviceTexts.Ambulance,
  Passes: 'PassesTab',
};
