/*
 * Turns the untyped badge and on_tap of an ad item into a MapVehicleAd that the map and its popup
 * can draw. toMapVehicleAd starts with the badge and gives up if it has no picture; tapIn then
 * sorts out the tap and leaves a popup's content to popupIn. Texts that are missing or of another
 * type become empty strings, so callers test for emptiness and not for undefined.
 */
import { fieldsOf, itemsOf } from '@/api/codec/decoder';
import type { VehicleAdBadge } from '@/maps/markers/vehicle-ad';
import type { AdItem } from '../ad-config-slice';

export interface RedeemPopup {
  title: string;
  steps: readonly string[];
  disclaimer: string;
  terms_label: string;
  terms_url: string;
  footer_label: string;
  footer_background_color: string;
  footer_text_color: string;
}

export interface MapVehicleAd {
  badge: VehicleAdBadge & { image: string };
  /**
   * The kind tells which other fields exist, so it has to be tested before url, banner or popup is
   * read.
   */
  onTap:
    | { kind: 'link'; url: string }
    | { kind: 'popup'; banner: { image: string; redirect_url: string }; popup: RedeemPopup }
    | { kind: 'none' };
}

const textIn = (value: unknown) => (typeof value === 'string' ? value : '');

/** Missing texts are empty: the ad server's campaigns are written by hand. */
function popupIn(json: unknown): RedeemPopup {
  const popup = fieldsOf(json);
  return {
    title: textIn(popup.title),
    steps: itemsOf(popup.steps).filter(step => typeof step === 'string'),
    disclaimer: textIn(popup.disclaimer),
    terms_label: textIn(popup.terms_label),
    terms_url: textIn(popup.terms_url),
    footer_label: textIn(popup.footer_label),
    footer_background_color: textIn(popup.footer_background_color),
    footer_text_color: textIn(popup.footer_text_color),
  };
}

/**
 * A kind other than link or popup, such as one this app does not know yet, becomes none: the badge
 * still shows, but a tap leads nowhere.
 */
function tapIn(json: unknown): MapVehicleAd['onTap'] {
  const { kind, url, banner, popup } = fieldsOf(json);
  if (kind === 'link') return { kind, url: textIn(url) };
  if (kind !== 'popup') return { kind: 'none' };
  const { image, redirect_url } = fieldsOf(banner);
  return {
    kind,
    banner: { image: textIn(image), redirect_url: textIn(redirect_url) },
    popup: popupIn(popup),
  };
}

/** The ad on the map. Without a picture for its badge there is none. */
export function toMapVehicleAd(item: AdItem | null): MapVehicleAd | undefined {
  const badge = fieldsOf(item?.badge);
  const image = textIn(badge.image);
  if (!image) return undefined;
  return {
    badge: {
      image,
      vehicle_images: fieldsOf(badge.vehicle_images) as VehicleAdBadge['vehicle_images'],
      vehicle_image_sizes: fieldsOf(badge.vehicle_image_sizes) as VehicleAdBadge['vehicle_image_sizes'],
    },
    onTap: tapIn(item?.on_tap),
  };
}
