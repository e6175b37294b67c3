import type { MockFeature } from '../mock-feature';
import { bookingListRoute } from './booking-list';

export const afterRideMock: MockFeature = { routes: [bookingListRoute] };
