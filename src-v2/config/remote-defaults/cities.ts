/**
 * The cities that built-in values exist for, two groups of cities, and "default" for before a city is known.
 */
const CITY_KEYS = `
  bangalore mumbai delhi chennai kolkata paris kochi hyderabad coimbatore pondicherry goa pune
  mysore tumakuru noida gurugram siliguri asansol durgapur petrapole trivandrum thrissur kozhikode
  vellore hosur madurai thanjavur tirunelveli salem trichy davanagere shivamogga hubli mangalore
  gulbarga udupi bhubaneswar cuttack puri default tamilnaducities rpCities alappuzha idukki
  kasarkode wayanad kannur kottayam palakkad kollam minneapolis helsinki turku tampere chandigarh
  jaipur gangtok darjeeling vijayawada vishakapatnam guntur tirupati kurnool khammam karimnagar
  nizamabad mahbubnagar suryapet nalgonda siddipet rourkela warangal pudukkottai bidar srinagar
  pathanamthitta malappuram shillong cherrapunji pulwama jammu anantnag berhampur jharsuguda
  sambalpur bardhaman ballari amsterdam digha rajkot somnath dwarka ahmedabad surat vadodara
  jamnagar birbhum mayiladuthurai bankura purbabardhaman lucknow kanpur prayagraj gorakhpur varanasi
`;

const cityKeys = CITY_KEYS.trim().split(/\s+/);

/** A value for each city. Cities that aren't listed have none. */
export type ByCity<V> = Record<string, V> & { default: V };

/** One value for all cities but a few. */
export const everyCity = <V>(value: V, exceptions: Record<string, V> = {}): ByCity<V> =>
  Object.fromEntries(cityKeys.map(city => [city, exceptions[city] ?? value])) as ByCity<V>;
