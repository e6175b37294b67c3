/** The standard launcher icon. */
export const DEFAULT_APP_ICON = 'default';

interface AppIconCatalogEntry {
  key: string;
  label: string;
  /** The asset name of its picture. */
  preview: string;
}

/** Shows an icon by itself while all conditions that it carries hold. */
export interface AppIconRule {
  id: string;
  icon: string;
  priority: number;
  /** Date-time texts. */
  startsAt?: string;
  endsAt?: string;
  appNames?: string[];
  cities?: string[];
  platforms?: string[];
  appVersions?: string[];
  /** For each tag the values of which the rider has at least one. */
  customerTags?: Record<string, string[]>;
}

export interface AppIconConfig {
  enabled: boolean;
  catalog?: AppIconCatalogEntry[];
  rules?: AppIconRule[];
}

export const defaultAppIconConfig: AppIconConfig = {
  enabled: true,
  catalog: [
    { key: DEFAULT_APP_ICON, label: 'Classic', preview: 'about_app_logo' },
    { key: 'tj_christmas', label: 'Tj Christmas', preview: 'applogo_tj_christmas_preview' },
    { key: 'tj_diwali', label: 'Tj Diwali', preview: 'applogo_tj_diwali_preview' },
    { key: 'tj_pongal', label: 'Tj Pongal', preview: 'applogo_tj_pongal_preview' },
    { key: 'vr_diwali', label: 'Vr Diwali', preview: 'applogo_vr_diwali_preview' },
    { key: 'vr_prod_logo', label: 'Vr Prod Logo', preview: 'applogo_vr_prod_logo_preview' },
    { key: 'vr_tovik', label: 'Vr Tovik', preview: 'applogo_vr_tovik_preview' },
  ],
  rules: [],
};
