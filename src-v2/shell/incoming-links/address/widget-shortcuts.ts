import { buildSetting } from '@/platform/settings/build-settings';

/** What the shortcuts on the phone's home screen ask for. */
const WIDGET_SHORTCUT_VALUES = {
  home: 'widgetHome',
  work: 'widgetWork',
  search: 'widgetSearch',
} as const;
export type WidgetShortcutValue = (typeof WIDGET_SHORTCUT_VALUES)[keyof typeof WIDGET_SHORTCUT_VALUES];

/** The same for every edition. */
const WIDGET_SHORTCUT_HOST = buildSetting('WIDGET_SHORTCUT_HOST') || 'https://www.rombu.example';

export const isWidgetShortcutValue = (text: string): text is WidgetShortcutValue =>
  Object.values<string>(WIDGET_SHORTCUT_VALUES).includes(text);

/** @public No widget is built here. */
export const getWidgetShortcutUrl = (value: WidgetShortcutValue) =>
  `${WIDGET_SHORTCUT_HOST}/u?vp=${encodeURIComponent(value)}`;
