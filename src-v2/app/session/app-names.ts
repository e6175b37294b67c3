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
