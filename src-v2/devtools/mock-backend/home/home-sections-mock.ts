import type { MockFeature } from '../mock-feature';
import { demoServices } from './demo-services';

/** What operators put on the home screen. */
export const homeSectionsMock: MockFeature = {
  demoSettings: {
    remoteValues: {
      enabled_services_v3: demoServices,
    },
  },
};
