/** For each edition by a part of its readable name: the first that fits counts. */
const cities = [
  ['Pallen Rombu', 'Bhubneshwar'],
  ['Rombu Duzar', 'Kolkata'],
  ['Velka Rombu', 'Bangalore'],
  ['Rizoz Rombu', 'Hyderabad'],
  ['Rombu', 'Delhi'],
  ['Vazave Tindel', 'Vazave'],
  ['Ruzedu Taxi', 'Delhi'],
  ['Ferrox', 'Helsinki'],
] as const;

const logos = [
  ['Pallen Rombu', 'zv_app_pallen_logo'],
  ['Rombu Duzar', 'zv_app_rombu_duzar_logo'],
  ['Vazave Tindel', 'zv_ic_vazave_tindel_logo'],
  ['Corvane', 'zv_ic_corvane_logo'],
  ['Teravin', 'zv_app_ulvo_logo'],
  ['Ruzedu Taxi', 'ruzedu_taxi_app_logo'],
  ['Ferrox', 'zv_ic_ferrox_logo'],
  ['Quillo', 'zv_app_sarnith_logo'],
] as const;

type Table = readonly (readonly [part: string, value: string])[];
const find = (table: Table, appName: string) => table.find(([part]) => appName.includes(part))?.[1];

/** The city that the link of an edition's QR code names as its source. */
export const qrCityOf = (appName: string) => find(cities, appName) ?? 'Bangalore';
/** The picture in the middle of that code. */
export const qrLogoOf = (appName: string) => find(logos, appName) ?? 'zv_app_velka_rombu_logo';
