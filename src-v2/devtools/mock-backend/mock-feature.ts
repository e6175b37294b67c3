import type { AppName } from '@/app/session/app-names';
import type { DemoSettings } from '../demo-settings';
import type { MockRoute } from './mock-routes';
import type { PanelControl } from './panel-controls';

/** The pages of the panel, in their order. Features of one subject share its page. */
export const subjects = [
  'Account',
  'Home',
  'Places',
  'Ride',
  'Transit',
  'Tickets',
  'Payments',
  'Safety',
  'Offers',
  'Events',
  'Help',
  'Content',
  'Phone',
  'Network',
] as const;
type Subject = (typeof subjects)[number];

/** A moment in the app that one press in "Try this", or the address `/?story=<id>`, leads to. */
export interface Story {
  id: string;
  title: string;
  /** What to do or look for once it is open. */
  hint?: string;
  /** Velka Rombu, unless named. */
  edition?: AppName;
  /** One of `MOCK_CITIES`; a busy street in Bangalore, unless named. */
  city?: string;
  isSignedOut?: boolean;
  /** Puts the mock backend, which has just forgotten everything, into the story's state. */
  prepare?: () => unknown;
  /** Leads the app to the story's screen, once the rider is signed in. */
  open?: () => unknown;
}

/**
 * All that one feature adds to the developer tools; a line in `all-mock-features.ts` registers it. Importing
 * it must do no work: a route that needs much data loads it with `import()` when it is asked.
 */
export interface MockFeature {
  routes?: readonly MockRoute[];
  /** Puts stand-ins in the place of outside services. It runs at each installation, in tests many times. */
  install?: () => void;
  /** What is off until operators switch it on, and on in the demo. */
  demoSettings?: DemoSettings;
  /**
   * The feature's switches and buttons under their headings. Its stories are listed under the same subject.
   */
  panel?: { subject: Subject; sections?: Record<string, readonly PanelControl[]> };
  stories?: readonly Story[];
  /** Functions for journeys and the console, offered as members of `riderDevtools`. */
  controls?: Record<string, (...values: never[]) => unknown>;
}
