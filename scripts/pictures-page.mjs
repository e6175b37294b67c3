// One page with the pictures of all journeys, each journey's in the order in which its rider saw them.
import { existsSync, readdirSync, statSync, writeFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';

/**
 * The bar of links sticks to the top, so `scroll-margin-top` keeps a journey's heading from
 * landing beneath it after a jump.
 */
const STYLE = `
  body { margin: 24px; font: 14px system-ui; background: #eef0f4; color: #16181d }
  nav { position: sticky; top: 0; padding: 8px 0; background: inherit }
  nav a { margin-right: 12px; color: inherit }
  section { display: flex; flex-wrap: wrap; gap: 16px; scroll-margin-top: 60px }
  h2 { width: 100%; margin: 32px 0 0 }
  figure { width: 206px; margin: 0 }
  img { width: 100%; border-radius: 12px; box-shadow: 0 1px 6px #0003 }
  figcaption { margin-top: 6px; overflow-wrap: anywhere }`;

/** Every picture in the folder, with its journey, the oldest first. */
export function savedPictures(folder) {
  // The names come relative to `folder`: `safety/call/1.png` belongs to the journey `safety/call`.
  // A folder that doesn't exist gives an empty list.
  const files = existsSync(folder) ? readdirSync(folder, { recursive: true }) : [];
  return files
    .filter(file => file.endsWith('.png'))
    .map(file => ({ file, journey: dirname(file), savedAt: statSync(join(folder, file)).mtimeMs }))
    .sort((a, b) => a.savedAt - b.savedAt);
}

/**
 * `file` serves as the address as it stands, because the page lies in the folder that it is
 * relative to.
 */
const figure = ({ file }) =>
  `<figure><a href="${file}"><img src="${file}" loading="lazy" alt=""></a>` +
  `<figcaption>${basename(file, '.png')}</figcaption></figure>`;

/** Gives the path of the page. */
export function writePicturesPage(folder, pictures) {
  // Journeys go by name, not by time. Their pictures keep the order in which they were given,
  // since `filter` doesn't reorder them, so the caller has to pass them sorted.
  const journeys = [...new Set(pictures.map(({ journey }) => journey))].sort();
  const links = journeys.map(journey => `<a href="#${journey}">${journey}</a>`);
  const sections = journeys.map(journey => {
    const figures = pictures.filter(picture => picture.journey === journey).map(figure);
    return `<section id="${journey}"><h2>${journey}</h2>${figures.join('')}</section>`;
  });
  const page = join(folder, 'index.html');
  writeFileSync(
    page,
    `<!doctype html><meta charset="utf-8"><title>Pictures</title><style>${STYLE}</style>` +
      `<nav>${links.join('')}</nav>${sections.join('')}`,
  );
  return page;
}
