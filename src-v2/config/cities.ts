/** The cities under the backend's keys for them: a country and a telephone code. */
const citiesByKey: Readonly<Record<string, string>> = {
  'std:080': 'bangalore',
  'std:022': 'mumbai',
  'std:011': 'delhi',
  'std:044': 'chennai',
  'std:033': 'kolkata',
  'std:001': 'paris',
  'std:484': 'kochi',
  'std:0484': 'kochi',
  'std:040': 'hyderabad',
  'std:0422': 'coimbatore',
  'std:0413': 'pondicherry',
  'std:08342': 'goa',
  'std:020': 'pune',
  'std:0821': 'mysore',
  'std:0816': 'tumakuru',
  'std:01189': 'noida',
  'std:0124': 'gurugram',
  'std:0353': 'siliguri',
  'std:0341': 'asansol',
  'std:0342': 'durgapur',
  'std:03215': 'petrapole',
  'std:0471': 'trivandrum',
  'std:0487': 'thrissur',
  'std:0495': 'kozhikode',
  'std:0416': 'vellore',
  'std:04344': 'hosur',
  'std:0452': 'madurai',
  'std:04362': 'thanjavur',
  'std:0462': 'tirunelveli',
  'std:0427': 'salem',
  'std:0431': 'trichy',
  'std:08192': 'davanagere',
  'std:08182': 'shivamogga',
  'std:0836': 'hubli',
  'std:0824': 'mangalore',
  'std:08472': 'gulbarga',
  'std:08200': 'udupi',
  'std:0674': 'bhubaneswar',
  'std:0671': 'cuttack',
  'std:06752': 'puri',
  'nld:020': 'amsterdam',
  'fin:009': 'helsinki',
  'fin:002': 'turku',
  'fin:003': 'tampere',
  'std:0820': 'minneapolis',
  'std:0172': 'chandigarh',
  'std:0141': 'jaipur',
  'std:03592': 'gangtok',
  'std:0354': 'darjeeling',
  'std:0866': 'vijayawada',
  'std:0891': 'vishakapatnam',
  'std:0863': 'guntur',
  'std:0877': 'tirupati',
  'std:08518': 'kurnool',
  'std:08742': 'khammam',
  'std:08722': 'karimnagar',
  'std:08463': 'nizamabad',
  'std:08542': 'mahbubnagar',
  'std:08684': 'suryapet',
  'std:08682': 'nalgonda',
  'std:08457': 'siddipet',
  'std:0661': 'rourkela',
  'std:0663': 'sambalpur',
  'std:0870': 'warangal',
  'std:04322': 'pudukkottai',
  'std:8482': 'bidar',
  'std:0194': 'srinagar',
  'std:0477': 'alappuzha',
  'std:04863': 'idukki',
  'std:4994': 'kasarkode',
  'std:4936': 'wayanad',
  'std:497': 'kannur',
  'std:0481': 'kottayam',
  'std:0491': 'palakkad',
  'std:468': 'pathanamthitta',
  'std:0364': 'shillong',
  'std:03637': 'cherrapunji',
  'std:01933': 'pulwama',
  'std:0191': 'jammu',
  'std:01932': 'anantnag',
  'std:0680': 'berhampur',
  'std:0343': 'bardhaman',
  'std:08392': 'ballari',
  'std:03216': 'digha',
  'std:0281': 'rajkot',
  'std:02871': 'somnath',
  'std:02892': 'dwarka',
  'std:079': 'ahmedabad',
  'std:0261': 'surat',
  'std:0265': 'vadodara',
  'std:0288': 'jamnagar',
  'std:03462': 'birbhum',
  'std:06645': 'jharsuguda',
  'std:0483': 'malappuram',
  'std:04364': 'mayiladuthurai',
  'std:03242': 'bankura',
  'std:0522': 'lucknow',
  'std:0512': 'kanpur',
  'std:0532': 'prayagraj',
  'std:0551': 'gorakhpur',
  'std:0542': 'varanasi',
  'std:0474': 'kollam',
};

/** Cities whose keys the backend sends but does not accept. */
const withoutKey = ['lucknow', 'kanpur', 'prayagraj', 'gorakhpur', 'varanasi'];

/**
 * The table turned round, for `getCityStdCode`. Where a city has several keys, the last one in the
 * table wins: "kochi" stands under "std:484" and then "std:0484", so it gives "std:0484", and
 * swapping those rows would change what is sent. The cities in `withoutKey` are left out here but
 * not from the table itself, so "std:0522" is still read as "lucknow", while "lucknow" turned back
 * finds no key and stays "lucknow".
 */
const keysByCity = new Map(
  Object.entries(citiesByKey)
    .filter(([, city]) => !withoutKey.includes(city))
    .map(([key, city]) => [city, key]),
);

/** "std:080" as "bangalore"; "default" for a city that the app doesn't know. */
export const getCityFromCode = (key: string): string =>
  Object.hasOwn(citiesByKey, key) ? (citiesByKey[key] as string) : 'default';

/** "bangalore" as "std:080"; a city without a key stays what it is. */
export const getCityStdCode = (city: string): string => keysByCity.get(city) ?? city;

/** The cities that the backend knows by name. */
const namedCities = new Set(
  `
  asansol bangalore chandigarh chennai cuttack mumbai delhi kolkata paris kochi hyderabad pondicherry pune
  mysore tumakuru noida gurugram siliguri durgapur petrapole trivandrum thrissur kozhikode vellore hosur
  madurai thanjavur tirunelveli salem trichy davanagere shivamogga hubli mangalore gulbarga udupi puri
  minneapolis jaipur gangtok darjeeling vijayawada vishakapatnam guntur tirupati kurnool khammam karimnagar
  nizamabad mahbubnagar suryapet nalgonda siddipet rourkela sambalpur warangal birbhum ahmedabad surat
  vadodara jamnagar
  `
    .trim()
    .split(/\s+/),
);

/** The backend's own name of a city. */
export function cityToCityEnum(city: string): string {
  // This name differs from the app's in more than its capital, so it is settled before the list,
  // which doesn't contain it; without this line it would become "AnyCity". For the others a
  // capital first letter is enough: "hubli" becomes "Hubli". The list is separate from the table
  // of keys, so a city can have a key and still no name: "goa" gives "AnyCity", as does "default".
  // The comparison heeds case, so the argument must be in small letters. A new city that the
  // backend knows by name needs an entry in both places.
  if (city === 'bhubaneswar') return 'Bhubaneshwar';
  return namedCities.has(city) ? city.charAt(0).toUpperCase() + city.slice(1) : 'AnyCity';
}
