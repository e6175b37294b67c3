import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { mockChoice, mockSwitch, readout } from '../panel-controls';
import { storedRecord } from '../stored-record';

export const hasNoAds = mockSwitch('hasNoAds', 'The ad server has no ads');
export const mapAdKind = mockChoice('mapAdKind', 'The map’s ad opens', {
  popup: 'A pop-up with steps',
  link: 'A link',
});

const impressions = storedRecord<{ list: string[] }>('ad-impressions', { list: [] });
export const countedImpressions = readout(() => [
  `Ads seen: ${impressions.get().list.length}`,
  ...impressions.get().list.slice(-3),
]);

const svg = (drawing: string) => `data:image/svg+xml,${encodeURIComponent(drawing)}`;

/** A banner for a shop that exists nowhere. */
const banner = (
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

const COFFEE: [string, string] = ['#7A3E1D', '#B4622F'];
const picture = banner(343, 120, ['Kaapi Corner', 'A free filter coffee after your ride'], COFFEE);

const badge = svg(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 80 80"><circle cx="40" cy="40" r="36" fill="#7A3E1D" stroke="#FFF" stroke-width="4"/>' +
    '<path transform="translate(21 18)" fill="none" stroke="#FFF" stroke-width="3.5" stroke-linecap="round" stroke-linejoin="round" d="M5 12h24v14a9 9 0 0 1-9 9h-6a9 9 0 0 1-9-9zM29 16h3a5 5 0 0 1 0 10h-3M12 1v5M18 1v5M24 1v5"/></svg>',
);

const SHOP = 'https://www.kaapi-corner.example';

const mapAd = () => ({
  badge: { image: badge },
  on_tap:
    mapAdKind.get() === 'link'
      ? { kind: 'link', url: SHOP }
      : {
          kind: 'popup',
          banner: {
            image: banner(335, 100, ['Kaapi Corner', 'On 14 corners of the city'], COFFEE),
            redirect_url: SHOP,
          },
          popup: {
            title: 'A free coffee after your ride',
            steps: ['Take a ride today', 'Show your ride at the counter', 'Enjoy a filter coffee on us'],
            disclaimer: 'One coffee per ride, until 9 pm.',
            terms_label: 'Terms apply',
            terms_url: `${SHOP}/terms`,
            footer_label: 'Okay',
            footer_background_color: '',
            footer_text_color: '',
          },
        },
});

const adFor = (unit: string) => ({
  priority: 1,
  campaign_id: 'kaapi-corner',
  campaign_item_id: `kaapi-${unit}`,
  source: 'ad_server',
  asset_url: picture,
  redirect_url: SHOP,
  ...(unit === AD_VIEW_UNIT_IDS.MAP_VEHICLE_AD && mapAd()),
});

const answer = () =>
  Object.values(AD_VIEW_UNIT_IDS).map(unit => ({
    placement_code: unit,
    items: hasNoAds.get() ? [] : [adFor(unit)],
  }));

function countImpression({ body }: MockRequest) {
  const { list } = impressions.get();
  if (typeof body.campaign_item_id !== 'string') return refused(400, 'INVALID_REQUEST', 'Which ad?');
  impressions.set({ list: [...list, body.campaign_item_id] });
  return { success: true };
}

export const adRoutes = [
  createRoute('POST', '/ads/config', () => ({ success: true, statusCode: 200, data: answer() })),
  createRoute('POST', '/ads/impressions', countImpression),
];
