/*
 * Keeps the icons of help as vector data and finds the one for a topic's label. `TopicIcon` turns
 * the data into drawn paths, filled by the even-odd rule, on which the holes in these shapes
 * depend. Labels without an icon give undefined, so the caller chooses the fallback.
 */
import type { PathProps } from 'react-native-svg';

/** A drawing in one colour. Shapes inside a shape are holes. */
export interface TopicIconData {
  /**
   * Side of the square that the coordinates are measured in: 20 for most icons, 24 for
   * `LostAndFoundIcon`. Coordinates and stroke widths have to change along with it.
   */
  box: number;
  /**
   * Drawn in order, so later paths lie on top. `isLine` makes `color` the stroke instead of the
   * fill; without a `color` the ink of `TopicIcon` is used.
   */
  paths: readonly (Pick<PathProps, 'd' | 'strokeWidth'> & { color?: string; isLine?: boolean })[];
}

/**
 * Shapes are joined into one path because a hole is cut only within a path; as separate paths, an
 * inner shape would be painted over the outer one in the same colour and vanish. Each shape has to
 * start with an absolute `M`, else its place would depend on the one before.
 */
const solid = (...shapes: string[]): TopicIconData => ({ box: 20, paths: [{ d: shapes.join('') }] });

/**
 * The head spans 3 to 10 in height and the shoulders 11.5 to 17. They don't overlap, so both stay
 * filled.
 */
const HEAD_AND_SHOULDERS = [
  'M10 3a3.5 3.5 0 100 7 3.5 3.5 0 000-7z',
  'M3.5 17c.5-3.4 3.2-5.5 6.5-5.5s6 2.1 6.5 5.5z',
];

/**
 * `satisfies` checks the entries yet keeps their names, so a misspelt `topicIcons` key fails to
 * compile. `AppRelatedIcon` builds four rounded squares from two offsets: x = 3 starts at 4 and
 * spans 3 to 9, x = 11 spans 11 to 17, which leaves a gap of 2. The mark in `LostAndFoundIcon` has
 * a colour of its own and stays white whatever the ink.
 */
