type Value = string | number | boolean;

/** Characters with which a value could change the address around it. All others stay letter for letter. */
const SPECIAL = /[%#&+?\\\s]/g;

const inQuery = (value: Value) => String(value).replace(SPECIAL, encodeURIComponent);

const inPath = (value: Value) => {
  const segment = inQuery(value).replaceAll('/', '%2F');
  // Browsers resolve "." and ".." in a path, also when they are escaped once.
  return /^\.{1,2}$/.test(segment) ? segment.replaceAll('.', '%252E') : segment;
};

/**
 * The address of a backend call. Everything that is put in is escaped, so no value from outside can lead the
 * call elsewhere: url`/payment/${rideId}/addTip?`
 */
export function url(texts: TemplateStringsArray, ...values: Value[]): string {
  let address = texts[0] ?? '';
  values.forEach((value, i) => {
    address += (address.includes('?') ? inQuery(value) : inPath(value)) + (texts[i + 1] ?? '');
  });
  return address;
}

/** Optional query parameters, to put behind `url`: absent, empty, zero and false ones are left out. */
export function params(values: Record<string, Value | readonly Value[] | null | undefined>): string {
  return Object.entries(values)
    .filter(([, value]) => (Array.isArray(value) ? value.length > 0 : value))
    .map(
      ([name, value]) =>
        `${name}=${inQuery(Array.isArray(value) ? JSON.stringify(value) : (value as Value))}&`,
    )
    .join('');
}

/** An enumeration's text as the backend reads it in addresses: in double quotes. */
export const quoted = <T extends string>(value: T | null | undefined) =>
  value ? JSON.stringify(value) : undefined;
