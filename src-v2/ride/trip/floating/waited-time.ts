/** The seconds of a time such as "4:07". Texts of another form count as none. */
export function secondsOf(time: string): number {
  const parts = time.split(':');
  if (parts.length !== 2) return 0;
  const [minutes = 0, seconds = 0] = parts.map(part => Number(part) || 0);
  return minutes * 60 + seconds;
}

/** Whether a driver has waited longer than the minutes that cost nothing. */
export const isPastFreeTime = (waited: string, freeMinutes: number) => secondsOf(waited) > freeMinutes * 60;
