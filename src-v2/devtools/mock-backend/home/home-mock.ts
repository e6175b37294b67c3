/*
 * Sets the older list of enabled services as a remote value, with fuller lists for Bangalore and
 * Kolkata and only the ambulance elsewhere.
 */
import { everyCity } from '@/config/remote-defaults/cities';
import type { MockFeature } from '../mock-feature';

/**
 * Turns bare tags into entries, reusing each tag as its label.
 */
const services = (...tags: string[]) =>
  tags.map(serviceTag => ({ label: serviceTag, imgSrc: '', serviceTag }));

export const homeMock: MockFeature = {
  demoSettings: {
    remoteValues: {
      enabled_services_v2: everyCity(services('AMBULANCE_SERVICE'), {
        bangalore: services('BUS_V2', 'METRO_V2', 'SUBWAY', 'BOATING', 'AMBULANCE_SERVICE'),
        kolkata: services('BUS_V2', 'METRO_V2', 'DURGA_PUJO', 'AMBULANCE_SERVICE'),
      }),
    },
  },
};
