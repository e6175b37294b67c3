// What the routes need, as one chunk.
export { book, detailsOf, findBooking, listBookings, servicesOn, statusOf } from './bookings';
export { allPlaces, closedDaysOf, findPlace, subPlacesOf } from './places';
