/** The seconds of a time such as "4:07". Texts of another form count as none. */
export function secondsOf(time: string): number {
  const parts = time.split(':');
  if (parts.length !== 2) return 0;
  const [minutes = 0, seconds = 0] = parts.map(part => Number(part) || 0);
  return minutes * 60 + seconds;
}
