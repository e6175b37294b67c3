/** Cards side by side. */
const IN_A_ROW = 3;
/** Two or four services stand two by two. */
const IN_A_SHORT_ROW = 2;
const MOST_SHOWN = 6;

const rowsOf = <Entry>(entries: readonly Entry[], length: number) =>
  Array.from({ length: Math.ceil(entries.length / length) }, (_, row) =>
    entries.slice(row * length, (row + 1) * length),
  );

/** The rows of the grid. When there are more services than fit, the last place leads to all of them. */
export function arrangeServices<Entry>(services: readonly Entry[]) {
  const hasMore = services.length > MOST_SHOWN;
  const shown = hasMore ? services.slice(0, MOST_SHOWN - 1) : services;
  const isShort = services.length === IN_A_SHORT_ROW || services.length === 2 * IN_A_SHORT_ROW;
  return { rows: rowsOf(shown, isShort ? IN_A_SHORT_ROW : IN_A_ROW), hasMore };
}

export const allServiceRows = <Entry>(services: readonly Entry[]) => rowsOf(services, IN_A_ROW);
