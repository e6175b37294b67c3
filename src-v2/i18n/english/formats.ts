/** Units and words in times, durations and distances. */
export const formatTexts = {
  Hour: 'hr',
  Hours: 'hr',
  Minute: 'min',
  Minutes: 'min',
  Min: 'min',
  Second: 'sec',
  Secs: 'sec',
  InvalidTime: 'Unknown time',

  Kilometer: 'km',
  Meter: 'm',
  Mile: 'mi',
  Yard: 'yd',

  Other: 'Other',
  Prefernottosay: 'Prefer not to say',

  shared: 'Sharing',
  rideshared: 'Sharing this ride',
  EndsInMin: 'ends in {0} min',
  SharedHoursMinutes: 'Sharing for {0} {1}{2} more',
} as const;
