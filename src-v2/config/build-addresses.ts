import { buildSetting } from '@/platform/settings/build-settings';

/** Whether this build's pictures lie anywhere. */
export const hasAssetHost = buildSetting('ASSET_DOMAIN') !== '';

/** The host of remote pictures for editions that have none of their own. */
export const DEFAULT_ASSET_DOMAIN =
  buildSetting('ASSET_DOMAIN').replace(/^https?:\/\/|\/+$/g, '') || 'assets.rombu.example';

/** The bus partner's page, for presses that name none. */
export const PARTNER_BUS_URL = buildSetting('PARTNER_BUS_URL') || 'https://buses.rombu.example/';

const links = {
  websiteLink: buildSetting('WEBSITE_URL'),
  termsAndConditionLink: buildSetting('TERMS_URL'),
  privacyPolicyLink: buildSetting('PRIVACY_URL'),
};

/** The links that this build sets in place of the edition's. */
export const linksOfBuild = Object.fromEntries(Object.entries(links).filter(([, address]) => address));
