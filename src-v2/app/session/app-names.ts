import { buildSetting } from '@/platform/settings/build-settings';

/** The editions of the app, one for each region it is built for. */
export const appNames = [
  'velkaRombu',
  'pallenRombu',
  'rombuDuzar',
  'rombu',
  'corvane',
  'vazaveTindel',
  'rizozRombu',
  'sarnith',
  'ulvo',
  'ruzeduTaxi',
  'vHarnokRides',
  'ferrox',
] as const;

export type AppName = (typeof appNames)[number];

/** The edition that this build starts as. */
export const builtEdition: AppName = appNames.find(name => name === buildSetting('EDITION')) ?? 'velkaRombu';
