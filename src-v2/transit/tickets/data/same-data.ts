/** Whether two values hold the same data. Functions don't count. */
export const isSameData = (a: unknown, b: unknown) => a === b || JSON.stringify(a) === JSON.stringify(b);
