const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

const part = (count: number, unit: string) => (count > 0 ? `${count}${unit} ` : '');

/**
 * A duration in short: "1H 5M ", or "2Y 3D " once whole days remain. Months and minutes are both "M".
 * @internal For the developer tools.
 */
export function latencyShortNum(seconds: number, hasMilliseconds = false): string {
  if (seconds === 0) return '0ms';
  const days = seconds / DAY;
  const daysOfYear = days % 365;
  const daysOfMonth = Math.trunc(daysOfYear % 30);
  const date =
    part(Math.trunc(days / 365), 'Y') + part(Math.trunc(daysOfYear / 30), 'M') + part(daysOfMonth, 'D');
  if (daysOfMonth > 0) return date;

  const milliseconds = String(Math.trunc(seconds * 1000) % 1000).padStart(3, '0');
  return (
    date +
    part(Math.trunc((seconds % DAY) / HOUR), 'H') +
    part(Math.trunc((seconds % HOUR) / MINUTE), 'M') +
    part(Math.trunc(seconds % MINUTE), hasMilliseconds && seconds < MINUTE ? `.${milliseconds}S` : 'S')
  );
}
