import { type AppIconConfig, type AppIconRule, DEFAULT_APP_ICON } from '../remote-defaults/app-icons';

export interface AppIconContext {
  config: AppIconConfig;
  /** Milliseconds. */
  now: number;
  customerTags: Record<string, unknown[]>;
  appName: string;
  city: string;
  platform: string;
  appVersion: string;
  /** The icons that the host can show. */
  bundledIcons: readonly string[];
  /** Set while the launcher must be left alone. */
  isCriticalMoment?: boolean;
  userSelectedIcon?: string;
}

const admits = (allowed: readonly string[] | undefined, value: string) => !allowed || allowed.includes(value);

function applies(rule: AppIconRule, context: AppIconContext): boolean {
  const { startsAt, endsAt, customerTags = {} } = rule;
  return (
    (!startsAt || Date.parse(startsAt) <= context.now) &&
    (!endsAt || context.now < Date.parse(endsAt)) &&
    admits(rule.appNames, context.appName) &&
    admits(rule.cities, context.city) &&
    admits(rule.platforms, context.platform) &&
    admits(rule.appVersions, context.appVersion) &&
    Object.entries(customerTags).every(([tag, values]) =>
      context.customerTags[tag]?.some(value => values.includes(String(value))),
    )
  );
}

/** The rider's own pick, else the icon of the weightiest rule that applies, else the standard one. */
export function evaluateAppIcon(context: AppIconContext): { icon: string } {
  const rules = (context.config.rules ?? []).filter(rule => applies(rule, context));
  const wished = [
    context.userSelectedIcon,
    ...rules.sort((a, b) => b.priority - a.priority).map(({ icon }) => icon),
  ];
  const isThere = (icon: string | undefined): icon is string =>
    icon === DEFAULT_APP_ICON || context.bundledIcons.includes(icon ?? '');
  return { icon: wished.find(isThere) ?? DEFAULT_APP_ICON };
}

/** The icons among which the rider can choose. */
export const getPickerOptions = ({ catalog = [] }: AppIconConfig, bundledIcons: readonly string[]) =>
  catalog.filter(({ key }) => key === DEFAULT_APP_ICON || bundledIcons.includes(key));

export const isAppLogoPickerVisible = (config: AppIconConfig, bundledIcons: readonly string[]) =>
  config.enabled && getPickerOptions(config, bundledIcons).length > 1;
