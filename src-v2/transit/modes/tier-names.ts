/** "AC Buses" is "AC" beside a bus's number. */
export const removeWordBuses = (text: string | null | undefined) =>
  (text ?? '')
    .trim()
    .replace(/\s+buses\s*/gi, ' ')
    .trim();
