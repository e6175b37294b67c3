/*
 * Answers what comes after a ride: the rating, the feedback form and the driver's profile with
 * photo. A rating is written to the booking of its ride and closes it by setting the phase DONE. A
 * profile is put together from the ride's booking, the driver worked out from it and texts that
 * fit the pickup's city, so nothing of it is stored here.
 */
import { feedbackForm } from '@/api/samples/feedback-form';
import { refusesNext } from '../../after-ride/refusal-switch';
import { cityAt } from '../../city/served-cities';
import { createRoute, type MockRequest, refused } from '../../mock-routes';
import { addFavouriteDriver } from '../../places/favourite-drivers';
import { driverPortrait } from '../driver-portraits';
import { localDrivers } from '../drivers-by-country';
import { mockBookings } from '../mock-bookings';
import { driverOf } from '../mock-drivers';

const submitted = { success: true, message: 'Feedback submitted successfully' };

function rateRide({ body }: MockRequest) {
  // Comes before the booking is touched, so a refused rating leaves the ride unrated and can be
  // sent again.
  if (refusesNext.take()) return refused(400, 'INVALID_REQUEST', 'This ride can’t be rated any more');
  const { rideId, bookingId } = mockBookings.ofRide(body.rideId).state;
  // The rating is kept only if the booking found has exactly this ride. Otherwise nothing changes,
  // and the answer is still a success.
  if (body.rideId === rideId) {
    // A rating of 0 or an unreadable one is kept as undefined.
    mockBookings.changeTrip(bookingId, { rating: Number(body.rating) || undefined });
    mockBookings.setPhase(bookingId, 'DONE');
    if (body.shouldFavDriver === true && rideId) addFavouriteDriver(rideId);
  }
  return { success: true, message: 'Rating submitted successfully' };
}

/**
 * The month is counted down from the index: 03, 02, 01. A fourth entry would get the month 00.
 */
const reviews = [
  [5, ['Polite driver', 'Clean vehicle'], 'Came on time and knew the way.'],
  [5, ['Smooth ride'], 'Very calm in the evening traffic.'],
  [4, ['Clean vehicle'], undefined],
].map(([rating, feedBackPills, review], i) => ({
  rating,
  feedBackPills,
  review,
  tripDate: `2026-0${3 - i}-12`,
}));

function profileOf(rideId: string, hasImages: boolean) {
  const { tierTypes, pickup } = mockBookings.ofRide(rideId).trip;
  // Name, car and numbers come from the ride id, the first tier and the pickup. Likes are a third
  // of the rides: 900 rides give 300.
  const driver = driverOf(rideId, tierTypes[0], pickup);
  const { homeTown, languages, riders } = localDrivers(cityAt(pickup));
  return {
    response: {
      driverName: driver.name,
      driverStats: {
        avgRating: driver.rating,
        cancellationRate: 3,
        likedByRidersNum: Math.round(driver.rides / 3),
        numTrips: driver.rides,
      },
      aspirations: ['Own a second car'],
      certificates: [],
      images: [],
      vehicleTags: ['Clean car'],
      aboutMe: 'I have been driving in this city for many years and like a good talk on the way.',
      drivingSince: 2014,
      homeTown,
      languages,
      onboardedAt: '2023-01-15T08:00:00Z',
      pledges: ['I keep to the speed limit', 'I never cancel a ride that I took'],
      profileImage: hasImages ? driverPortrait(driver.photoPath) : undefined,
      topReviews: reviews.map((review, i) => ({ ...review, riderName: riders[i] })),
      vechicleVariant: driver.vehicleVariant,
      vehicleNum: driver.vehicleNumber,
    },
  };
}

/**
 * Both profile routes end here, so a driver id is looked up in the same way as a ride id. The
 * photo comes only with `isImages=true`.
 */
const driverProfile = ({ params, query }: MockRequest) =>
  profileOf(params.rideId ?? params.driverId ?? '', query.get('isImages') === 'true');

export const getFeedbackRoutes = () => [
  createRoute('POST', 'feedback/rateRide', rateRide),
  createRoute('GET', 'feedback/form', feedbackForm),
  createRoute('POST', 'feedback/submit', submitted),
  createRoute('GET', 'knowYourDriver/:rideId', driverProfile),
  createRoute('GET', 'knowYourFavDriver/:driverId', driverProfile),
  createRoute('GET', 'ride/driver/photo/media', ({ query }) => driverPortrait(query.get('filePath') ?? '')),
];
