const PIN =
  'M32 13a14 14 0 00-14 14c0 10 14 24 14 24s14-14 14-24a14 14 0 00-14-14zm0 19a5 5 0 110-10 5 5 0 010 10z';

function icon(key: string, label: string, [from, to]: [string, string], mark: string) {
  const ground = `<linearGradient id="g" x2="1" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`;
  const drawing = `<rect width="64" height="64" rx="15" fill="url(#g)"/><path d="${PIN}" fill="${mark}" fill-rule="evenodd"/>`;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64">${ground}${drawing}</svg>`;
  return { key, label, preview: `data:image/svg+xml;base64,${btoa(svg)}` };
}

export const demoIcons = [
  icon('default', 'Classic', ['#FFDE59', '#FCC32C'], '#14171F'),
  icon('night', 'Night', ['#39405C', '#14171F'], '#FCC32C'),
  icon('festival', 'Festival', ['#FF8A3D', '#C2185B'], '#FFFFFF'),
];
