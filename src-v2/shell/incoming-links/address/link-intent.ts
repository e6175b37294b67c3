import { fieldsOf, isObject } from '@/api/codec/decoder';
import { initialHybridFlags } from '@/app/session/appinfo-slice';
import type { LatLong } from '@/app/session/places';
import type { ParsedLink } from '@/app/session/session-state';
import { asUrl, urlParser } from '@/links/parse-link';
import { resolveGlimraActionData } from './home-action-data';
import { getUtmLatLon } from './utm-params';
import { isWidgetShortcutValue, type WidgetShortcutValue } from './widget-shortcuts';

export type TravelMode = 'Bus' | 'Metro' | 'Subway';
const travelModes: readonly unknown[] = ['Bus', 'Metro', 'Subway'] satisfies TravelMode[];

/** What a link asks the app to do. */
export type LinkIntent =
  | { wants: 'referral'; link: ParsedLink }
  | { wants: 'offer'; offerModal: string }
  | { wants: 'search' }
  | { wants: 'rideToSavedPlace'; destination: 'home' | 'work' }
  | { wants: 'rideToSharedPlace'; place: LatLong }
  | { wants: 'ticket'; mode: TravelMode }
  | { wants: 'sharedRide'; rideId: string; page: string }
  | { wants: 'page'; address: string }
  | { wants: 'homeAction'; action: string; actionData: unknown };

/** What each shortcut on the phone's home screen asks for. */
const widgets: Readonly<Record<WidgetShortcutValue, LinkIntent>> = {
  widgetHome: { wants: 'rideToSavedPlace', destination: 'home' },
  widgetWork: { wants: 'rideToSavedPlace', destination: 'work' },
  widgetSearch: { wants: 'search' },
};

/** The screens that a link may open. Anyone can write a link, so all it may choose is the screen. */
const openScreens: readonly string[] = [
  'mainTab/homeTab_homeScreen',
  'servicesTab/extendedBookingNavigator',
  'servicesTab/singleModeBookingNavigator',
  'profileTab/appLanguageNavigation',
  'profileTab/helpAndSupportNavigator',
  'profileTab/myRidesNavigator',
  'profileTab/offersScreen',
  'profileTab/referralNavigator',
  'profileTab/safetyScreen',
];

/**
 * The sections of the payment SDK that a link may open. The SDK gets the rider's token, so these hold
 * nothing but the rider's own places and tickets.
 */
const openSections: readonly string[] = ['bt', 'mt', ...Object.keys(initialHybridFlags)];

function sectionOpenToLinks(data: unknown) {
  const viewParam = isObject(data) ? data.viewParam : data;
  return openSections.includes(String(viewParam)) ? { viewParam } : undefined;
}

/**
 * What a link's action may use of its data, or nothing if links may not ask for that. Anyone can write a
 * link, so it may do less than the app's own configuration.
 */
function openToLinks(action: string, data: unknown): unknown {
  if (action === 'navigateToHybridFlow') return sectionOpenToLinks(data);
  if (action !== 'navigateToScreen' || !isObject(data)) return data;
  const { navigator, screen } = data;
  return openScreens.includes(`${navigator}/${screen}`) ? { navigator, screen } : undefined;
}

function page(data: unknown): LinkIntent | undefined {
  const address = asUrl(String(data));
  return address?.protocol === 'https:' ? { wants: 'page', address: address.href } : undefined;
}

function homeAction(action: string, query: ParsedLink['queryParams']): LinkIntent | undefined {
  const { valid, actionData } = resolveGlimraActionData(action, query);
  if (action === 'openLink') return page(actionData);
  // The place is looked up by its point, since a link could give it any name.
  if (valid && action === 'destination') {
    const { lat, lon } = fieldsOf(actionData);
    return { wants: 'rideToSharedPlace', place: { lat: Number(lat), lon: Number(lon) } };
  }
  const admitted = valid ? openToLinks(action, actionData) : undefined;
  return admitted === undefined ? undefined : { wants: 'homeAction', action, actionData: admitted };
}

/** Two numbers as maps write a place: "12.97,77.59". */
const POINT = /(-?\d{1,2}\.\d+),\s*(-?\d{1,3}\.\d+)/;

function sharedPlace(texts: unknown[]): LinkIntent | undefined {
  const [, lat, lon] = POINT.exec(texts.filter(Boolean).join(' ')) ?? [];
  return lat && lon
    ? { wants: 'rideToSharedPlace', place: { lat: Number(lat), lon: Number(lon) } }
    : undefined;
}

/** Reads what an address wants of the app; nothing when it only opens it. */
export function linkIntent(address: string): LinkIntent | undefined {
  const parts = asUrl(address);
  if (!parts) return undefined;
  const link = urlParser(parts);
  const { vp, travelMode, offerModal, title, text, url } = link.queryParams;
  if (link.pathname === '/refer') return { wants: 'referral', link };
  if (link.pathname === '/share') return sharedPlace([url, text, title]);
  if (typeof offerModal === 'string') return { wants: 'offer', offerModal };
  if (travelModes.includes(travelMode)) return { wants: 'ticket', mode: travelMode as TravelMode };
  const { pandalLat, pandalLon } = getUtmLatLon(parts);
  if (pandalLat && pandalLon) return sharedPlace([`${pandalLat},${pandalLon}`]);
  if (typeof vp !== 'string') return undefined;
  const { rideId } = link.queryParams;
  if (vp === 'shareRide' && typeof rideId === 'string' && rideId)
    return { wants: 'sharedRide', rideId, page: address };
  const widget = isWidgetShortcutValue(vp) ? widgets[vp] : undefined;
  return widget && link.pathname === '/u' ? widget : homeAction(vp, link.queryParams);
}
