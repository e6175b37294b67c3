/*
 * Serves the ads and records which of them were seen. The config call answers for every unit in
 * `AD_VIEW_UNIT_IDS`, and the impressions call adds an ad's id to a stored list that the panel
 * reads back. The panel's choices are read at each request, so a changed one shows when the app
 * next asks for its ads.
 */
import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { mockChoice, mockSwitch, readout } from '../panel-controls';
import { storedRecord } from '../stored-record';
import { badge, banner, COFFEE, paintedCar } from './ad-pictures';

/** In the size that the ad network uses too. */
const picture = banner(343, 108, ['Kaapi Corner', 'A free filter coffee after your ride'], COFFEE);

export const hasNoAds = mockSwitch('hasNoAds', 'The ad server has no ads');
export const mapAdKind = mockChoice('mapAdKind', 'The map’s ad opens', {
  popup: 'A pop-up with steps',
  link: 'A link',
});

const impressions = storedRecord<{ list: string[] }>('ad-impressions', { list: [] });
/**
 * The total counts the whole list, but only the last three ids are shown, the newest at the
 * bottom.
 */
export const countedImpressions = readout(() => [
  `Ads seen: ${impressions.get().list.length}`,
  ...impressions.get().list.slice(-3),
]);

const SHOP = 'https://www.kaapi-corner.example';

/**
 * A `link` carries just its address, while a `popup` brings its own smaller banner and all texts
 * of the sheet.
 */
const mapAd = () => ({
  badge: { image: badge, vehicle_images: { xl: paintedCar } },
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

/**
 * For the map's unit the extra fields `badge` and `on_tap` are merged in; for others the condition
 * is false, and spreading false adds nothing.
 */
const adFor = (unit: string) => ({
  priority: 1,
  campaign_id: 'kaapi-corner',
  campaign_item_id: `kaapi-${unit}`,
  source: 'ad_server',
  asset_url: picture,
  redirect_url: SHOP,
  ...(unit === AD_VIEW_UNIT_IDS.MAP_VEHICLE_AD && mapAd()),
});

/**
 * Without ads the units are still listed, each with empty `items`, so the app gets the same form
 * of answer either way.
 */
const answer = () =>
  Object.values(AD_VIEW_UNIT_IDS).map(unit => ({
    placement_code: unit,
    items: hasNoAds.get() ? [] : [adFor(unit)],
  }));

/**
 * An id that isn't a string is refused with 400 and nothing is stored. Repeated ids are kept, so
 * one ad seen twice counts as two.
 */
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
