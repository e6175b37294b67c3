/*
 * Picks the greeting for a rider by city first, then by the name of the edition, and otherwise
 * falls back to 'Hiya'. The lists of cities become a lookup once, when the module loads, and the
 * greeting found serves as the key of the text that is shown.
 */
import { getTranslationString } from '../translate';

/** How each city greets. */
const greetings = {
  Namaskara: `
    bangalore mysore tumakuru davanagere shivamogga hubli mangalore gulbarga udupi ballari`,
  Vanakkam: `
    chennai vellore hosur madurai thanjavur tirunelveli salem trichy pudukkottai mayiladuthurai`,
  Namaskaram: `
    hyderabad vijayawada vishakapatnam guntur tirupati kurnool khammam karimnagar nizamabad mahbubnagar
    suryapet nalgonda siddipet warangal kochi trivandrum thrissur kozhikode alappuzha idukki kasarkode
    wayanad kannur kottayam palakkad kollam pathanamthitta malappuram pondicherry`,
  Namaskar: `
    bhubaneswar cuttack puri rourkela sambalpur berhampur jharsuguda`,
  Nomoskar: `
    siliguri kolkata asansol durgapur petrapole bardhaman digha birbhum bankura purbabardhaman darjeeling`,
  Namaste: `
    goa pune mumbai delhi noida gurugram srinagar jammu anantnag pulwama shillong cherrapunji gangtok
    chandigarh jaipur`,
  Hiya: `
    paris amsterdam minneapolis helsinki turku tampere`,
};

/**
 * Each list starts with a line break, so without the trim its first city would be an empty name.
 */
const greetingsByCity = new Map(
  Object.entries(greetings).flatMap(([greeting, cities]) =>
    cities
      .trim()
      .split(/\s+/)
      .map(city => [city, greeting as keyof typeof greetings] as const),
  ),
);

/**
 * The greetings of editions, for cities that have none of their own. The first name that the edition's name
 * contains counts.
 */
const greetingsByEdition = [
  ['Pallen Rombu', 'Namaskar'],
  ['Rombu Duzar', 'Nomoskar'],
  ['Velka Rombu', 'Namaskara'],
  ['Rizoz Rombu', 'Namaskara'],
  ['Rombu', 'Namaskaram'],
  ['vazaveTindel', 'Namaskaram'],
  ['Vazave Tindel', 'Namaskaram'],
] as const;

/**
 * The city has to be written as in the lists: 'Kolkata' with a capital counts as unknown.
 */
export function getWelcomeText(city: string, edition: string): string {
  // 'Velka Rombu' contains the plain 'Rombu' too, so the longer names must stay above it in the
  // table.
  const ofEdition = greetingsByEdition.find(([name]) => edition.includes(name))?.[1];
  return getTranslationString(greetingsByCity.get(city) ?? ofEdition ?? 'Hiya');
}