export const topicIcons = {
  AccountRelatedIcon: solid(
    'M5 2h10a2 2 0 012 2v12a2 2 0 01-2 2H5a2 2 0 01-2-2V4a2 2 0 012-2z',
    'M8 3.5h4V5H8z',
    'M10 6.5a2.2 2.2 0 100 4.4 2.2 2.2 0 000-4.4z',
    'M6.2 15.2c.3-2 1.9-3.2 3.8-3.2s3.5 1.2 3.8 3.2z',
  ),
  ReferralRelatedIcon: solid(
    'M2 17v-5.5a5 5 0 015-5h1.5v-3L13 7.5l-4.5 4v-3H7a3 3 0 00-3 3V17z',
    'M20 4.5a3 3 0 000 6z',
    'M20 12c-2.8 0-4.6 1.9-5 5h5z',
  ),
  RideRelatedIcon: solid(
    'M1.5 3H5l1.5 5H15a3.5 3.5 0 013.5 3.5V14h-5.6a3.1 3.1 0 00-5.8 0H4.8L3.5 5h-2z',
    'M10 13a2 2 0 100 4 2 2 0 000-4z',
  ),
  SafetyRelatedIcon: solid(
    'M10 1.8l7 2.7v4.8c0 4.3-2.8 7.4-7 8.9-4.2-1.5-7-4.6-7-8.9V4.5z',
    'M9.2 6h1.6v5H9.2z',
    'M9.2 12.4h1.6V14H9.2z',
  ),
  PaymentRelatedIcon: solid(
    'M3.5 4h12A1.5 1.5 0 0117 5.5v7a1.5 1.5 0 01-1.5 1.5h-12A1.5 1.5 0 012 12.5v-7A1.5 1.5 0 013.5 4z',
    'M9.5 6.7a2.3 2.3 0 100 4.6 2.3 2.3 0 000-4.6z',
    'M3.8 5.8h1.5v1.5H3.8z',
    'M13.7 10.7h1.5v1.5h-1.5z',
    'M18 7h1.2v7.7a1.5 1.5 0 01-1.5 1.5H5V15h12a1 1 0 001-1z',
  ),
  GeneralEnquiryIcon: solid(
    'M10 2a8 8 0 100 16 8 8 0 000-16z',
    'M7.2 8a2.8 2.8 0 015.6 0c0 1.7-1.2 2.3-1.8 2.9-.2.2-.3.4-.3.7v.4H9.2v-.6c0-1.2.8-1.7 1.4-2.2.4-.4.7-.7.7-1.2a1.3 1.3 0 00-2.6 0z',
    'M9.2 13.2h1.5v1.5H9.2z',
  ),
  LostAndFoundIcon: {
    box: 24,
    paths: [
      {
        d: 'M4.5 8h15A1.5 1.5 0 0121 9.5v9a1.5 1.5 0 01-1.5 1.5h-15A1.5 1.5 0 013 18.5v-9A1.5 1.5 0 014.5 8z',
      },
      {
        d: 'M4.5 8h15A1.5 1.5 0 0121 9.5v9a1.5 1.5 0 01-1.5 1.5h-15A1.5 1.5 0 013 18.5v-9A1.5 1.5 0 014.5 8z',
        isLine: true,
        strokeWidth: 2,
      },
      { d: 'M8.5 8V5.5A1.5 1.5 0 0110 4h4a1.5 1.5 0 011.5 1.5V8', isLine: true, strokeWidth: 2 },
      {
        d: 'M10.2 12.2a1.9 1.9 0 113 1.6c-.7.5-1.2.8-1.2 1.5M12 17.4h.01',
        isLine: true,
        strokeWidth: 1.6,
        color: '#FFFFFF',
      },
    ],
  },
  TicketIssueIcon: solid(
    'M3 4h14a1 1 0 011 1v3.2a1.9 1.9 0 000 3.6V15a1 1 0 01-1 1H3a1 1 0 01-1-1v-3.2a1.9 1.9 0 000-3.6V5a1 1 0 011-1z',
  ),
  DriverIssuesIcon: solid(...HEAD_AND_SHOULDERS),
  VehicleACIssueIcon: solid(
    'M5.5 3h9a1.5 1.5 0 011.4 1l1.6 4.5c.6.3 1 .9 1 1.6V17a1 1 0 01-1 1h-1.5a1 1 0 01-1-1v-1H5v1a1 1 0 01-1 1H2.5a1 1 0 01-1-1v-6.9c0-.7.4-1.3 1-1.6L4.1 4a1.5 1.5 0 011.4-1z',
    'M6 5L4.8 8.5h10.4L14 5z',
    'M5 10.8a1.2 1.2 0 100 2.4 1.2 1.2 0 000-2.4z',
    'M15 10.8a1.2 1.2 0 100 2.4 1.2 1.2 0 000-2.4z',
  ),
  AppRelatedIcon: solid(
    ...[3, 11].flatMap(x =>
      [3, 11].map(y => `M${x + 1} ${y}h4a1 1 0 011 1v4a1 1 0 01-1 1h-4a1 1 0 01-1-1v-4a1 1 0 011-1z`),
    ),
  ),
  HistoryIcon: {
    box: 20,
    paths: [
      { d: 'M3.2 8A7 7 0 1110 17a7 7 0 01-6-3.4', isLine: true, strokeWidth: 2 },
      { d: 'M2.5 3.5V8H7', isLine: true, strokeWidth: 2 },
      { d: 'M10 6.5V10l2.5 1.5', isLine: true, strokeWidth: 2 },
    ],
  },
} as const satisfies Record<string, TopicIconData>;

/**
 * Several labels may share an icon, as `SAFETY` and `REPORT_SAFETY_ISSUE` do. The lookup asks for
 * own keys only, since a label such as 'toString' would otherwise find an inherited member.
 */
const byLabel: Readonly<Record<string, TopicIconData>> = {
  ACCOUNT_RELATED: topicIcons.AccountRelatedIcon,
  REFERRAL_RELATED: topicIcons.ReferralRelatedIcon,
  RIDE_RELATED: topicIcons.RideRelatedIcon,
  SAFETY: topicIcons.SafetyRelatedIcon,
  PAYMENT_RELATED: topicIcons.PaymentRelatedIcon,
  GENERAL_ENQUIRY: topicIcons.GeneralEnquiryIcon,
  FARE_AND_PAYMENT: topicIcons.PaymentRelatedIcon,
  LOST_AND_FOUND: topicIcons.LostAndFoundIcon,
  TICKET_ISSUE: topicIcons.TicketIssueIcon,
  DRIVER_ISSUES: topicIcons.DriverIssuesIcon,
  REPORT_SAFETY_ISSUE: topicIcons.SafetyRelatedIcon,
  VEHICLE_AC_ISSUES: topicIcons.VehicleACIssueIcon,
  APP_RELATED: topicIcons.AppRelatedIcon,
};

/** The icon of a topic that brings no picture of its own. */
export const getLocalIcon = (label: string): TopicIconData | undefined =>
  Object.hasOwn(byLabel, label) ? byLabel[label] : undefined;
