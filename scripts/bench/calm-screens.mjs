/**
 * Screens that must stay calm while things move on them. Each feature adds its row:
 * - `story` opens the app, and `reach(page)` leads on from there; `during(page)` is done within the minute.
 * - `testId` names something that stands still, deep in the screen. Every commit in which a component around it
 *   renders counts once. With `bodyProp` only those that have this property count, each by itself.
 */
export const calmScreens = [
  {
    what: 'Renders of the ride screen in a minute of driving',
    limit: 20,
    story: 'riding',
    testId: 'ride-title',
    bodyProp: 'bookingId',
  },
];
