import type { ServedCity } from '../city/served-cities';

interface LocalDrivers {
  /** Men and women in turn, as the portraits are. */
  names: readonly string[];
  /** The number of the first of their two portraits. */
  portrait: number;
  /** What every mobile number begins with; five digits follow. */
  phonePrefix: string;
  /** Cars that every tier has there, in place of its own. */
  models?: readonly string[];
  /** A number plate for a number of four digits. */
  plate(digits: string, number: number, state?: string): string;
  homeTown: string;
  languages: readonly string[];
  /** Riders who have praised them. */
  riders: readonly string[];
}

export const pick = <T>(list: readonly T[], number: number): T => list[number % list.length] as T;

/** India's number plates begin with the letters of their state. */
const stateLetters: Partial<Record<string, string>> = {
  'Tamil Nadu': 'TN',
  'West Bengal': 'WB',
  Delhi: 'DL',
  Maharashtra: 'MH',
  Telangana: 'TS',
  Kerala: 'KL',
  Odisha: 'OD',
  Meghalaya: 'ML',
};

const india: LocalDrivers = {
  names: ['Ramesh Gowda', 'Anitha Rao', 'Imran Khan', 'Kavitha Shetty', 'Suresh Babu', 'Lakshmi Devi'],
  portrait: 0,
  phonePrefix: '98450',
  plate(digits, number, state = '') {
    return `${stateLetters[state] ?? 'KA'} 0${1 + (number % 5)} ${pick(['AB', 'HK', 'MC'], number)} ${digits}`;
  },
  homeTown: 'Mandya',
  languages: ['Kannada', 'English', 'Hindi'],
  riders: ['Priya', 'Arjun', 'Meera'],
};

const abroad: Partial<Record<string, LocalDrivers>> = {
  Netherlands: {
    names: ['Daan de Vries', 'Sanne Bakker', 'Mehmet Yılmaz', 'Fatima Amrani', 'Ruben Visser', 'Eva Smit'],
    portrait: 2,
    phonePrefix: '06123',
    models: ['Škoda Octavia', 'Toyota Corolla', 'Volkswagen Touran'],
    plate: (digits, number) => `${pick(['GZ', 'RJ', 'TX'], number)}-${digits.slice(1)}-B`,
    homeTown: 'Haarlem',
    languages: ['Dutch', 'English'],
    riders: ['Lotte', 'Bram', 'Noor'],
  },
  Finland: {
    names: [
      'Mikko Virtanen',
      'Aino Korhonen',
      'Ahmed Hassan',
      'Sari Nieminen',
      'Juha Laine',
      'Leena Heikkilä',
    ],
    portrait: 2,
    phonePrefix: '04012',
    models: ['Toyota Corolla', 'Škoda Octavia', 'Volvo V60'],
    plate: (digits, number) => `${pick(['CKR', 'ZLN', 'YPT'], number)}-${digits.slice(1)}`,
    homeTown: 'Porvoo',
    languages: ['Finnish', 'Swedish', 'English'],
    riders: ['Elina', 'Oskari', 'Helmi'],
  },
};

/** What drivers are called and what they drive in a city's country. */
export const localDrivers = (city: ServedCity | undefined): LocalDrivers =>
  abroad[city?.country ?? ''] ?? india;
