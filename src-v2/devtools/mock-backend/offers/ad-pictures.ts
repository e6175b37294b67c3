/**
 * Draws the pictures of the mock ads as SVG text and packs each into a data URI, so that showing
 * them needs no image file and no server. The encoding is essential: a bare `#` from a colour
 * would start the URI's fragment and cut the drawing off. `banner` places its parts by the width
 * and height it is given, while the badge and the car are fixed drawings.
 */
const svg = (drawing: string) => `data:image/svg+xml,${encodeURIComponent(drawing)}`;

/** A banner for a shop that exists nowhere. */
export const banner = (
  width: number,
  height: number,
  [title, line]: [string, string],
  [from, to]: [string, string],
) =>
  svg(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}"><defs><linearGradient id="g">` +
      `<stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs>` +
      `<rect width="${width}" height="${height}" rx="8" fill="url(#g)"/>` +
      `<circle cx="${width - 52}" cy="${height / 2}" r="${height / 2.6}" fill="#FFFFFF" opacity=".18"/>` +
      `<path transform="translate(${width - 70} ${height / 2 - 20})" fill="none" stroke="#FFF" stroke-width="3.5" ` +
      'stroke-linecap="round" stroke-linejoin="round" d="M5 12h24v14a9 9 0 0 1-9 9h-6a9 9 0 0 1-9-9zM29 16h3a5 5 0 0 1 0 10h-3M12 1v5M18 1v5M24 1v5"/>' +
      `<g font-family="Plus Jakarta Sans, sans-serif" fill="#FFF"><text x="20" y="${height / 2 - 2}" font-size="20" font-weight="800">${title}</text>` +
      `<text x="20" y="${height / 2 + 20}" font-size="13">${line}</text></g></svg>`,
  );

/**
 * The tuple type is needed, since a plain array literal would be a `string[]`, which `banner`
 * doesn't accept as its pair of gradient colours.
 */
export const COFFEE: [string, string] = ['#7A3E1D', '#B4622F'];

/**
 * At 343 by 108 the circle's centre is at 291, 54 with a radius of about 41.5, and the two lines
 * of text stand at heights 52 and 74.
 */
export const networkBanner = banner(343, 108, ['Turned Pages', 'Books for the ride'], ['#1D4E7A', '#2F86B4']);

/**
 * The inner path is the one that `banner` draws, so a change to the emblem has to be made in both.
 */
export const badge = svg(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 80 80"><circle cx="40" cy="40" r="36" fill="#7A3E1D" stroke="#FFF" stroke-width="4"/>' +
    '<path transform="translate(21 18)" fill="none" stroke="#FFF" stroke-width="3.5" stroke-linecap="round" stroke-linejoin="round" d="M5 12h24v14a9 9 0 0 1-9 9h-6a9 9 0 0 1-9-9zM29 16h3a5 5 0 0 1 0 10h-3M12 1v5M18 1v5M24 1v5"/></svg>',
);

/** An advertiser's vehicle, from above. */
export const paintedCar = svg(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 44"><rect width="24" height="44" rx="9" fill="#E0218A"/><path d="M4 10h16l-2 7H6zM6 32h12l1 5H5z" fill="#fff"/></svg>',
);
