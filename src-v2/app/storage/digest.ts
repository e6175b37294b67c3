/** The same text for records that hold the same, whatever the order of their fields. */
const canonical = (_key: string, value: unknown) =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
    ? Object.fromEntries(Object.entries(value).sort(([a], [b]) => (a < b ? -1 : 1)))
    : value;

/**
 * Names a record by what it holds, in sixteen letters and digits: FNV-1a in 64 bits. It is reckoned in two
 * halves, since BigInt takes so long for a large one that the app's start would wait for it.
 */
export function generateDigest(record: object): string {
  let high = 0xcbf29ce4;
  let low = 0x84222325;
  const text = JSON.stringify(record, canonical);
  for (let place = 0; place < text.length; place++) {
    const letter = text.codePointAt(place) ?? 0;
    if (letter > 0xffff) place++;
    low = (low ^ letter) >>> 0;
    // Times the prime 0x100000001b3, which is 0x1b3 and one bit 40 places up.
    const product = low * 0x1b3;
    high = (high * 0x1b3 + Math.floor(product / 2 ** 32) + ((low << 8) >>> 0)) >>> 0;
    low = product >>> 0;
  }
  return [high, low].map(half => half.toString(16).padStart(8, '0')).join('');
}
